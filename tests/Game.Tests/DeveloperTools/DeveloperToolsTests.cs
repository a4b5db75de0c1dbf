/*
 * Drives the debug tools as a tester would, by tapping, holding, typing and dragging on a
 * simulated stage, and checks what they do to the game. A sample opens the screen with the tools,
 * the helpers at the end send the input and let time pass, and the test reads the result from
 * shared managers, the texts on screen or the recorded calls. The half second that the helpers
 * wait is part of several expected times.
 */
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Powerups;
using Gemvault.Restoration;
using Samples = Gemvault.Testing.Samples;

namespace Gemvault.DeveloperTools.Tests;

public sealed class DeveloperToolsTests : IDisposable
{
    private readonly Driver driver = new();

    private static GameBoardManager Board => GameBoardManager.instance;
    /// <summary>
    /// Looked up at each use, so a test sees the data as it is after a chapter switch or a reset.
    /// </summary>
    private static BuildScene2SaveData Story => BuildEventDataMgr.Instance.EventData;
    private IEnumerable<string> Log => driver.Stage.Log.Lines.Select(line => line.Text);

    /// <summary>
    /// xUnit builds a new instance for each test and disposes it afterwards, so an error logged in
    /// any test here makes that test fail.
    /// </summary>
    public void Dispose() => Assert.Empty(driver.Errors);

    [Fact]
    public void Without_the_flag_no_tool_is_built()
    {
        Samples.Album.Page(driver);
        driver.Await(PopupManager.ShowPopPageAsync("StartPopup"));
        // Tools are recognised by their namespace, so a new one placed there is covered without a
        // change here.
        Assert.DoesNotContain(driver.Stage.Root.SelfAndDescendants(), IsTool);
        LevelPlayer.Enter(driver, 3).Wait();
        Assert.DoesNotContain(driver.Stage.Root.SelfAndDescendants(), IsTool);

        static bool IsTool(Node node) => node.GetType().Namespace == typeof(DeveloperToolsPages).Namespace;
    }

    [Theory]
    [InlineData(0.02, 30, "50 FPS", "20 ms")]
    [InlineData(0.02, 15, "25 FPS", "20 ms")]
    [InlineData(1 / 299.0, 45, "299 FPS", "3.3 ms")]
    [InlineData(1 / 300.0, 45, "> 300 FPS", "3.3 ms")]
    public void The_overlay_averages_thirty_frames(double seconds, int frames, string rate, string time)
    {
        var overlay = new DebugCanvasOverlay();
        driver.Stage.Root.Children.Add(overlay);
        for (int i = 0; i < frames; i++)
            overlay.OnFrame(seconds);
        // The rate is spread over thirty frames from the start: 15 frames at 50 FPS read as 15 ×
        // 50 / 30 = 25, while the time already shows 20 ms. Above 299 the exact rate gives way to
        // the "> 300" text.
        Assert.Equal([rate, time], driver.Texts);
    }

    [Fact]
    public void The_level_timer_is_hidden_and_counts_minutes_and_seconds_when_ticked()
    {
        Samples.DebugMode.Level(driver);
        var timer = driver.Stage.Root.SelfAndDescendants().OfType<Label>().Single(label => label.GetType().Name == "TestTimer");
        Assert.False(timer.IsActive);
        // The clock jumps two minutes and the timer is ticked by hand, although it is hidden. The
        // seconds stay open in the pattern because some time may have passed since the level
        // began.
        driver.Clock.Set(driver.Clock.UtcNow.AddMinutes(2));
        ((IUpdatePerSecond)timer).Tick();
        Assert.Matches(@"^02:\d\d$", timer.Text);
    }

    [Theory]
    [InlineData("Win", "Lose", true)]
    [InlineData("Lose", "Win", false)]
    public void A_forced_ending_runs_once_and_leaves_its_popup_usable(string first, string second, bool isWon)
    {
        string popup = isWon ? PopupManager.SuccessPopup : "RevivePopup";
        Samples.DebugMode.Level(driver);
        // The second and third presses come while the first ending is under way and must change
        // nothing.
        Press(first, second, first);
        driver.Until(() => EventPlayer.Top == popup && ButtonBase.CanClick(), 90);
        // The extra wait gives a second ending time to show itself, by another popup on top or by
        // blocked buttons.
        driver.Seconds(3);
        Assert.Equal((popup, true), (EventPlayer.Top, ButtonBase.CanClick()));
    }

