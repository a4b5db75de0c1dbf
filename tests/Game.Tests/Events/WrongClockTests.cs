/*
 * Shifts the clock of a simulated player between starts of the game and checks what the events
 * make of it. InEveryEvent prepares the player, Visit restarts the game some days later or, with a
 * negative number, earlier, and Play takes what is offered and wins a level. For a clock that was
 * behind, a snapshot from Standing or Seasons before the wrong start must equal one after the
 * right start. For a clock that was ahead, FindSilent lists the offers that stay shut once the
 * time is right again.
 */
using Gemvault.LevelDrawing;
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>The game is started once with a wrong clock, and the next time with the right one.</summary>
[Trait("Speed", "Slow")]
public sealed class WrongClockTests
{
    /// <summary>
    /// FindSilent makes this many daily visits, so an offer passes if it is open at least once
    /// within four days of the correction.
    /// </summary>
    private const int DaysToComeBack = 4;

    /// <summary>
    /// These are properties and not fields, so the instance is fetched at each use and none is held
    /// across a restart.
    /// </summary>
    private static TrophyHuntDataMgr Cup => TrophyHuntDataMgr.Instance;
    private static KartRaceDataMgr Race => KartRaceDataMgr.Instance;
    private static WeeklyLeaderDataMgr Week => WeeklyLeaderDataMgr.Instance;
    private static BattlePassDataMgr Pass => BattlePassDataMgr.Instance;
    private static OneToOneDataMgr Duel => OneToOneDataMgr.Instance;
    private static CaveVentureDataMgr Cave => CaveVentureDataMgr.Instance;
    private static ChampionsLeagueDataMgr League => ChampionsLeagueDataMgr.Instance;
    private static CollectDataMgr Trail => CollectDataMgr.Instance;
    /// <summary>
    /// Counted in seconds, as the comparison with TimeSpan.SecondsPerDay in Offers requires.
    /// </summary>
    private static long Now => Stage.Current.Clock.Now;

    /// <summary>
    /// The second visit undoes the first and adds 0.01 day, about 14 minutes: -25 is followed by
    /// +25.01. With -20,000 the clock falls from 2026 to early 1972.
    /// </summary>
    [Theory]
    [InlineData(-20_000)]
    [InlineData(-25)]
    [InlineData(-1)]
    public void A_clock_that_was_behind_costs_no_run_and_no_season(int days)
    {
        var player = InEveryEvent();
        object before = Standing();
        Visit(player, days);
        Visit(player, 0.01 - days);
        Assert.Equal(before, Standing());
    }

    /// <summary>
    /// Here new seasons are begun after the absence. For (110, 55) the clock goes 110 days on, 55
    /// back and 55.01 on, so it ends 0.01 day after the snapshot.
    /// </summary>
    [Theory]
    [InlineData(110, 55)]
    [InlineData(26, 9)]
    public void A_clock_that_was_behind_costs_no_season_that_was_begun_after_weeks_away(int daysAway, int daysBehind)
    {
        var player = InEveryEvent();
        Visit(player, daysAway);
        Play(player);
        Play(player);
        // Seasons includes Pass.IsAdvanced, so a purchase that got lost would show in the
        // comparison.
        Pass.BuySuccess();
        Play(player);
        object before = Seasons();
        Visit(player, -daysBehind);
        Visit(player, 0.01 + daysBehind);
        Assert.Equal(before, Seasons());
    }

    /// <summary>
    /// With 13, the player plays 13 days ahead, goes back 12.99 and is watched for four days, then
    /// skips 13 more and is watched again near the dates first seen too early. With 0.01 the step
    /// back is zero.
    /// </summary>
    [Theory]
    [InlineData(0.01)]
    [InlineData(2)]
    [InlineData(13)]
    [InlineData(25)]
    [InlineData(60)]
    [InlineData(400)]
    public void A_clock_that_was_ahead_silences_nothing_for_long(double days)
    {
        var player = InEveryEvent();
        Visit(player, days);
        Play(player);
        player.SkipDays(0.01 - days);
        // The rest of the month may be lost.
        Assert.Equal([], FindSilent(player).Except(["pass"]));

        // What was begun too early must not be missing when its time comes.
        player.SkipDays(days);
        Assert.Equal([], FindSilent(player));
    }

    /// <summary>
    /// The whole preparation happens under the wrong clock, so even the first records lie in the
    /// future after the step back: 399.99 days for 400.
    /// </summary>
    [Theory]
    [InlineData(30)]
    [InlineData(400)]
    public void A_player_who_began_with_a_clock_that_was_ahead_waits_for_nothing_for_long(double days)
    {
        var player = InEveryEvent();
        Play(player);
        player.SkipDays(0.01 - days);
        Assert.Equal([], FindSilent(player));
    }

