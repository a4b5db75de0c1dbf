namespace Gemvault.Board;

// Which pieces go together.
public partial class GameBoardManager
{
    /// <summary>Lets landed pieces be tested whose time has come.</summary>
    public void DoPreMatchCheck() { }

    public void DoMatchCheck() { }

    /// <summary>Whether a cell is the centre of a shape, or of three in a line with -1.</summary>
    public bool CheckMatchAt(GridPosition startPosition, int checkPowerupIndex, bool fromCascading, bool createMatch, bool fromSwap = false) => false;

    /// <summary>The same on a trial board, with what a hint needs to show it.</summary>
    public bool CheckMatchAt(
        Grid checkSlotGrid, GridPosition startPosition, int checkPowerupIndex,
        out string? hintAnimation, out Vector2 animationWorldPosition, out int animationRotation, out List<GridPosition> matchedShapePositions)
    {
        (hintAnimation, animationWorldPosition, animationRotation, matchedShapePositions) = (null, default, 0, []);
        return false;
    }

    public Match CreateMatch(GridPosition centerPosition)
    {
        var match = new Match { CenterPosition = centerPosition };
        MatchesToExecute.Add(match);
        return match;
    }
}
