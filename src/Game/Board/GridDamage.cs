namespace Gemvault.Board;

/// <summary>The source of damage: splash from a neighbouring match, a powerup or prop, or a match on the cell itself.</summary>
public enum GridDamageType
{
    Adjacnet,
    Powerup,
    Match,
}

/// <summary>One application of damage. Its two ids let a piece ignore damage that it has already taken.</summary>
public sealed class GridDamage
{
    /// <summary>Shared by all damage of one batch, such as the matches of one frame.</summary>
    public int majorID { get; private init; }
    public int id { get; private init; }
    public GridDamageType type { get; init; }

    /// <summary>The colour of the match that caused splash damage.</summary>
    public PieceColors color { get; init; }

    /// <summary>The world position of the blast's centre; debris flies away from it.</summary>
    public Vector2? Blast { get; init; }

    /// <summary>Red pieces destroyed so far, or -1 when each of them shows its own event token.</summary>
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

    /// <summary>The splash damage for neighbouring cells, with the same ids.</summary>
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
        public int nextMajorID;
        public int nextID;
    }
}
