/*
 * Checks everything that depends on time: returning lives, unlimited periods, cooldowns, day
 * changes and the help after a long absence. Start runs a game over the shared folder with a given
 * DeviceClock, and Restart saves first and then starts anew with the same clock, so only the file
 * and the clock carry over. Time passes only through the clock's Skip and Set, and the running
 * game notices it in UpdateTick. Wait joins the two in small steps, while a bare Skip stands for a
 * closed game or a clock that was changed.
 */
using Gemvault.Kit;
using static Gemvault.Player.UserDataManager;

namespace Gemvault.Player.Tests;

/// <summary>Lives, timers and days, with a manually advanced device clock.</summary>
public class TimeTests
{
    /// <summary>
    /// Seconds in which one life comes back.
    /// </summary>
    private const int Interval = 1800;

    private readonly MemoryFolder folder = new();

    private UserDataManager Start(DeviceClock clock)
    {
        _ = new Driver(data: folder, clock: clock);
        Instance.InitCheck(false);
        return Instance;
    }

    /// <summary>
    /// Saving comes first because the new game knows only what is in the folder.
    /// </summary>
    private UserDataManager Restart(DeviceClock clock)
    {
        SaveToFile();
        return Start(clock);
    }

    /// <summary>
    /// Ticks after every step of the given seconds. A time that is no multiple of the step is
    /// overrun: 25 seconds in steps of 10 would pass 30.
    /// </summary>
    private static void Wait(DeviceClock clock, TimeSpan time, int step = 1)
    {
        for (var left = time; left > TimeSpan.Zero; left -= TimeSpan.FromSeconds(step))
        {
            clock.Skip(TimeSpan.FromSeconds(step));
            UpdateTick();
        }
    }

    private static void Lose()
    {
        UseStartItems(false, false, false, true, -1);
        LevelFailed();
    }

    [Fact]
    public void A_life_comes_back_each_half_hour_whether_the_game_runs_or_not()
    {
        var clock = new DeviceClock();
        Start(clock);
        int full = 0;
        onLifeFull += () => full++;
        for (int i = 0; i < 3; i++)
            Lose();
        Assert.Equal(2, Life);
        Wait(clock, TimeSpan.FromSeconds(Interval));
        // A life is due only once the interval is over: at 1800 seconds there are still 2, one
        // second later 3.
        Assert.Equal(2, Life);
        Wait(clock, TimeSpan.FromSeconds(1));
        Assert.Equal((3, 0), (Life, full));

        // Closing and opening the game again and again gives no more than time does.
        for (int i = 0; i < 20; i++)
        {
            // 20 times 180 seconds are 3600, two intervals, which takes 3 lives to 5. A restart
            // that began the interval anew would never give one.
            clock.Skip(TimeSpan.FromSeconds(Interval / 10));
            Restart(clock);
        }
        Assert.Equal(5, Life);
        Lose();
        clock.Skip(TimeSpan.FromDays(3));
        // Subscribed again because handlers do not outlast a restart; the single call counted
        // below shows that the earlier one is gone.
        onLifeFull += () => full++;
        UpdateTick();
        Assert.Equal((5, 1), (Life, full));
    }

    [Fact]
    public void A_month_of_losing_waiting_and_refilling()
    {
        var clock = new DeviceClock(new(2031, 3, 1, 0, 0, 0, TimeSpan.Zero));
        Start(clock);
        int lost = 0;
        int days = 0;
        // One minute short of 31 days, so that the free life of 1 April is not counted as a 32nd.
        for (int minute = 0; minute < 31 * 24 * 60 - 1; minute++)
        {
            Wait(clock, TimeSpan.FromMinutes(1), 10);
            if (CheckHasFreeLiveCanGetToday())
            {
                days++;
                GetFreeLiveCurDay();
                Assert.True(InfiniteLife);
            }
            if (!InfiniteLife && HaveLife)
            {
                Lose();
                lost++;
            }
        }
        // 48 half hours a day, one of them without limits; and the five lives of the beginning.
        Assert.Equal(31, days);
        Assert.InRange(lost, 31 * 47, 31 * 48 + 5);
    }

