/*
 * Plays one long story through the events and offers and closes the game after each step, to prove
 * that the saved state is complete. CloseAfter runs a step, lets one frame pass and has the player
 * compare the standing before and after the closing. The steps build on one another: enter, come
 * near the prizes, win, claim, let the runs end, and then once more without prizes. Their order
 * therefore can't be changed freely, and all of them share the one player and the static event
 * managers.
 */
using Gemvault.Foundation;
using Gemvault.LevelDrawing;
using Gemvault.Player;
using Gemvault.Restoration;
using Gemvault.Shop;
using Gemvault.Testing.Samples;

namespace Gemvault.Events.Tests;

/// <summary>Closes the game at once after whatever can happen in the events and offers, with all of them running.</summary>
public sealed class ClosedGameTests
{
    /// <summary>Two levels before the champions league.</summary>
    private const int FirstLevel = LevelPlan.LastLevel - 2;

    private readonly EventPlayer player = new(FirstLevel, clock: new(AllEvents.ChristmasWeekend), prepare: driver => driver.AttachKit());

    private static TrophyHuntDataMgr Cup => TrophyHuntDataMgr.Instance;
    private static KartRaceDataMgr Race => KartRaceDataMgr.Instance;
    private static WeeklyLeaderDataMgr Week => WeeklyLeaderDataMgr.Instance;
    private static BattlePassDataMgr Pass => BattlePassDataMgr.Instance;
    private static OneToOneDataMgr Duel => OneToOneDataMgr.Instance;
    private static CaveVentureDataMgr Cave => CaveVentureDataMgr.Instance;
    private static ChampionsLeagueDataMgr League => ChampionsLeagueDataMgr.Instance;
    private static CardCollectDataMgr Album => CardCollectDataMgr.Instance;
    private static CollectDataMgr Trail => CollectDataMgr.Instance;
    private static BuildEventDataMgr Story => BuildEventDataMgr.Instance;

    /// <summary>What is pointed out or opens by itself only once.</summary>
    private static Action[] LooksAtPages =>
        [
            () => Cup.FirstShowDetailReward(),
            () => Week.FirstClickEnterWeekly(),
            () => Week.RefreshRedDotState(),
            () => Duel.IsFirstStart = true,
            () => Cave.IsFirstStart = false,
            () => Cave.PopupStart(),
        ];

    [Fact, Trait("Speed", "Slow")]
    public void The_game_comes_back_with_the_same_standing_and_the_same_prizes()
    {
        // The league lets nobody in while areas are unfinished, and tutorials would get in the way
        // of the steps. The restart makes the story begin from a loaded state.
        EventPlayer.BuildAllAreas();
        EventPlayer.SkipTutorials();
        player.Game.Step();
        player.Restart();
        CloseAfter("the win that opens the events", () => Win());
        CloseAfter("the arrival with their invitations", ArriveAtHome);
        CloseAfter("a hard win in double-token time", () => Win(multiplier: 3, isDoubled: true));
        // The third win of the story. It starts at LastLevel - 2, so the wins before this one took
        // LastLevel - 2 and LastLevel - 1.
        CloseAfter("the last main level", () => Win());
        CloseAfter("entering", EnterAll);
        CloseAfter("a hard round in double-token time", () => Win(multiplier: 3, isDoubled: true));
        CloseAfter("a round and the arrival with its popups", WinAndArrive);
        foreach (var look in LooksAtPages)
            CloseAfter("a look at a page", look);

        // Not a step to be compared: it changes the data by hand, saves it and restarts by itself,
        // so that the next win starts from loaded values.
        ComeNearEveryPrize();
        CloseAfter("the win that completes everything", () => Win(multiplier: 5));
        CloseAfter("claims while the events run", ClaimWhileRunning);
        CloseAfter("the end of every run", EndEveryRun, daysLater: 1);
        CloseAfter("claims after the end", ClaimAfterEnd);
        CloseAfter("the arrival with the next invitations", ArriveAtHome);

        CloseAfter("entering again", EnterAll);
        CloseAfter("a win", () => Win());
        CloseAfter("a loss", EventPlayer.RecordLoss);
        CloseAfter("the arrival after it", ArriveAtHome);
        CloseAfter("the end of every run without a prize", EndEveryRun, daysLater: 1);
        CloseAfter("going on without a prize", GoOnAfterEnd);

        CloseAfter("entering once more", EnterAll);
        // Here the runs end while the game is closed, unlike in EndEveryRun, where the clock moves
        // on with the game open.
        CloseAfter("the last win before the end of every run", () => Win(), daysLater: 31);
    }

