using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Pieces;

namespace Gemvault.Level;

/// <summary>One goal on the pages before and after a level.</summary>
public sealed class PopupGoalUnit : TargetCell
{
    /// <summary>Shows what is to be collected, and how much of it.</summary>
    public void StartPopupMode(int collectId, int count)
    {
        if (!Find(collectId))
            return;
        Count = count;
    }

    /// <summary>Shows whether it was reached.</summary>
    public void RetryPopupMode(int collectId)
    {
        if (!Find(collectId))
            return;
        Mark = MainGameUIManager.TargetComplete(collectId) ? "ui/check" : "ui/cross";
        Show(0, isDone: true);
    }

    /// <summary>What no piece counts for leaves it as it was.</summary>
    private bool Find(int collectId)
    {
        if (Configs.Get<PieceConfigSO>().PictureOfGoal(collectId) is not { } picture)
            return false;
        Picture = picture;
        return true;
    }
}