    [Fact]
    public void One_start_with_a_clock_that_is_ahead_ends_no_unlimited_minutes()
    {
        var clock = new DeviceClock();
        Start(clock);
        AddLifeTime(180, true);
        clock.Skip(TimeSpan.FromDays(365));
        Restart(clock);
        UpdateTick();
        Assert.False(InfiniteLife);
        // The clock is now 0.1 days, or 144 minutes, after the start, so 36 of the 180 minutes are
        // left. The start in the far future must not have erased them.
        clock.Skip(TimeSpan.FromDays(-364.9));
        Restart(clock);
        Assert.True(InfiniteLife);
    }

    [Fact]
    public void Minutes_that_follow_a_corrected_clock_add_to_what_is_left()
    {
        var clock = new DeviceClock();
        Start(clock);
        AddLifeTime(180, true);
        clock.Skip(TimeSpan.FromDays(1));
        Restart(clock);
        clock.Skip(TimeSpan.FromDays(-1));
        AddLifeTime(30, true);
        // The clock is back at its first value, so the 180 minutes are whole again and 30 more
        // make 210.
        Assert.Equal(clock.UtcNow.AddMinutes(210).ToUnixTimeSeconds(), InfiniteLifeExpireTime);
    }

    [Fact]
    public void A_clock_that_was_set_back_stops_nothing()
    {
        var clock = new DeviceClock();
        Start(clock);
        clock.Skip(TimeSpan.FromDays(3650));
        Lose();
        AddLifeTime(60, true);
        clock.Skip(TimeSpan.FromDays(-3650));
        UpdateTick();
        // The life was lost ten years ahead. Once the clock is back, its return must be at most
        // one interval away and not ten years.
        Assert.InRange(LifeRegenTime - clock.UtcNow.ToUnixTimeSeconds(), 0, Interval);
        clock.Skip(TimeSpan.FromDays(3650));
        ClearLifeTime_Test();
        UpdateTick();
        UseLife_Test();
        AddLifeByAd();
        UseLife_Test();
        GetFreeLiveCurDay();
        clock.Skip(TimeSpan.FromDays(-3650));
        Restart(clock);
        Assert.False(InfiniteLife);
        long now = clock.UtcNow.ToUnixTimeSeconds();
        // No timer may lie more than 21600 seconds, six hours, ahead after the clock went back.
        // The seven hours that follow therefore refill both lives and ads.
        Assert.All([LifeRegenTime, LifeAdCoolDownTime, LifeAdCountRegenTime], due => Assert.InRange(due - now, 0, 21600));
        Wait(clock, TimeSpan.FromHours(7), 60);
        Assert.Equal((5, 5), (Life, LifeAdCount));
        clock.Skip(TimeSpan.FromDays(1));
        Assert.True(CheckHasFreeLiveCanGetToday());
    }

    [Theory]
    [InlineData("2031-03-08 23:50", "2031-03-09 00:10", true)]
    // The night in which the clocks go forward, and that in which an hour comes twice.
    [InlineData("2031-03-09 01:50", "2031-03-09 03:10", false)]
    [InlineData("2031-11-02 00:30", "2031-11-02 23:50", false)]
    [InlineData("2031-11-02 23:50", "2031-11-03 00:10", true)]
    // A day begins at the player's midnight, not at that of another place.
    [InlineData("2031-06-01 17:00", "2031-06-01 23:00", false)]
    [InlineData("2031-06-01 17:00", "2031-06-02 07:00", true)]
    // The same day of the next month is another day.
    [InlineData("2031-06-01 12:00", "2031-07-01 12:00", true)]
    public void A_day_begins_at_local_midnight(string before, string after, bool isNewDay)
    {
        // Days are compared by local date, not by elapsed time. On 2 November 00:30 to 23:50 lasts
        // 24 hours and 20 minutes and is still one day, and 17:00 to 23:00 in June passes midnight
        // in UTC without starting a new one.
        var zone = TimeZones.Find("America/New_York");
        var clock = new DeviceClock(At(before), zone);
        var player = Start(clock);
        GetFreeLiveCurDay();
        player.userData.winTimesThisDay = 3;
        clock.Set(At(after));
        Restart(clock);
        Assert.Equal(isNewDay, FirstGameToday);
        Assert.Equal(isNewDay, CheckHasFreeLiveCanGetToday());
        Assert.Equal(isNewDay ? 0 : 3, WinTimesThisDay);
        Assert.Equal(isNewDay ? 2 : 1, SaveLog.days_active);
        Assert.Equal(isNewDay, Analytics.Log.Last("app_open") is not null);

        // Looks up the offset for each time separately, since it differs before and after a clock
        // change: -5 and then -4 hours on 9 March.
        DateTimeOffset At(string local)
        {
            var time = DateTime.Parse(local);
            return new DateTimeOffset(time, zone.GetUtcOffset(time));
        }
    }