    [Fact]
    public void A_dropped_piece_replaces_only_a_basic_piece()
    {
        Samples.DebugMode.Level(driver);
        var slot = Board.slotGrid.First(slot => slot.nextPiece is Pieces.BasicPiece);
        // ToArray takes a snapshot. Without it the query would run again at the comparison and
        // compare the board with itself.
        var before = Board.slotGrid.Select(slot => slot.nextPiece).ToArray();

        Drop(Constants.PieceBombId, new(0, 900));
        Assert.Equal(before, Board.slotGrid.Select(slot => slot.nextPiece));
        Drop(Constants.PieceBombId, slot.WorldPosition);
        // The slot now holds a bomb, which is no basic piece, so the red one is turned away.
        Drop(Constants.PieceRedId, slot.WorldPosition);

        Assert.IsType<Bomb>(slot.nextPiece);
    }

    [Fact]
    public void Every_test_piece_can_be_dropped_and_the_level_goes_on()
    {
        Samples.DebugMode.Level(driver);
        var player = new LevelPlayer(driver);
        Press("Super rainbow");
        Assert.True(Rainbow.SuperRainbowActive);
        foreach (int id in (int[])[1, 2, 3, 4, 5, 1001, 1002, 1003, 1004, 1005])
        {
            Assert.True(player.Wait());
            // A piece with another id is chosen so that the drop has something to change. Wait
            // comes first because the slot has to be picked on a board that is ready for a move.
            var slot = Board.slotGrid.First(slot => slot.nextPiece is Pieces.BasicPiece piece && piece.id != id);
            var old = slot.nextPiece;
            Drop(id, slot.WorldPosition);
            Assert.NotSame(old, slot.nextPiece);
        }
        Press("Super rainbow");
        Assert.False(Rainbow.SuperRainbowActive);
        player.Move();
    }

    [Fact]
    public void The_life_buttons_and_the_two_switches_of_a_level_work()
    {
        Samples.DebugMode.Level(driver);
        int lives = UserDataManager.Life;
        Press("-1 life", "-1 life", "+1 life");
        Assert.Equal(lives - 1, UserDataManager.Life);
        Press("+1 min");
        // One minute is granted, and the half second that Press waits has already run off it,
        // hence 58 to 60.
        Assert.InRange(UserDataManager.Instance.userData.life.endTime - driver.Stage.Clock.Now, 58, 60);
        Press("End time");
        Assert.False(UserDataManager.Instance.userData.life.isInRange);

        Assert.Contains(Board.slotGrid, slot => slot.ShowsScore);
        // Scores are shown at first, so one press hides them. "Tools" then hides the buttons,
        // which is why "Win" can no longer be found.
        Press("Scores", "Tools");
        Assert.DoesNotContain(Board.slotGrid, slot => slot.ShowsScore);
        Assert.Null(driver.Find("Win"));
    }

    [Theory]
    [InlineData("40", 40)]
    [InlineData("3", 3)]
    [InlineData("x", 12)]
    [InlineData("0", 12)]
    [InlineData("99999", 12)]
    public void The_level_field_changes_the_title_and_the_level_that_starts(string text, int level)
    {
        // The sample starts at level 12, so text that is no number, zero or a level too high
        // leaves 12 in place.
        Samples.DebugMode.Start(driver);
        Type("Level field", text);
        Assert.Contains(PopupManager.CurrentPage!.SelfAndDescendants(), node => node is Label label && label.Text == $"Level {level}");
        Press("Common_Play_Button");
        driver.Until(() => driver.Stage.Find<GameManager>() is not null);
        Assert.Equal(level, UserDataManager.CurrentLevelID);
    }

    [Theory]
    [InlineData("Rocket", 0)]
    [InlineData("Bomb", 1)]
    [InlineData("Rainbow", 2)]
    public void A_booster_gets_three_minutes_with_each_press(string name, int item)
    {
        Samples.DebugMode.Start(driver);
        Press($"{name} +3 min", $"{name} +3 min");
        Assert.Equal([item], Enumerable.Range(0, 3).Where(UserDataManager.InfiniteStartItem));
        // Two presses add up to 360 seconds, less the time that passes while pressing.
        Assert.InRange(UserDataManager.InfiniteStartItemTime(item) - driver.Stage.Clock.Now, 358, 360);
    }

