using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

// Tutorials for a player who leaves powerups unused. Each is shown only once.
public sealed partial class GameManager
{
    private const int LastTutorialLevel = 10;
    private const int MovesBeforeTutorial = 4;

    private bool powerupClickGuideCheck;
    private bool powerupSwapGuideCheck;
    private int steps;

    private void LoadPowerupTutorialState()
    {
        var store = UserDataManager.Instance;
        bool canClick = store.IsGuideComplete(GuideModelKey.PowerupClickGuide, 0);
        powerupClickGuideCheck = !canClick;
        powerupSwapGuideCheck = canClick && !store.IsGuideComplete(GuideModelKey.PowerupSwapGuide, 0);
    }

    /// <summary>Shows a powerup tutorial if one is due. Called when the board comes to rest.</summary>
    public static void OnBoardStill()
    {
        if (!instance.IsInputMuted)
            instance.TryShowPowerupTutorial();
    }

    private void TryShowPowerupTutorial()
    {
        if (IsEnding || PopupManager.IsOpen || level > LastTutorialLevel || steps - moves <= MovesBeforeTutorial)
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

    /// <summary>Marks the tutorial as done, because the player has activated a powerup by tapping it.</summary>
    public static void OnClickPowerup() => CompleteTutorial(ref instance.powerupClickGuideCheck, GuideModelKey.PowerupClickGuide);

    /// <summary>Marks the tutorial as done, because the player has swapped two powerups.</summary>
    public static void OnSwapPowerup() => CompleteTutorial(ref instance.powerupSwapGuideCheck, GuideModelKey.PowerupSwapGuide);

    private static void CompleteTutorial(ref bool isDue, GuideModelKey tutorial)
    {
        if (isDue)
            UserDataManager.Instance.SaveGuideStep(tutorial, 1);
        isDue = false;
    }
}
