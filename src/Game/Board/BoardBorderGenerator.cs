using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Board;

/// <summary>Draws the frame of the loaded level without a running board.</summary>
public sealed class BoardBorderGenerator : Node
{
    /// <summary>The distance between two cells, in world units.</summary>
    public float distance { get; init; } = 1.2f;

    public void GenerateBorder()
    {
        Children.Clear();
        if (UserDataManager.GameLevel is not { slotInfo: { } slots } level)
            return;
        HashSet<GridPosition> active = [.. slots.Where(row => row[2] == 1).Select(row => new GridPosition(row[0], row[1]))];
        float spacing = Configs.Get<FloorConfigSO>().spritePixels;
        var frame = new BoardFrame { UniformScale = distance * GameBoardManager.WorldUnit / spacing };
        Children.Add(frame);
        frame.Build(level.xMax, level.yMax, spacing, active.Contains);
    }
}
