/*
 * Plays random visits to the game and checks that an event which waits for the player is dealt
 * with by the next arrival at home. Each visit restarts the game after some days, then alternates
 * between arriving, checking and playing a level, and may break off at several points. Check
 * counts in arrivals how often in a row an event was still waiting. The seed decides the whole
 * run, so a failure can be repeated.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Player;
using Gemvault.Testing.Samples;

namespace Gemvault.Events.Tests;

/// <summary>Random players of all events, who stay away for days and close the game at any moment.</summary>
[Trait("Speed", "Slow")]
public sealed class AbsenceTests
{
    private const int Visits = 40;

    /// <summary>For each event that waits for the player, the arrivals since then.</summary>
    private readonly Dictionary<EventType, int> arrivals = [];

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void An_event_that_waits_for_the_player_says_so_at_the_next_arrival(int seed)
    {
        var random = new Random(seed);
        var player = new EventPlayer(random.Next(34, 62), clock: new(AllEvents.ChristmasWeekend), prepare: driver => driver.AttachKit());
        EventPlayer.SkipTutorials();
        for (int visit = 0; visit < Visits; visit++)
        {
            // Days away: none in a third of the visits, otherwise up to 5 or up to 10.
            player.Restart(random.Next(3) * random.NextDouble() * 5);
            Visit(player, random);
        }
    }

    private void Visit(EventPlayer player, Random random)
    {
        // The loop has no condition of its own. It ends when the game is closed during an arrival,
        // when the drawn 0 to 5 levels are used up, or when the game is closed after a level.
        for (int levels = random.Next(6); ; levels--)
        {
            if (random.Next(4) == 0)
            {
                // The game is closed during this arrival.
                player.Game.Step(random.Next(900));
                return;
            }
            AllEventsTests.ArriveAtHome(player);
            Check();
            if (levels == 0)
                return;
            PlayLevel(player, random);
            if (random.Next(4) == 0)
                return;
            // 0.003 days are about four minutes, the time of a level; in a third of the cases up
            // to two days pass.
            player.SkipDays(random.Next(3) == 0 ? random.NextDouble() * 2 : 0.003);
            player.Game.Stage.Scenes.Load(HomeScene.SceneName);
            player.Game.Step();
        }
    }

    private static void PlayLevel(EventPlayer player, Random random)
    {
        if (random.Next(2) == 0)
        {
            KartRaceDataMgr.Instance.StartEvent();
            CaveVentureDataMgr.Instance.StartEvent();
            if (OneToOneDataMgr.Instance.IsInGame())
                OneToOneDataMgr.Instance.StartEvent();
        }
        UserDataManager.Instance.OnEnterGameSceneInitializeGameData();
        UserDataManager.Instance.OnReleasePieceRecordData(Constants.PieceRedId, random.Next(60));
        if (random.Next(6) == 0)
            EventPlayer.RecordLoss();
        else
            EventPlayer.RecordWin();
        player.Game.Step();
    }

    /// <summary>An event that ends during an arrival may wait for the next.</summary>
    private void Check()
    {
        EventType[] waiting = [.. WaitingEvents()];
        // An event that no longer waits loses its count, so only arrivals in a row add up: the
        // first makes 1 and passes, the second makes 2 and fails.
        foreach (var type in arrivals.Keys.Except(waiting).ToArray())
            arrivals.Remove(type);
        foreach (var type in waiting)
        {
            arrivals[type] = arrivals.GetValueOrDefault(type) + 1;
            Assert.True(arrivals[type] < 2, $"{type} is silent.");
        }
    }

    private static IEnumerable<EventType> WaitingEvents()
    {
        if (KartRaceDataMgr.Instance.ActivityState == EKartRaceActivityState.Finished)
            yield return EventType.KartRace;
        if (TrophyHuntDataMgr.Instance.ActivityState is ETrophyHuntState.Reward or ETrophyHuntState.Finished)
            yield return EventType.TrophyHunt;
        if (OneToOneDataMgr.Instance.IsOver)
            yield return EventType.OneToOne;
        var cave = CaveVentureDataMgr.Instance;
        // Any one of the three is enough, also a shown level that lags behind the one reached.
        if (cave.BNeedShowSettle || cave.HasCrossed || cave.CurShowLevel < cave.CurLevel)
            yield return EventType.CaveVenture;
        if (CollectDataMgr.Instance.HasReachedBox)
            yield return EventType.Collect;
    }
}
