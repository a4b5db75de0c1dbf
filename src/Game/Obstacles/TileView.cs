using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>One cell of a sheet: it has a rim on the sides where the sheet ends, and a patch in each inner corner.</summary>
/// <param name="family">The name of its pictures without the number: "tiles/butter".</param>
public sealed class TileView(string family) : Puppet("obstacles/tile")
{
    private const string Center = "center";

    /// <summary>In the order of the bits of <see cref="SideMask"/>.</summary>
    private static readonly GridPosition[] sides = [GridPosition.Up, GridPosition.Right, GridPosition.Down, GridPosition.Left];
    private static readonly (string Part, GridPosition Across, GridPosition Along)[] corners =
    [
        ("rt", GridPosition.Right, GridPosition.Up),
        ("rb", GridPosition.Right, GridPosition.Down),
        ("lb", GridPosition.Left, GridPosition.Down),
        ("lt", GridPosition.Left, GridPosition.Up),
    ];

    /// <summary>The sum of the sides where the sheet ends: 1 above, 2 right, 4 below, 8 left.</summary>
    public int SideMask { get; private set; }

    /// <param name="isJoined">Whether the sheet goes on from a cell by a step.</param>
    public void Show(GridPosition cell, Func<GridPosition, GridPosition, bool> isJoined)
    {
        SideMask = sides.Select((side, bit) => isJoined(cell, side) ? 0 : 1 << bit).Sum();
        SetPartPicture(Center, $"{family}_{SideMask}");
        foreach (var (part, across, along) in corners)
        {
            bool isSurrounded = isJoined(cell + across, along) && isJoined(cell + along, across);
            bool isInner = isJoined(cell, across) && isJoined(cell, along) && !isSurrounded;
            SetPartPicture(part, isInner ? $"{family}_inner_{part}" : null);
        }
    }

    public void SetTint(Color tint)
    {
        Part(Center).Tint = tint;
        foreach (var corner in corners)
            Part(corner.Part).Tint = tint;
    }

    /// <summary>Leaves a copy behind that crumbles.</summary>
    public void ShowBreak()
    {
        var effects = GameBoardManager.instance.damageVFXPool;
        var copy = effects.Take(WorldPosition, "obstacles/tile_break", order: -1);
        copy.Picture = Picture;
        copy.Play("play").OnEnd(() => effects.Release(copy));
    }
}