    [Fact]
    public void The_build_tools_build_for_free_and_move_between_areas()
    {
        Samples.DebugMode.Build(driver);
        Press("Previous", "Build all", "Build all");
        // Stages get built while the stars stay at 100, so "Build all" charges nothing.
        Assert.Equal((1, 10, 100), (UserDataManager.CurrentSceneID, UserDataManager.totBuildStage, UserDataManager.Stars));
        Assert.Contains("10/15", driver.Texts);
        Press("Build all", "Build all", "Reset", "Save");
        Assert.Equal(0, UserDataManager.totBuildStage);
        Assert.True(driver.Stage.Platform.Data.Exists($"{BuildManager.areaInfo2.areaInfos[0].configName}.json"));

        Press("Next");
        Assert.Equal(2, UserDataManager.CurrentSceneID);
        Press("Last", "Next", "Previous");
        Assert.Equal(UserDataManager.SceneCount - 1, UserDataManager.CurrentSceneID);
        // This is the paid way to build, in contrast to "Build all": some of the 100 stars must
        // go, but not all.
        Press("Build0");
        Assert.InRange(UserDataManager.Stars, 1, 99);
    }

    [Theory]
    [InlineData("Previous chapter", 0)]
    [InlineData("Next chapter", 2)]
    public void The_chapter_screen_switches_chapters(string button, int chapter)
    {
        Samples.DebugMode.Chapter(driver);
        Press(button);
        // Either way the new chapter begins with 20000 tokens and no stage built.
        Assert.Equal((chapter, 20000), (Story.sceneID, Story.tokenCount));
        Assert.DoesNotContain(true, Story.stageState);
    }

    [Fact]
    public void The_chapter_list_goes_back_to_the_chapter_before()
    {
        Samples.DebugMode.ChapterList(driver);
        Press("Previous chapter");
        Assert.Equal(0, Story.sceneID);
        Assert.NotNull(driver.Find<BuildScene2>());
    }

    [Fact]
    public void The_story_is_reset_from_home()
    {
        Samples.DebugMode.Home(driver);
        // Progress is made first so that the reset has something to undo.
        StoryPlayer.SetProgress(chapter: 2, built: 3);
        Press("Reset story");
        Assert.Equal((0, 20000), (Story.sceneID, Story.tokenCount));
    }

    [Fact]
    public void The_vibration_page_passes_its_sliders_to_every_test()
    {
        Samples.DebugMode.Home(driver);
        Press("Vibration", "Time", "Amplitude", "Gap");
        // Tapping the sliders sets these three values, which the checks below look for in the
        // vibrator. Superset lets the page show other texts as well.
        Assert.Superset(new HashSet<string> { "Time:50", "Amplitude:120", "Long Vibrate Gap:250" }, driver.Texts.ToHashSet());
        var vibrator = driver.Vibrator;

        Hold("Hold: long", () => Assert.Equal((true, 120), (vibrator.IsRunning, vibrator.LastWaveform.Amplitudes![1])));
        Assert.False(vibrator.IsRunning);
        Hold("Hold: plain", () => Assert.Equal((true, null), (vibrator.IsRunning, vibrator.LastWaveform.Amplitudes)));
        Assert.False(vibrator.IsRunning);
        // The pattern holds the gap first and the vibrating time second.
        Assert.Equal([250, 50], vibrator.LastWaveform.Pattern);
        foreach (var (name, effect) in new[] { ("Heavy", 5), ("Double", 1), ("Tick", 2), ("Click", 0) })
            Hold(name, () => Assert.Equal(effect, vibrator.LastEffect));
        // With presets off, the short test uses the time and amplitude of the sliders.
        Vibration.Instance.usePreset = false;
        Press("Short");
        Assert.Equal((50, 120), vibrator.LastOneShot);
        Press("Close");
        Assert.False(PopupManager.IsOpen);
    }

    [Fact]
    public void The_timed_vibration_ends_by_itself_and_at_once_without_a_number()
    {
        Samples.DebugMode.Vibration(driver);
        Type("Seconds", "x");
        Press("Long, for seconds:");
        Assert.False(driver.Vibrator.IsRunning);

        Type("Seconds", "1.5");
        // Each press is followed by half a second, so the first one is about 1 second old here.
        // After another 0.6 seconds its 1.5 have run out, while the second press would have lasted
        // longer: pressing again does not extend the time.
        Press("Long, for seconds:", "Long, for seconds:");
        Assert.True(driver.Vibrator.IsRunning);
        driver.Seconds(0.6f);
        Assert.False(driver.Vibrator.IsRunning);
    }

