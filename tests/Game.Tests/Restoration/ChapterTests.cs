/*
 * Plays the story chapters through the home screen: earning tokens, building stages, reading or
 * skipping dialogues and receiving the reward, on the story page or in the chapter popup. StartAt
 * stores a progress and restarts the game, so a test begins from a loaded record with the popups
 * closed; Visit then opens the story page through its home button. A tapped stage usually leads to
 * a dialogue, which Skip waits for and ends before the next tap. Model reads the same shared
 * record that the screens change.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Restoration.Tests;

/// <summary>The story chapters, played at the home screen.</summary>
public sealed class ChapterTests
{
    private const int RewardCoins = 300;

    private readonly EventPlayer player = new(12, EventType.BuildEvent);

    /// <summary>
    /// Looked up anew at each use, as is Game, because a restart in the middle of a test replaces
    /// what was there before.
    /// </summary>
    private static BuildEventDataMgr Model => BuildEventDataMgr.Instance;
    private Driver Game => player.Game;

    /// <summary>
    /// The win raises the tokens from 1 to 2, which pays for a stage. The dot lights up, and the
    /// jump flag is cleared once the flight has been shown.
    /// </summary>
    [Fact]
    public void A_won_token_flies_to_the_button_and_lights_its_dot()
    {
        StartAt(chapter: 0, built: 1, tokens: 1);
        Assert.False(Game.Find<BuildEventHomeDisplayer>()!.RedDot.IsActive);
        player.Win();
        player.CloseAllPopups();
        Assert.True(Game.Find<BuildEventHomeDisplayer>()!.RedDot.IsActive);
        Assert.False(Model.bNeedShowIconJump);
    }

    [Fact]
    public void A_dialogue_types_can_be_hurried_and_keeps_the_player_on_the_page()
    {
        StartAt(chapter: 0, built: 0, tokens: 2, dialog: 0);
        Visit();
        string first = LocalizationUtil.GetTextTableString("Chapter_1_Enter_1");
        // Waits until a few letters are out but not the whole line, so that the next click hurries
        // the typing and doesn't turn to the next line.
        Game.Until(() => Game.Find<Label>("Line")?.Text.Length > 3);
        Assert.NotEqual(first, Game.Find<Label>("Line")!.Text);
        // A swipe would normally change the page; during a dialogue it must not, as the page check
        // below shows.
        Game.Drag(new(400, 0), new(-400, 0));
        Click();
        // The label wraps its text, so line breaks are turned back into spaces before the
        // comparison.
        Assert.Equal(first, Game.Find<Label>("Line")!.Text.Replace('\n', ' '));
        Assert.Equal(PageManager.StoryPage, HomeSceneUIManager.Instance!.Pages.CurrentPage);

        for (int click = 0; click < 9; click++)
            Click();
        Assert.Equal(["SAVE_plot_start", "SAVE_plot_finish"], StoryEvents());
        Assert.NotNull(Game.Find("finger"));
        player.Restart();
        Assert.Equal(-1, Model.EventData.activeDialog);
    }

    [Fact]
    public void A_word_is_typed_on_the_line_where_it_stays()
    {
        StartAt(chapter: 0, built: 0, tokens: 2, dialog: 0);
        Visit();
        int length = LocalizationUtil.GetTextTableString("Chapter_1_Enter_1").Length;
        List<string[]> typed = [];
        Game.Until(() =>
        {
            typed.Add([.. Game.Find<Label>("Line")!.Lines.Select(line => line.Text)]);
            // Each wrapped line has swallowed one space, so adding 1 per line restores the count:
            // the finished text sums to length + 1, which ends the wait, and a shorter one stays
            // at or below length.
            return typed[^1].Sum(line => line.Length + 1) > length;
        });
        Assert.True(typed[^1].Length > 1);
        // At every moment a line must be the beginning of the same line in the final layout; a
        // word that started on one line and jumped to the next would break this.
        Assert.All(typed, lines => Assert.All(lines.Index(), line => Assert.StartsWith(line.Item, typed[^1][line.Index])));
    }

    [Fact]
    public void A_dialogue_that_comes_due_on_another_page_waits_for_the_return()
    {
        StartAt(chapter: 0, built: 0, tokens: 2);
        Visit();
        Game.Tap("Stage0");
        var home = HomeSceneUIManager.Instance!;
        HomeSceneUIManager.EnablePageSlider();
        // While the pager scrolls, every page runs on.
        for (int turn = 0; turn < 20; turn++)
        {
            // Switches between two other pages for 10 s, long enough for the dialogue to come due
            // while its page is out of sight.
            home.Tabs.SetPage(PageManager.RankingPage + turn % 2, false);
            Game.Seconds(0.5f);
        }
        Game.Seconds(1);
        Game.Tap("Home_Story_Tab");
        Assert.Equal(PageManager.StoryPage, home.Pages.CurrentPage);
        Skip();
    }

    /// <summary>
    /// The request is made while the pager is still moving to the story page, and two seconds later
    /// no build view may have opened.
    /// </summary>
    [Fact]
    public void The_build_view_does_not_open_over_the_story_page()
    {
        StartAt(chapter: 0, built: 0);
        Game.Seconds(0.5f);
        Game.Tap("Home_Story_Tab");
        HomeSceneUIManager.EnterBuildView();
        Game.Seconds(2);
        Assert.Null(Game.Find<BuildUIManager>());
    }

    [Fact]
    public void The_dot_goes_out_when_the_dialogue_is_told_and_nothing_can_be_paid()
    {
        StartAt(chapter: 0, built: 0, tokens: 2);
        var dot = Game.Find<BuildEventHomeDisplayer>()!.RedDot;
        Visit();
        Game.Tap("Stage0");
        Skip();
        // Stage0 costs 2, so nothing is left to pay with and the dialogue has been told: neither
        // reason for the dot remains.
        Assert.Equal((0, false), (Model.EventData.tokenCount, dot.IsActive));
    }

    [Fact]
    public void Ambient_sounds_change_with_their_stage_and_end_with_the_visit()
    {
        StartAt(chapter: 0, built: 0, tokens: 2);
        // Both sounds belong to stage 0 by default. The inverted one plays until that stage is
        // built, the other from then on.
        Model.AreaInfo.areaAudioInfos = [new() { audioName = "c_progress_plus", invert = true }, new() { audioName = "g_continue_loop" }];
        Visit();
        Assert.Equal(["c_progress_plus"], Game.Speaker.Loops);
        Game.Tap("Stage0");
        Skip();
        Assert.Equal(["g_continue_loop"], Game.Speaker.Loops);
        Game.Tap("Home_Home_Tab");
        Game.Seconds(1);
        Assert.Empty(Game.Speaker.Loops);
    }

    [Fact]
    public void A_locked_button_buys_nothing_until_it_is_unlocked()
    {
        StartAt(chapter: 0, built: 0, tokens: 2);
        Visit();
        var button = Game.Find<BuildButton2>("Stage0")!;
        button.LockMe();
        Game.Tap(button);
        Game.Seconds(0.3f);
        Assert.False(Model.IsBuilt(0));
        button.UnlockMe();
        Game.Tap(button);
        Assert.True(Model.IsBuilt(0));
    }

    [Fact]
    public void Too_few_tokens_open_the_hint_and_buy_nothing()
    {
        StartAt(chapter: 0, built: 0, tokens: 1);
        Visit();
        Game.Tap("Stage0");
        // Stage0 costs 2 and there is 1 token, so the tap must leave both the count and the stage
        // as they were.
        player.WaitFor(ChapterPages.TokenHint);
        Assert.Equal((1, false), (Model.EventData.tokenCount, Model.IsBuilt(0)));
    }

    /// <summary>
    /// The 275 tokens are the sum of the three chapters' prices, 22, 63 and 190. A stage charged
    /// twice would leave too few for the end, and one not charged would leave some over.
    /// </summary>
    [Fact]
    public void All_chapters_are_built_with_exactly_their_price_and_pay_once_each()
    {
        StartAt(chapter: 0, built: 0, tokens: 275, dialog: 0);
        int coins = UserDataManager.Coin;
        Visit();
        foreach (var chapter in Configs.Get<ChapterConfig>().LoadChapters())
        {
            Skip();
            for (int stage = 0; stage < chapter.areaStageInfos.Length; stage++)
            {
                Game.Tap($"Stage{stage}");
                // The second tap comes at once and must neither buy again nor disturb the
                // dialogue.
                Game.Tap($"Stage{stage}");
                Skip();
            }
            player.WaitFor("CommonRewardPopup");
            Game.Press(Key.Back);
            Game.Until(() => Game.Find("Common_Done_Label") is not null && EventPlayer.CanClick);
            // After the last chapter there is no next one to start. Several nodes may be called
            // Start, so the one that is shown and can be touched is picked.
            if (!Model.HasEnded)
                Game.Tap(Game.Stage.Root.SelfAndDescendants().Single(node => node is { Name: "Start", IsShown: true, IsTouchable: true }));
        }
        Assert.Equal((coins + 3 * RewardCoins, 0, 3), (UserDataManager.Coin, Model.EventData.tokenCount, Model.CompletedChapters));
        Assert.Equal(["SAVE_plot_skip", "SAVE_reward_get", "SAVE_story_finish", "SAVE_story_unlock"], StoryEvents().TakeLast(4));
        Assert.DoesNotContain(Game.Stage.Log.Lines, line => line.Level != LogLevel.Info);
    }

    [Fact]
    public void During_a_card_season_a_chapter_gives_a_pack()
    {
        StartAt(chapter: 0, built: 5, tokens: 100);
        // Started after StartAt, whose restart would come between the season and the visit.
        CardSeason.Start();
        Visit();
        Game.Tap("Stage5");
        Skip();
        player.WaitFor("CommonRewardPopup");
        Game.Tap(Vector2.Zero);
        player.WaitFor("DrawCardPopup");
        Assert.Equal("save_1", Analytics.Log.Last("collection_cardpack_open")!["cardpack_source"]);
        player.CloseAllPopups();
        Game.Until(() => Game.Find("Common_Done_Label") is not null && EventPlayer.CanClick);
        Assert.Empty(Game.Errors);
    }

    /// <summary>
    /// Closes the game half a second after the last stage is bought, in the middle of building, or
    /// 12 s later. Two more starts follow, since a reward paid at the first must not be paid again
    /// at the second. The last stage is tried with and without a closing dialogue, as the reward
    /// must not depend on it.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 0.5f, true)]
    [InlineData(0, 5, 0.5f, false)]
    [InlineData(2, 7, 0.5f, true)]
    [InlineData(2, 7, 12, true)]
    [InlineData(2, 7, 12, false)]
    public void The_reward_is_given_once_whenever_the_game_is_closed(int chapter, int lastStage, float seconds, bool hasDialog)
    {
        StartAt(chapter, built: lastStage, tokens: 36);
        int coins = UserDataManager.Coin;
        if (!hasDialog)
            Model.AreaInfo.areaStageInfos[lastStage].finishText = [];
        Visit();
        Game.Tap($"Stage{lastStage}");
        Game.Seconds(seconds);
        for (int start = 0; start < 2; start++)
        {
            player.Restart();
            player.CloseAllPopups();
            Visit();
            // Every click after the first falls into the dialogue's closing.
            Game.Seconds(1);
            // A dialogue may or may not be waiting after the restart, so this takes it if it is
            // there; Skip would insist on one.
            for (int click = 0; click < 3 && Game.Find("Skip") is { } skip; click++)
                Game.Tap(skip);
            Game.Seconds(1);
            Assert.Equal(coins + RewardCoins, UserDataManager.Coin);
        }
        Assert.Equal(chapter == 2, Model.HasEnded);
    }

    [Fact]
    public void An_announced_chapter_is_played_in_its_popup_and_the_page_follows()
    {
        UserDataManager.SaveEventData((int)EventType.BuildEvent, "");
        UserDataManager.SaveToFile();
        player.Restart();
        player.WaitFor(nameof(BuildEventNewChapterPopup));
        Game.Tap("Chapter_Start_Button");
        Skip();
        Game.Tap("Stage0");
        Skip();
        Assert.Equal([ChapterPages.Chapter], player.CloseAllPopups());
        Visit();
        // The stage was built in the popup, and the page must already count it: 1 of 6.
        Assert.NotNull(Game.Find("1/6"));

        player.Restart(daysLater: 1);
        Assert.DoesNotContain(nameof(BuildEventNewChapterPopup), player.CloseAllPopups());
    }

    [Fact]
    public void A_chapter_finished_in_the_popup_leads_to_the_list_popup()
    {
        // All six stages are built but the chapter isn't closed yet, so opening the popup leads
        // straight to the reward.
        StartAt(chapter: 0, built: 6);
        PopupManager.Show(ChapterPages.Chapter);
        player.WaitFor("CommonRewardPopup");
        // The condition clicks as a side effect: ClickAgain returns false, so the wait goes on
        // clicking until the reward popup is no longer on top.
        Game.Until(() => EventPlayer.Top != "CommonRewardPopup" || ClickAgain());
        player.WaitFor(ChapterPages.List);
        Assert.Equal(1, Model.EventData.sceneID);

        bool ClickAgain()
        {
            Click();
            return false;
        }
    }

    [Fact]
    public void Ambient_sounds_follow_the_stages_and_end_when_the_page_is_left()
    {
        StartAt(chapter: 0, built: 0, tokens: 20);
        Visit();
        Assert.Equal(["e_housefix_draught"], Game.Speaker.Loops);
        // Stage 2 is left out, so stage 3 can't depend on it. These three builds are enough to
        // replace the draught with the stove.
        foreach (int stage in new[] { 0, 1, 3 })
        {
            Game.Tap($"Stage{stage}");
            Skip();
        }
        Assert.Equal(["e_housefix_stove"], Game.Speaker.Loops);
        Game.Tap("Home_Areas_Tab");
        Game.Seconds(1);
        Assert.Empty(Game.Speaker.Loops);
    }

    [Fact]
    public void The_popup_survives_the_token_hint_and_being_closed_from_above()
    {
        StartAt(chapter: 0, built: 0);
        PopupManager.Show(ChapterPages.Chapter);
        player.WaitFor(ChapterPages.Chapter);
        Game.Tap("Stage0");
        player.WaitFor(ChapterPages.TokenHint);
        Game.Press(Key.Back);
        player.WaitFor(ChapterPages.Chapter);
        // Raised directly in the record while the popup is open, so the next tap on Stage0 can pay
        // without a restart.
        Model.EventData.tokenCount = 4;
        Game.Tap("Stage0");
        Skip();
        Assert.Empty(Game.Speaker.Loops);

        Flow.Run(PopupManager.BackToHome());
        Game.Seconds(1);
        Assert.Equal("BGM_common", Game.Speaker.Track);
        Visit();
        Assert.Null(Game.Find("Stage0"));
    }

    [Fact]
    public void A_hint_piece_comes_with_the_offer_and_an_effect_with_the_build()
    {
        StartAt(chapter: 0, built: 0, tokens: 4);
        var chapter = Model.AreaInfo;
        chapter.areaSkeletonInfos =
        [
            .. chapter.areaSkeletonInfos,
            Piece("hint", Area2InfoListSO.SkeletonAssetType.Hint),
            Piece("effect", Area2InfoListSO.SkeletonAssetType.Effect),
        ];
        // Both extra pieces are tied to stage 1. The hint must appear once stage 0 is built and
        // stage 1 comes on offer; the effect replaces it during the build and is gone afterwards.
        chapter.areaStageInfos[1].stageSkeleton = ["hint", "effect", "s2"];
        Visit();
        Assert.Empty(Extras());
        Game.Tap("Stage0");
        Skip();
        Assert.Equal(["hint"], Extras());
        Game.Tap("Stage1");
        Game.Until(() => Extras() is ["effect"]);
        Skip();
        Assert.Empty(Extras());

        string[] Extras() => [.. Game.Stage.Root.SelfAndDescendants().Select(node => node.Name).Where(name => name is "hint" or "effect")];

        static Area2InfoListSO.AreaSkeletonInfo Piece(string name, Area2InfoListSO.SkeletonAssetType type) =>
            new()
            {
                name = name,
                type = type,
                skeletonDataAssetName = "chapter_1_s2",
                animationAssetName = "ani_appear",
            };
    }

    [Fact]
    public void Without_its_art_a_chapter_can_still_be_finished()
    {
        StartAt(chapter: 0, built: 5, tokens: 6);
        AssetBundles.Instance.Loaded.Single(bundle => bundle.name == "story_1").Unload();
        // Unloading the bundle alone leaves the art already on the page, so the page is rebuilt
        // without it. Building, dialogue and reward must still run to the next chapter.
        BuildEventPageManager.Instance!.Reload();
        Visit();
        Game.Tap("Stage5");
        Skip();
        player.WaitFor("CommonRewardPopup");
        Assert.Equal(1, Model.EventData.sceneID);
    }

    private static string[] StoryEvents() => [.. Analytics.Log.Events.Select(entry => entry.Name).Where(name => name.StartsWith("SAVE_"))];

    /// <summary>
    /// The progress must be on disk before the restart, which reads it back. Popups that greet the
    /// player are closed, as they would cover the home screen; a dialog of -1 means that none is
    /// pending.
    /// </summary>
    private void StartAt(int chapter, int built, int tokens = 0, int dialog = -1)
    {
        StoryPlayer.SetProgress(chapter, built, tokens, dialog);
        UserDataManager.SaveToFile();
        player.Restart();
        player.CloseAllPopups();
    }

    private void Visit()
    {
        Game.Seconds(0.5f);
        Game.Tap(Game.Find<BuildEventHomeDisplayer>()!);
        Game.Seconds(1);
    }

    private void Click()
    {
        Game.Tap(new Vector2(0, -660));
        Game.Seconds(0.15f);
    }

    /// <summary>
    /// Requires a dialogue to come. It also waits until clicks are accepted, because a tap on a
    /// button that is visible but still locked would be lost.
    /// </summary>
    private void Skip()
    {
        Game.Until(() => Game.Find("Skip") is not null && EventPlayer.CanClick, what: "a dialogue");
        Game.Tap("Skip");
        Game.Seconds(0.2f);
    }
}
