namespace Gemvault.Board;

/// <summary>Splash onto the cells beside a match or blast, the blast of a powerup or prop, or the match itself.</summary>
public enum GridDamageType
{
    Adjacnet,
    Powerup,
    Match,
}

/// <summary>One application of damage. Its two ids let a piece recognise a blow that it has already taken.</summary>
public sealed class GridDamage
{
    /// <summary>The step of play that it belongs to.</summary>
    public int majorID { get; private init; }
    public int id { get; private init; }
    public GridDamageType type { get; init; }

    /// <summary>The colours of the match that splashed.</summary>
    public PieceColors color { get; init; }

    /// <summary>The middle of the blast on the stage: whatever it destroys flies away from there.</summary>
    public Vector2? Blast { get; init; }

    /// <summary>How many red pieces it has destroyed so far, or -1 when each of them shows its own token.</summary>
    public int collectEventCount { get; set; } = -1;

    public static GridDamage NewDamage(
        bool newMajorID,
        bool newID,
        GridDamageType type = GridDamageType.Adjacnet,
        PieceColors color = PieceColors.Colorless,
        Vector2? blast = null
    )
    {
        if (newMajorID)
            IncMajorID();
        if (newID)
            IncID();
        var last = Stage.Current.Get<LastIds>();
        return new GridDamage
        {
            majorID = last.nextMajorID,
            id = last.nextID,
            type = type,
            color = color,
            Blast = blast,
        };
    }

    public static void IncMajorID() => Stage.Current.Get<LastIds>().nextMajorID++;

    public static void IncID() => Stage.Current.Get<LastIds>().nextID++;

    /// <summary>The same blow as it is felt beside it.</summary>
    public GridDamage SplashOf(PieceColors color) =>
        new()
        {
            majorID = majorID,
            id = id,
            type = GridDamageType.Adjacnet,
            color = color,
        };

    private sealed class LastIds
    {
        public int nextMajorID,
            nextID;
    }
}