    /// <summary>
    /// Nested value tuples compare member by member, so Assert.Equal on the two boxed snapshots
    /// covers each value.
    /// </summary>
    private static object Standing() =>
        (Seasons(), (Race.ActivityState, Race.CurWinLevel, Cup.ActivityState, Cup.PlayerCupCount, Week.CreditPoints));

    private static object Seasons() =>
        (
            (Pass.activityState, Pass.IsAdvanced, Pass.TotalKeyCount),
            (CardCollectDataMgr.EventState, CardCollectDataMgr.SeasonID, CardCollectDataMgr.CardCount),
            (League.activityState, League.ChampsId, League.WinPropCount)
        );

    /// <summary>Plays once a day, and returns what has nothing to offer on any of the days.</summary>
    private static string[] FindSilent(EventPlayer player)
    {
        // Starts with every name and strikes out what is seen open, so whatever remains was shut
        // at every look.
        HashSet<string> silent = [.. Offers().Select(offer => offer.Name)];
        for (int day = 0; day < DaysToComeBack; day++)
        {
            Visit(player, 1);
            // Looks before Play, which uses up the free lives, and again after it, because playing
            // can start an event.
            silent.ExceptWith(Offers().Where(offer => offer.IsOpen).Select(offer => offer.Name));
            Play(player);
            silent.ExceptWith(Offers().Where(offer => offer.IsOpen).Select(offer => offer.Name));
        }
        return [.. silent];
    }

    /// <summary>
    /// Each call evaluates all conditions, even when only the names are wanted. "bonus" calls
    /// SignInDay, as Play does, so this is more than a plain query.
    /// </summary>
    private static (string Name, bool IsOpen)[] Offers() =>
        [
            ("level", UserDataManager.HasLevelToPlay),
            ("race", Race.IsRunning || Race.CanStart),
            ("cup", Cup.IsRunning),
            ("duel", Duel.IsInGame()),
            ("cave", Cave.GetCaveVentureState() is CaveVentureState.ReadyStart or CaveVentureState.InGame),
            ("trail", Trail.ActiveCheck() && Trail.eventData.startTime <= Now),
            ("week", Week.eventData.curWeeklyData.endTime - Now < 14 * TimeSpan.SecondsPerDay),
            ("bonus", DailyBonusDataMgr.Instance.SignInDay()),
            ("free lives", UserDataManager.CheckHasFreeLiveCanGetToday()),
            ("album", CardCollectDataMgr.EventActive),
            ("pass", Pass.activityState == EBattlePassActivityState.InActivity),
        ];

    private static EventPlayer InEveryEvent()
    {
        var start = new DateTimeOffset(2026, 11, 11, 12, 0, 0, TimeSpan.Zero);
        // The first win unlocks the events, and the second is the last main level.
        var player = new EventPlayer(LevelPlan.LastLevel - 1, clock: new(start), prepare: driver => driver.AttachKit());
        EventPlayer.BuildAllAreas();
        EventPlayer.SkipTutorials();
        player.Game.Step();
        player.Restart();
        AllEventsTests.ArriveAtHome(player);
        player.Win();
        AllEventsTests.ArriveAtHome(player);
        player.Win();
        AllEventsTests.ArriveAtHome(player);
        Pass.BuySuccess();
        Play(player);
        // 0.8 day is 19 hours 12 minutes, which leads from noon to the morning of the next UTC
        // day.
        Visit(player, 0.8);
        return player;
    }

    private static void Visit(EventPlayer player, double daysLater)
    {
        player.Restart(daysLater);
        AllEventsTests.ArriveAtHome(player);
    }

    /// <summary>Takes and enters what there is, and wins a level.</summary>
    private static void Play(EventPlayer player)
    {
        // Both ways of settling an old league come before the start of a new one, and are called
        // whatever its state.
        League.ClaimRewardSettle();
        League.FailSettle();
        League.StartNewChampionsLeague();
        Race.StartEvent();
        if (Duel.IsInGame())
            Duel.StartEvent();
        Cave.StartEvent();
        DailyBonusDataMgr.Instance.SignInDay();
        if (UserDataManager.CheckHasFreeLiveCanGetToday())
            UserDataManager.GetFreeLiveCurDay();
        player.Win();
        AllEventsTests.ArriveAtHome(player);
    }
}