    [Fact]
    public void Days_since_the_first_start_go_on_over_the_end_of_a_month()
    {
        var clock = new DeviceClock(new(2031, 2, 27, 22, 0, 0, TimeSpan.Zero));
        Start(clock);
        List<int> days = [LevelLog.days_from_first_open];
        for (int i = 0; i < 4; i++)
        {
            // Four skips make 88 hours, less than four full days, yet each lands on a new date: 28
            // February, then 1, 2 and 3 March. The count starts at 1, so it ends at 5.
            clock.Skip(TimeSpan.FromHours(22));
            Restart(clock);
            days.Add(LevelLog.days_from_first_open);
        }
        Assert.Equal([1, 2, 3, 4, 5], days);
        Assert.Equal(5, SaveLog.days_active);
    }

    [Theory]
    [InlineData(10, 0)]
    [InlineData(100, 100)]
    [InlineData(200, 200)]
    public void Who_was_long_away_is_helped(int hours, int weight)
    {
        var clock = new DeviceClock();
        Start(clock);
        clock.Skip(TimeSpan.FromHours(hours));
        Restart(clock);
        // No level is played here, so the weight comes from the absence alone.
        Assert.Equal(weight, RecentlyWeight);
    }

    [Fact]
    public void Refills_have_their_cooldowns()
    {
        var clock = new DeviceClock();
        Start(clock);
        for (int i = 0; i < 3; i++)
        {
            Assert.True(LifeFreeCoolDownTime < clock.UtcNow.ToUnixTimeSeconds());
            UseLife_Test();
            AddLifeByFree();
        }
        // The first two free refills leave no wait; the third sets one of 14400 seconds, four
        // hours.
        Assert.Equal(14400, LifeFreeCoolDownTime - clock.UtcNow.ToUnixTimeSeconds());
        AddLifeByAd();
        // Lives are full at this point, so the ad refill does nothing and its count stays at 5.
        Assert.Equal(5, LifeAdCount);
        UseLife_Test();
        AddLifeByAd();
        UseLife_Test();
        BuyLife(900);
        Assert.Equal((4, 5, 1100), (LifeAdCount, Life, Coin));
        Wait(clock, TimeSpan.FromHours(6), 60);
        // As with lives, the ad comes back only after the full six hours have passed, not at that
        // very second.
        Assert.Equal(4, LifeAdCount);
        Wait(clock, TimeSpan.FromMinutes(1));
        Assert.Equal(5, LifeAdCount);
    }

    [Fact]
    public void Nothing_is_written_while_nothing_changes()
    {
        var clock = new DeviceClock();
        var driver = new Driver(data: folder, clock: clock);
        Instance.InitCheck(false);
        // Writes what the first start created, so that the count taken next covers only the idle
        // ticks.
        driver.Step();
        int writes = folder.Writes;
        for (int i = 0; i < 100; i++)
        {
            UpdateTick();
            driver.Step();
        }
        Assert.Equal(writes, folder.Writes);
    }
}
