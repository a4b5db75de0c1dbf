/*
 * Checks the saved record of the story event without opening a screen: what it becomes when read,
 * how wins add tokens and which stages can be bought. The constructor sets up a game at level 12,
 * on which the shared BuildEventDataMgr relies. Records are saved as text and then read by
 * Initialize, while later changes go through StoryPlayer, EventPlayer and BuyStage.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Restoration.Tests;

/// <summary>The record of the story chapters. They cost 22, 63 and 190 tokens.</summary>
public sealed class ChapterRecordTests
{
    private const string FirstBuilt = "\"stageState\": [true, true, true, true, true, true]";

    public ChapterRecordTests()
    {
        _ = new Driver();
        EventPlayer.LoadAtLevel(12);
    }

    private static BuildEventDataMgr Model => BuildEventDataMgr.Instance;

    /// <summary>
    /// The cap is the price of all that is still unbuilt: 22 + 63 + 190 = 275 at the start, 253
    /// after the first chapter, 190 after the second and 0 at the end. With one stage built it is
    /// 273, as that stage cost 2. Values out of range are brought back to a chapter that exists.
    /// </summary>
    [Theory]
    // Unreadable: a new record.
    [InlineData("{{", 0, 2, 275, true)]
    // The earlier form: in progress, finished, at a later chapter, and at the last one.
    [InlineData("""{"EventActive": false, "tokenCount": 5, "maxToken": 9}""", 0, 2, 275, true)]
    [InlineData("""{"EventActive": false, "tokenCount": 0, "maxToken": 9}""", 1, 0, 253, true)]
    [InlineData("""{"EventActive": false, "sceneID": 1, "tokenCount": 4}""", 2, 0, 190, true)]
    [InlineData("""{"EventActive": false, "sceneID": 2}""", 2, 0, 0, false)]
    // Two chapters appended: to a finished event, to one in progress, and before the last reward was given.
    [InlineData($$"""{"popupSceneID": 1, "activeDialog": -1, {{FirstBuilt}}}""", 1, 0, 253, true)]
    [InlineData("""{"tokenCount": 3, "maxToken": 20, "stageState": [true]}""", 0, 3, 273, false)]
    [InlineData($$"""{"activeDialog": 6, {{FirstBuilt}}}""", 0, 0, 253, false)]
    // Damaged.
    [InlineData("""{"sceneID": 9}""", 2, 0, 0, false)]
    [InlineData(
        """{"sceneID": -4, "maxSceneID": 7, "stageState": null, "tokenCount": -1, "popupSceneID": 5, "activeDialog": 40}""",
        0,
        0,
        275,
        false
    )]
    public void Any_record_opens_at_a_chapter_that_exists(string text, int chapter, int tokens, int cap, bool isAnnounced)
    {
        UserDataManager.SaveEventData((int)EventType.BuildEvent, text);
        Model.Initialize(Configs.Get<ChapterConfig>().LoadChapters());
        var record = Model.EventData;
        Assert.Equal((chapter, tokens, cap), (record.sceneID, record.tokenCount, record.maxToken));
        Assert.Equal(Model.AreaInfo.areaStageInfos.Length, record.stageState.Length);
        Assert.InRange(record.activeDialog, -1, record.stageState.Length);
        Assert.Equal(cap == 0, Model.HasEnded);
        Assert.Equal(isAnnounced, Model.NeedNewChapterPopup());
    }

    [Fact]
    public void A_win_earns_a_token_up_to_what_is_left_to_build()
    {
        // The stages still unbuilt cost 36, so the first win fills the last gap from 35. The
        // second adds nothing and must not ask for the token animation either.
        StoryPlayer.SetProgress(chapter: 2, built: 7, tokens: 35);
        EventPlayer.RecordWin();
        Assert.Equal((36, true), (Model.EventData.tokenCount, Model.bNeedShowIconJump));
        EventPlayer.RecordWin();
        Assert.Equal((36, false), (Model.EventData.tokenCount, Model.bNeedShowIconJump));
    }

    [Fact]
    public void No_more_than_three_stages_are_on_offer()
    {
        // Without requirements all stages are eligible, so only the limit of three holds back
        // stage 3.
        foreach (var stage in Model.AreaInfo.areaStageInfos)
            stage.requireStage = [];
        Model.AreaInfo.areaStageInfos[3].buildCost = 1;
        Assert.Equal([0, 1, 2], Model.UpdateOffer());
        // Stage 3 costs 1 but is not on offer, so the lowest price is still 2. Buying stage 0 lets
        // it move up, and the lowest price falls to 1.
        Assert.Equal(2, Model.EventData.minCost);
        Assert.Equal([1, 2, 3], Model.BuyStage(0));
        Assert.Equal(1, Model.EventData.minCost);
    }
}