    [Fact]
    public void The_pass_is_bought_without_the_store_and_the_buyer_flag_can_be_reset()
    {
        Samples.DebugMode.PassOffer(driver);
        Press("Buy for free");
        driver.Until(() => EventPlayer.Top == BattlePassPages.Bought);
        Assert.True(BattlePassDataMgr.Instance.IsAdvanced && UserDataManager.IsPurchasedAny);

        // The buyer flag is reset on the vibration page, so that page has to be opened first.
        driver.Await(PopupManager.ShowPopPageAsync(DeveloperToolsPages.Vibration));
        driver.Seconds(0.5f);
        Press("Counts as a buyer");
        Assert.False(UserDataManager.IsPurchasedAny);
    }

    [Fact]
    public void The_advertisement_page_reports_the_answers_of_the_kit()
    {
        var kit = driver.AttachKit();
        Samples.DebugMode.Home(driver);
        Press("Ads");
        Expect("Initialise", "广告初始化成功", "Initialised");
        Expect("Load banner", "Banner加载失败  errorCode: 3", "No banner, error code 3");
        Expect("Load interstitial", "FullAd加载失败", "No interstitial");
        // The text is the same as after the failed load, so it is the log line that shows this
        // press was answered.
        Expect("Show interstitial", "关闭广告", "No interstitial");
        Expect("Load video", "RV加载成功", "Video loaded");
        Press("Toggle banner");
        Assert.Equal([true], kit.Calls.Last(call => call.Name == "AdSdk.showBannerAd").Args);
        Press("Show video");
        // The video stays open until the test reports it as watched, and only then can the answer
        // appear.
        kit.WatchVideo();
        driver.WaitFor("Video viewed");

        void Expect(string button, string logLine, string text)
        {
            Press(button);
            Assert.Contains(logLine, Log);
            Assert.Contains(text, driver.Texts);
        }
    }

    [Theory]
    [InlineData("Pack 1")]
    [InlineData("Pack 2")]
    [InlineData("Pack 3")]
    [InlineData("Pack 4")]
    [InlineData("Pack 5")]
    public void The_album_tools_open_a_pack(string button)
    {
        Samples.DebugMode.Cards(driver);
        // Noted before the press, because opening the pack raises the count.
        int before = CardCollectDataMgr.Instance.eventData.drawCount;
        Press(button);
        Assert.Equal(CardCollectPages.Pack, EventPlayer.Top);
        Assert.True(CardCollectDataMgr.Instance.eventData.drawCount > before);
    }

    [Fact]
    public void The_album_tools_fill_every_deck()
    {
        Samples.DebugMode.Cards(driver);
        Press("All cards");
        Assert.All(Enumerable.Range(0, CardInfo.DeckCount), deck => Assert.Equal(9, CardCollectDataMgr.CollectCount(deck)));
    }

    /// <summary>
    /// Taps the buttons in order with half a second after each, so that a page or popup opened by
    /// one is there for the next.
    /// </summary>
    private void Press(params string[] buttons)
    {
        foreach (string button in buttons)
        {
            driver.Tap(button);
            driver.Seconds(0.5f);
        }
    }

    private void Hold(string button, Action whileDown)
    {
        // Found before the press, so the finger lifts where it went down. Two frames pass before
        // the check so that the press has been handled.
        var position = driver.Find(button)!.WorldPosition;
        driver.Stage.Input.Send(new InputEvent(InputKind.Down, position));
        driver.Step(2);
        whileDown();
        driver.Stage.Input.Send(new InputEvent(InputKind.Up, position));
        driver.Seconds(0.5f);
    }

    private void Type(string field, string text)
    {
        // The tap puts the field in focus. The characters then arrive one by one, and Enter hands
        // in the text.
        Press(field);
        foreach (char character in text)
            driver.Stage.Input.Send(new InputEvent(InputKind.Text, Character: character));
        driver.Press(Key.Enter);
        driver.Seconds(0.5f);
    }

    private void Drop(int pieceId, Vector2 position)
    {
        // Drags from the tool button that bears the piece's id to a point in the world, which need
        // not lie on the board.
        driver.Drag(driver.Find($"Test piece {pieceId}")!.WorldPosition, position);
        driver.Seconds(0.5f);
    }
}
