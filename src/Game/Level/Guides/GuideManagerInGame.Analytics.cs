using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

// The analytics events of tutorials.
public sealed partial class GuideManagerInGame
{
    private const int FirstLevel = 1;

    private static readonly string[] propTutorials = ["props_Hammer", "props_Arrow", "props_Cannon", "props_Dice"];

    private string powerupGuideName = "";

    /// <summary>The player dismissed the tutorial without making its move.</summary>
    private bool guideSkipFlag;

    /// <summary>Logs a prop tutorial as skipped if the level ends before the prop's free use.</summary>
    public static void SkipLogCheck()
    {
        if (UserDataManager.LevelLog.tutorial_name is { Length: > 0 })
            EndPropTutorial("tutorial_skip");
    }

    /// <summary>Logs a prop tutorial as completed by the prop's free use.</summary>
    public static void CompletePropTutorial() => EndPropTutorial("tutorial_complete");

    private static void EndPropTutorial(string eventName)
    {
        LogTutorial(eventName, UserDataManager.LevelLog.tutorial_name);
        UserDataManager.LevelLog.tutorial_name = "";
    }

    private static void LogBegin(string tutorial) => LogTutorial("tutorial_begin", tutorial);

    private void LogEnd()
    {
        if (GameManager.Level == FirstLevel)
            LogEvent("tutorial_complete", "1", "1", "level1");
        if (isPowerupGuiding)
            LogTutorial(guideSkipFlag ? "tutorial_skip" : "tutorial_complete", powerupGuideName);
    }

    private static void LogTutorial(string eventName, string? tutorial) =>
        LogEvent(eventName, $"{UserDataManager.NextLevelID}", $"{UserDataManager.LevelFileID}", tutorial);

    private static void LogEvent(string eventName, string level, string file, string? tutorial) =>
        FirebaseSdk.LogEvent(
            eventName,
            new()
            {
                ["level"] = level,
                ["level_name"] = file,
                ["tutorial_name"] = tutorial,
            }
        );
}