    private void CloseAfter(string moment, Action act, double daysLater = 0)
    {
        // A level takes time, by which the events tell one win from another.
        player.Game.Seconds(1);
        act();
        player.Game.Step();
        // Returns a line for each difference, so an empty array means that nothing was lost. The
        // message names the step, since all steps belong to a single test.
        string[] lost = player.CloseAndCompare(daysLater);
        Assert.True(lost.Length == 0, $"Closed after {moment}:\n{string.Join('\n', lost)}");
    }

    private void ArriveAtHome() => AllEventsTests.ArriveAtHome(player);

    private void WinAndArrive()
    {
        player.Win();
        ArriveAtHome();
    }

    /// <summary>Wins a level in which some pieces of the collect event were cleared.</summary>
    private static void Win(int multiplier = 1, bool isDoubled = false)
    {
        // The level's data is prepared first and the 30 red pieces are recorded before the win, so
        // that the win finds them.
        UserDataManager.Instance.OnEnterGameSceneInitializeGameData();
        UserDataManager.Instance.OnReleasePieceRecordData(Constants.PieceRedId, 30);
        EventPlayer.RecordWin(multiplier, isDoubled);
    }

    private static void EnterAll()
    {
        // The card season may still be running from an earlier round of the story, and then it is
        // kept.
        if (!CardCollectDataMgr.EventActive)
            CardSeason.Start();
        League.StartNewChampionsLeague();
        Duel.MakeRobotIconAndName();
        // The start calls stand inside the assertion and are needed for their effect. The first
        // that returns false stops the rest and fails the test.
        Assert.True(League.IsRunning && Race.StartEvent() && Duel.StartEvent() && Cave.StartEvent());
    }

    private void ComeNearEveryPrize()
    {
        // Most events are put just short of their goal, such as one win below MaxLevels, Steps and
        // WinsNeeded. The bought pass, the full first deck, the 900 stars and the 10 tokens are
        // there for ClaimWhileRunning, which would fail without them.
        Cup.eventData.cupCount = 900;
        Race.eventData.winLevelCount = KartRaceDataMgr.MaxLevels - 1;
        Week.eventData.curWeeklyData.creditPoints = 900;
        Pass.eventData.totalKeyCount = 9000;
        Pass.BuySuccess();
        Duel.eventData.lightningNum = 9000;
        Cave.eventData.curLevel = CaveVentureDataMgr.Steps - 1;
        Cave.ShowFinished();
        League.eventData.champPropCount = 9000;
        SuperRainbowDataMgr.Instance.eventData.winStreakPro = SuperRainbowDataMgr.WinsNeeded - 1;
        Album.eventData.ownedStars = 900;
        Array.Fill(Album.eventData.ownedCards[0], 1);
        Trail.eventData.progress = 1000;
        Story.eventData.tokenCount = 10;
        KnownState.Save();
        player.Game.Step();
        player.Restart();
    }

    private static void ClaimWhileRunning()
    {
        Assert.True(Pass.ClaimReward(0, isAdvance: false) && Pass.ClaimReward(0, isAdvance: true) && Pass.ClaimBonusBankReward());
        Assert.True(Cave.SettleEvent(success: true) && Race.ClaimReward() && DailyBonusDataMgr.Instance.SignInDay());
        Assert.True(Album.DeckCompleteCheck() && Album.ClaimDeckCompleteReward() is not null && Album.OpenStarChest(1) is not null);
        // Passing a box only marks it, and the loop ends when the progress reaches no further box.
        // The prizes of the passed boxes are then claimed together.
        while (Trail.HasReachedBox)
            Trail.PassBox();
        Assert.NotEmpty(Trail.ClaimPassedBoxes());
        Story.BuyStage(Story.UpdateOffer()[0]);
        EndlessPackEvent.Instance!.ObtainReward();
        EndlessPackEvent.Instance.ClaimReward();
    }

    private void EndEveryRun()
    {
        player.SkipDays(31);
        // Moving the clock is not enough: the game has to run for a moment to notice that the
        // events are over.
        player.Game.Seconds(1.1f);
    }

    /// <summary>
    /// The race and the cave are missing because ClaimWhileRunning has already settled them.
    /// </summary>
    private static void ClaimAfterEnd() =>
        Assert.True(
            Cup.ClaimRewardSettle()
                && Week.ClaimReward()
                && Duel.Settlement()
                && League.ClaimRewardSettle()
                && Album.ClaimStarsAndEnd() is not null
        );

    private static void GoOnAfterEnd()
    {
        Assert.True(Cup.FailSettle() && Race.FailSettle() && Week.FailSettle() && Duel.Settlement());
        // Checked before FailSettle, which takes the league out of this state.
        Assert.Equal(EChampionsLeagueState.Finished, League.activityState);
        League.FailSettle();
    }
}
