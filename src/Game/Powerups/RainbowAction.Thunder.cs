using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Powerups;

// During a duel, every cell that a rainbow reaches earns one lightning token.
public partial class RainbowAction
{
    /// <summary>In this column the count is shown on the left, for lack of space on the right.</summary>
    private const int ColumnAtTheEdge = 8;

    private readonly bool eventOn = UserDataManager.Instance.eventGameData is { oneToOneActive: true };
    private RainbowThunder? thunder;
    private int thunderCount;

    /// <param name="seconds">How long it takes to count up to it.</param>
    private void ShowThunder(int count, float seconds = 0)
    {
        thunderCount = count;
        if (!eventOn)
            return;
        if (thunder is null)
        {
            thunder = new RainbowThunder(isAtEdge: rainbowPos.X == ColumnAtTheEdge) { Position = Position };
            Board.Children.Add(thunder);
            thunder.ShowMe();
        }
        thunder.UpdateCount(count, seconds);
    }

    private void HideThunder()
    {
        thunder?.HideMe();
        thunder = null;
    }

    private void CountThunder()
    {
        HideThunder();
        if (eventOn)
            UserDataManager.Instance.OnReleasePieceRecordData(Constants.PieceLightningId, thunderCount);
    }
}
