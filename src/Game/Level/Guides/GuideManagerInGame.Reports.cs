using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

// What is reported about lessons.
public sealed partial class GuideManagerInGame
{
    private const int FirstLevel = 1;

    private static readonly string[] propLessons = ["props_Hammer", "props_Arrow", "props_Cannon", "props_Dice"];

    private string powerupGuideName = "";

    /// <summary>The player has left the lesson without doing what it teaches.</summary>
    private bool guideSkipFlag;

    /// <summary>A prop's lesson counts as left when the level ends before its free use.</summary>
    public static void SkipLogCheck()
    {
        if (UserDataManager.LevelLog.tutorial_name is { Length: > 0 })
            EndPropLesson("tutorial_skip");
    }

    /// <summary>The free use of a prop has completed its lesson.</summary>
    public static void CompletePropLesson() => EndPropLesson("tutorial_complete");

    private static void EndPropLesson(string how)
    {
        Report(how, UserDataManager.LevelLog.tutorial_name);
        UserDataManager.LevelLog.tutorial_name = "";
    }

    private static void ReportBegin(string lesson) => Report("tutorial_begin", lesson);

    private void ReportEnd()
    {
        if (GameManager.Level == FirstLevel)
            Send("tutorial_complete", "1", "1", "level1");
        if (isPowerupGuiding)
            Report(guideSkipFlag ? "tutorial_skip" : "tutorial_complete", powerupGuideName);
    }

    private static void Report(string happening, string? lesson) =>
        Send(happening, $"{UserDataManager.NextLevelID}", $"{UserDataManager.LevelFileID}", lesson);

    private static void Send(string happening, string level, string file, string? lesson) =>
        FirebaseSdk.LogEvent(
            happening,
            new()
            {
                ["level"] = level,
                ["level_name"] = file,
                ["tutorial_name"] = lesson,
            }
        );
}
