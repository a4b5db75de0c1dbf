/*
 * Plays out a player's history in the events and then opens the profile over it. Veteran runs the
 * helpers in a fixed order on one player: six cave runs, a loss, five duels, the restoration with
 * its story, the card album and two league seasons. The helpers drive the singleton managers of
 * the events through to their end, so one is closed before the next begins. CrossCave, WinDuel and
 * WinSeason also move the driver's clock, by 31 days in all, so their order decides when each
 * event takes place.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.LevelDrawing;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Testing.Samples;

/// <summary>The profile of a player who has won something in every event, each by its own rules.</summary>
public static class Profile
{
    public static void Veteran(Driver driver)
    {
        // The six cave runs have 42 wins, the last of them in the last level.
        EventPlayer.LoadAtLevel(LevelPlan.LastLevel - 41);
        for (int run = 0; run < 6; run++)
            CrossCave(driver);
        EventPlayer.RecordLoss();
        for (int duel = 0; duel < 5; duel++)
            WinDuel(driver);
        RestoreAll();
        FillAlbum();
        WinSeason(driver, id: 1, wins: 4);
        WinSeason(driver, id: 2, wins: 3);

        SampleHome.Open(driver);
        PopupManager.Show("ProfilePopup");
        driver.Seconds(1);
    }

    public static void VeteranScrolled(Driver driver)
    {
        Veteran(driver);
        // Single throws unless the page has exactly one Scroll, so a second list on the profile
        // would break this scene.
        var list = PopupManager.CurrentPage!.SelfAndDescendants().OfType<Scroll>().Single();
        list.Offset = list.MaxOffset;
        driver.Seconds(0.3f);
    }

    private static void CrossCave(Driver driver)
    {
        var cave = CaveVentureDataMgr.Instance;
        driver.Clock.Skip(TimeSpan.FromDays(1));
        cave.StartEvent();
        for (int win = 0; win < 7; win++)
        {
            cave.ShowFinished();
            EventPlayer.RecordWin();
        }
        cave.SettleEvent(true);
    }

    private static void WinDuel(Driver driver)
    {
        var duel = OneToOneDataMgr.Instance;
        duel.ActiveCheck();
        duel.MakeRobotIconAndName();
        duel.StartEvent();
        // Gives the player as many as the robot is meant to reach, without playing a level. It
        // must be in place before Settlement.
        duel.eventData.lightningNum = duel.eventData.robotLightTargetNum;
        driver.Clock.Skip(TimeSpan.FromDays(1));
        duel.Settlement();
    }

    private static void RestoreAll()
    {
        while (UserDataManager.CurrentSceneID < UserDataManager.SceneCount)
            UserDataManager.NextScene();
        // NextScene is not called for the last area, so its buildings are still to be finished;
        // each one is set straight to its last stage.
        for (int building = 0; building < BuildManager.BuildingsPerArea; building++)
            UserDataManager.UpdateBuildStage(building, BuildManager.StagesPerBuilding, instantSave: true);

        var story = BuildEventDataMgr.Instance;
        story.EventData.tokenCount = story.EventData.maxToken;
        while (!story.HasEnded)
        {
            // Buys the first stage on offer until the offer is empty. CheckAreaFinish has to
            // follow, as the outer loop ends only when the story reports HasEnded.
            while (story.UpdateOffer() is [int stage, ..])
                story.BuyStage(stage);
            story.CheckAreaFinish();
        }
    }

    private static void FillAlbum()
    {
        var album = CardCollectDataMgr.Instance;
        CardSeason.Start();
        CardCollectDataMgr.FullCollectTest();
        while (album.DeckCompleteCheck())
            album.ClaimDeckCompleteReward();
        album.EventFinish();
    }

    /// <summary>Every win brings five crowns, and the robots don't play.</summary>
    private static void WinSeason(Driver driver, int id, int wins)
    {
        var league = ChampionsLeagueDataMgr.Instance;
        league.eventData.nextChampId = id;
        league.eventData.nextRequestLevelId = LevelPlan.LastLevel;
        // The season ends in nine days, so the skip of ten days below passes that end before the
        // rewards are claimed.
        league.eventData.nextChampEndTime = driver.Clock.UtcNow.AddDays(9).ToUnixTimeSeconds();
        league.CheckNeedUnlockChamp();
        league.StartNewChampionsLeague();
        foreach (var robot in league.AllRobotInfo)
        {
            robot.winPropCount = 0;
            robot.nextChangeTime = long.MaxValue;
        }
        for (int win = 0; win < wins; win++)
        {
            EventPlayer.RecordWin(multiplier: 5);
            UserDataManager.CloseSuccessPopup();
        }
        driver.Clock.Skip(TimeSpan.FromDays(10));
        league.RefreshRobotData();
        league.ClaimRewardSettle();
    }
}
