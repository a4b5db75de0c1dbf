using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

// Lessons for a player who leaves his powerups lying. Each is given once in his life.
public sealed partial class GameManager
{
    private const int LastLesson = 10,
        MovesBeforeLesson = 4;

    private bool powerupClickGuideCheck,
        powerupSwapGuideCheck;
    private int steps;

    private void FindLessonsToGive()
    {
        var store = UserDataManager.Instance;
        bool canClick = store.IsGuideComplete(GuideModelKey.PowerupClickGuide, 0);
        powerupClickGuideCheck = !canClick;
        powerupSwapGuideCheck = canClick && !store.IsGuideComplete(GuideModelKey.PowerupSwapGuide, 0);
    }

    /// <summary>The board has come to rest.</summary>
    public static void OnBoardStill()
    {
        if (!instance.IsInputMuted)
            instance.GivePowerupLesson();
    }

    private void GivePowerupLesson()
    {
        if (IsEnding || PopupManager.IsOpen || level > LastLesson || steps - moves <= MovesBeforeLesson)
            return;
        var log = Stage!.Log;
        if (level >= 4 && powerupClickGuideCheck)
        {
            log.Info("ClickGuideCheck");
            if (!Board.PowerupClickGuideCheck(out var powerup))
                return;
            log.Info("ShowClickGuide");
            Guide.ShowPowerupClickGuide(powerup);
            OnClickPowerup();
        }
        else if (level >= 5 && powerupSwapGuideCheck)
        {
            log.Info("SwapGuideCheck");
            if (!Board.PowerupSwapGuideCheck(out var first, out var second))
                return;
            log.Info("ShowSwapGuide");
            Guide.ShowPowerupSwapGuide(first, second);
            OnSwapPowerup();
        }
    }

    /// <summary>The player has fired a powerup by a tap, or two by a swap, and needs no lesson about it.</summary>
    public static void OnClickPowerup() => Learn(ref instance.powerupClickGuideCheck, GuideModelKey.PowerupClickGuide);

    public static void OnSwapPowerup() => Learn(ref instance.powerupSwapGuideCheck, GuideModelKey.PowerupSwapGuide);

    private static void Learn(ref bool isDue, GuideModelKey lesson)
    {
        if (isDue)
            UserDataManager.Instance.SaveGuideStep(lesson, 1);
        isDue = false;
    }
}
