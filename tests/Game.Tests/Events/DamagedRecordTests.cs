/*
 * Damages saved event records and checks that the game still loads them and stays playable.
 * PlayFrom builds a save with every event under way, and the large test damages copies of it by
 * seed and plays a level on each. The smaller tests write one impossible or missing record and
 * call InitEventDataMgr or record a win, then look at what the event managers made of it.
 */
using Gemvault.LevelDrawing;
using Gemvault.Player;
using Gemvault.Testing.Days;
using Gemvault.Testing.Samples;

namespace Gemvault.Events.Tests;

/// <summary>A few of the damaged saves of tools/presses.cs.</summary>
public sealed class DamagedRecordTests
{
    [Theory, Trait("Speed", "Slow")]
    [InlineData(AllEvents.Level, 1)]
    [InlineData(AllEvents.Level, 13)]
    [InlineData(LevelPlan.LastLevel + 1, 25)]
    public void A_save_with_damaged_records_lets_a_level_be_played(int level, int firstSeed)
    {
        var (save, time) = PlayFrom(level);
        // The rows cover the seeds 1 to 12, 13 to 24 and 25 to 36. The seed steers the damage, the
        // start and the play, so a failure can be repeated from the number in its message.
        foreach (ulong seed in Enumerable.Range(firstSeed, 12).Select(seed => (ulong)seed))
        {
            // Damage goes to a copy, otherwise each seed would also carry the damage of those
            // before it.
            var disk = save.Copy();
            var damage = new RecordDamage(seed);
            damage.Apply(disk);
            var problem = Record.Exception(() => SingleTry.Play(SavedDay.Start(seed, disk, new DeviceClock(time)), seed));
            Assert.True(problem is null, $"Seed {seed}: {problem}\n{string.Join('\n', damage.Done)}");
        }
    }

    [Fact]
    public void Impossible_numbers_are_cleared_in_robots_and_lists_too()
    {
        var game = new Driver();
        EventPlayer.LoadInAllEvents(AllEvents.Level);
        var cup = TrophyHuntDataMgr.Instance;
        cup.eventData.robotInfos.ForEach(robot => robot.winCupCount = int.MaxValue);
        cup.eventData.robotInfos.ForEach(robot => robot.createTime = long.MinValue);
        cup.SaveEventData();
        // Reads the records again from the saved data, which is where the impossible numbers have
        // to be caught.
        UserDataManager.Instance.InitEventDataMgr();
        // The cups only need to be in a believable range, while the creation time must be exactly
        // 0.
        Assert.All(cup.eventData.robotInfos, robot => Assert.True(robot is { winCupCount: >= 0 and < 1000, createTime: 0 }));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(EKartRaceActivityState.InGaming)]
    [InlineData(EKartRaceActivityState.Finished)]
    public void Only_a_completed_race_stands_at_the_finish_line(EKartRaceActivityState state)
    {
        _ = new Driver();
        EventPlayer.LoadInAllEvents(AllEvents.Level);
        var race = KartRaceDataMgr.Instance;
        race.eventData.state = state;
        // A full count contradicts both states, so loading must keep the state and take one level
        // off.
        race.eventData.winLevelCount = KartRaceDataMgr.MaxLevels;
        UserDataManager.SaveEventData((int)EventType.KartRace, Json.Write(race.eventData));
        UserDataManager.Instance.InitEventDataMgr();
        Assert.Equal((state, KartRaceDataMgr.MaxLevels - 1), (race.ActivityState, race.CurWinLevel));
    }

    [Theory]
    [InlineData(300)]
    [InlineData(LevelPlan.LastLevel + 1)] // No main level is left, so the next level stays the same.
    public void Events_without_a_record_open_at_the_next_win(int level)
    {
        _ = new Driver();
        EventPlayer.LoadAtLevel(level);
        UserDataManager.HasGetChampsRemoteData = true;
        // A single recorded win has to open them all, each showing it through its own kind of
        // state.
        EventPlayer.RecordWin();
        Assert.True(KartRaceDataMgr.Instance.CanStart);
        Assert.True(TrophyHuntDataMgr.Instance.IsRunning);
        Assert.True(BattlePassDataMgr.Instance.ActiveCheck());
        Assert.Equal(EActivityState.Unlock, WeeklyLeaderDataMgr.Instance.ActivityState);
        Assert.Equal(ESuperRainbowState.UnAchieved, SuperRainbowDataMgr.Instance.activityState);
    }

    /// <summary>The save of a player who is in every event, and after the last level in the champions league.</summary>
    private static (MemoryFolder Save, DateTimeOffset Time) PlayFrom(int level)
    {
        var save = new MemoryFolder();
        var clock = new DeviceClock(AllEvents.ChristmasWeekend);
        _ = new Driver(data: save, clock: clock);
        // Loads seven levels below the one asked for, before the day played further down.
        EventPlayer.LoadInAllEvents(level - 7);
        EventPlayer.BuildAllAreas();
        UserDataManager.SaveToFile();
        var game = SavedDay.Start(1, save, clock);
        SingleTry.Play(game, 1);
        // The time is read after the play, so that later starts continue from the moment of the
        // save and not before it.
        return (save, clock.UtcNow);
    }
}
