using Gemvault.Restoration;

namespace Gemvault.Testing;

/// <summary>Brings a player to a point of the story chapters.</summary>
public static class StoryPlayer
{
    /// <summary>Loads a player who has built the first stages of a chapter.</summary>
    public static void Prepare(int chapter, int built, int tokens = 0, int dialog = -1)
    {
        EventPlayer.LoadAtLevel(12);
        SetProgress(chapter, built, tokens, dialog);
    }

    public static void SetProgress(int chapter, int built, int tokens = 0, int dialog = -1)
    {
        var model = BuildEventDataMgr.Instance;
        model.DebugSwitchScene(chapter);
        for (int stage = 0; stage < built; stage++)
            model.BuyStage(stage);
        model.EventData.tokenCount = tokens;
        model.EventData.activeDialog = dialog;
        model.SaveEventData();
    }

    /// <summary>Opens the story page of the <see cref="SampleHome"/>.</summary>
    public static void Visit(Driver driver)
    {
        SampleHome.Open(driver);
        driver.Seconds(1);
        driver.Tap(driver.Find<BuildEventHomeDisplayer>()!);
        driver.Seconds(1);
    }

    public static void Open(Driver driver, int chapter, int built, int tokens = 0, int dialog = -1)
    {
        Prepare(chapter, built, tokens, dialog);
        Visit(driver);
    }
}
