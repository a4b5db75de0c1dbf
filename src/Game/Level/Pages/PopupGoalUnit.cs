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
        if (!TrySetPicture(collectId))
            return;
        Count = count;
    }

    /// <summary>Shows whether it was reached.</summary>
    public void RetryPopupMode(int collectId)
    {
        if (!TrySetPicture(collectId))
            return;
        MarkPicture = MainGameUIManager.TargetComplete(collectId) ? "ui/check" : "ui/cross";
        Show(0, isDone: true);
    }

    /// <summary>Sets the goal's picture; returns false and changes nothing for an unknown goal.</summary>
    private bool TrySetPicture(int collectId)
    {
        if (Configs.Get<PieceConfigSO>().PictureOfGoal(collectId) is not { } picture)
            return false;
        Picture = picture;
        return true;
    }
}
