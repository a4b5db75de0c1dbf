/*
 * Builds the parameters of each story event and sends them through Log, which adds the player's
 * level, user type and chapter.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The analytics events of the story chapters.</summary>
internal static class ChapterAnalytics
{
    public static void StageBought(int chapter, int stageID, Area2InfoListSO info, int tokensLeft) =>
        Log(
            "SAVE_build_finish",
            chapter,
            new()
            {
                ["parts_id"] = stageID,
                ["story_buildnum"] = info.areaStageInfos.Sum(stage => stage.buildCost),
                ["parts_hammernum"] = info.areaStageInfos[stageID].buildCost,
                ["hammer_num"] = tokensLeft,
            }
        );

    public static void DialogStarted(int chapter, int textID) => Log("SAVE_plot_start", chapter, new() { ["plot_id"] = textID });

    public static void DialogClosed(int chapter, int textID, bool isSkipped) =>
        Log(isSkipped ? "SAVE_plot_skip" : "SAVE_plot_finish", chapter, new() { ["plot_id"] = textID });

    /// <summary>
    /// Chapter and token count come from the caller, since CheckAreaFinish may already have moved
    /// the model to the next chapter or, at the end, set its tokens to 0. Chapter 2 is reported as
    /// finished together with 3 as unlocked.
    /// </summary>
    public static void ChapterCompleted(int chapter, int tokensShown)
    {
        Log("SAVE_reward_get", chapter, []);
        Log("SAVE_story_finish", chapter, new() { ["hammer_num"] = tokensShown });
        if (BuildEventDataMgr.Instance.EventActive)
            Log("SAVE_story_unlock", chapter + 1, new() { ["hammer_num"] = tokensShown });
    }

    /// <summary>
    /// Writes into the dictionary it is given, so each caller passes a new one.
    /// </summary>
    private static void Log(string name, int chapter, Dictionary<string, object?> parameters)
    {
        parameters["user_level"] = UserDataManager.NextLevelID;
        parameters["user_type"] = UserDataManager.LogEventUserType();
        parameters["story_id"] = chapter;
        FirebaseSdk.LogEvent(name, parameters);
    }
}
