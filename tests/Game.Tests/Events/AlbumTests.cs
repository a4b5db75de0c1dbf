/*
 * Follows the card album from its unlocking through packs, full decks, a second round and the
 * change of seasons, including wrong clocks, damaged records and a game closed at any step. An
 * EventPlayer drives the home screen, and tests compare the order of popups, the coins and the
 * saved record. NewPlayer makes a player for whom the album may still be locked; Collector goes on
 * until the season has begun and the popups are closed. Some tests change the record directly to
 * reach a state quickly, and a few run without a home screen.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using static Gemvault.Events.CardCollectPages;
using static Gemvault.Events.ECardCollectEventState;

namespace Gemvault.Events.Tests;

/// <summary>The card album through its life, at the real home screen and with the kit's seasons.</summary>
public sealed class AlbumTests
{
    private const string RewardPopup = "CommonRewardPopup";

    /// <summary>
    /// Properties, so that each use reads the current state. What a test needs from before a
    /// restart or a new season, such as coins or the season's number, must be copied first.
    /// </summary>
    private static CardCollectDataMgr Album => CardCollectDataMgr.Instance;
    private static CardCollectRecord Record => Album.eventData;
    private static int Coins => UserDataManager.Coin;

    [Fact]
    public void The_album_opens_with_a_pack_and_a_tutorial_that_leads_to_its_rules()
    {
        // The album opens at level 52, so at 51 there is no popup yet and a single win unlocks it.
        var player = NewPlayer(51);
        Assert.Empty(player.CloseAllPopups());
        player.Win();
        player.WaitFor(Start);
        player.Game.Tap("Continue_Button");
        player.WaitFor(Pack);
        Assert.NotNull(player.Game.Find("DrawCardPopup_First_Title"));
        player.CloseAllPopups();
        // The pack that comes with the album gives 4 cards, but does not count among the opened
        // packs of the season.
        Assert.Equal((4, 0, 0), (CardCollectDataMgr.CardCount, CardCollectDataMgr.OwnedStars, Record.season_pack_open.Sum()));

        player.Game.Seconds(1);
        Assert.NotNull(player.Game.Find("Guide_Cards0"));
        TurnToAlbum(player);
        Assert.NotNull(player.Game.Find("Guide_Cards1"));
        player.Game.Tap("Info");
        player.WaitFor(Rules);
        Assert.False(GuideManager.IsGuiding);
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void An_album_that_unlocks_after_the_season_in_which_the_game_was_opened_begins_with_the_next()
    {
        var player = NewPlayer(51);
        player.CloseAllPopups();
        // 60 days lead past the end of the season that ran when the game was opened, and level 52
        // is reached only afterwards.
        player.SkipDays(60);
        player.Win();
        player.CloseAllPopups();
        player.Win();
        player.WaitFor(Start);
    }

    [Fact]
    public void A_drag_does_not_carry_the_album_away_under_its_tutorial()
    {
        var player = NewPlayer(51);
        player.CloseAllPopups();
        player.Win();
        player.WaitFor(Start);
        player.CloseAllPopups();
        player.Game.Seconds(1);
        player.Game.Tap("Home_Cards_Tab");
        // After 0.4 seconds the page may still be turning. The drag goes the whole way across, and
        // the tutorial must keep the album in place with Info still in reach.
        player.Game.Seconds(0.4f);
        player.Game.Drag(new(-400, 0), new(400, 0));
        player.Game.Seconds(1);
        Assert.NotNull(player.Game.Find("Guide_Cards1"));
        player.Game.Tap("Info");
        player.WaitFor(Rules);
    }

    [Fact]
    public void A_closed_album_names_the_level_that_opens_it()
    {
        var player = NewPlayer(50);
        player.CloseAllPopups();
        TurnToAlbum(player);
        Assert.Contains("The album opens for you at level 52.", player.Game.Texts);
    }

    [Fact]
    public void Without_a_kit_the_album_asks_for_the_network()
    {
        // Here AttachKit is not called, so no seasons are delivered, and level 60 alone does not
        // make the event active.
        var player = new EventPlayer(60, prepare: _ => Configs.Get<EventOrder>().events = []);
        player.CloseAllPopups();
        TurnToAlbum(player);
        Assert.NotNull(player.Game.Find("CardPage_NoNet_Text"));
        Assert.False(CardCollectDataMgr.EventActive);
    }

    [Fact]
    public void Two_full_albums_pay_every_deck_and_both_frames_and_keep_the_stars()
    {
        var player = Collector();
        var set = Album.cardSetInfo;
        int coins = Coins;
        // Stars that both rounds must leave untouched; 33 is easy to tell from a count that was
        // reset.
        Record.ownedStars = 33;

        FillAlbum(player);
        Assert.Equal([DeckComplete, RewardPopup, NewFrame], ClickUntil(player, NewFrame));
        player.WaitFor(NewFrame);
        player.Game.Tap("CardCollectNewFramePopup_Wear_Button");
        player.WaitFor(Start);
        // The second round starts with a pack of its own, hence 4 cards again, while the stars
        // carry over.
        Assert.Equal((Round2, 33, 4), (Record.state, Record.ownedStars, CardCollectDataMgr.CardCount));
        Assert.Equal(set.rewardFrameID_p1, UserDataManager.UserAvatarFrameID);
        var saved = Json.Read<CardCollectRecord>(UserDataManager.LoadEventData((int)EventType.CardCollect))!;
        Assert.Equal(0, saved.season_pack_open.Sum());
        player.CloseAllPopups();

        FillAlbum(player);
        ClickUntil(player, NewFrame);
        Assert.Equal([NewFrame], player.CloseAllPopups());
        player.Restart();
        Assert.Empty(player.CloseAllPopups());
        // The coins of both rounds are compared in one sum after a restart, so a reward that is
        // missing, or paid again by the restart, shows up here.
        CommonReward[] all = [.. set.deckRewards_p1, .. set.finalRewards_p1, .. set.deckRewards_p2, .. set.finalRewards_p2];
        Assert.Equal(coins + all.Where(reward => reward.type == RewardType.coin).Sum(reward => reward.value), Coins);
        // 30 sets are two rounds of 15 decks.
        Assert.Equal((Finished, 30, 2), (Record.state, CardCollectDataMgr.SetsCompleted, CardCollectDataMgr.CollectionCompleted));
        Assert.Equal([set.rewardFrameID_p1, set.rewardFrameID_p2], Record.ownedFrameList);
    }

    [Fact]
    public void An_album_that_is_completed_after_its_seasons_end_begins_no_second_round()
    {
        var player = Collector();
        int season = Record.seasonID;
        // The season is already over when the last cards arrive. The frame of the first round is
        // still given, then the popups go straight to the end and to the next season.
        player.SkipDays(60);
        FillAlbum(player);
        ClickUntil(player, NewFrame);
        Assert.Equal([NewFrame, End, RewardPopup, Start, Pack], player.CloseAllPopups().Distinct());
        Assert.Equal((season + 1, Round1), (Record.seasonID, Record.state));
    }

    [Theory]
    [InlineData(0), InlineData(41)]
    public void The_end_of_a_season_pays_its_stars_and_the_next_one_has_the_other_set(int stars)
    {
        var player = Collector();
        var (season, set, coins) = (CardCollectDataMgr.SeasonID, CardCollectDataMgr.SetID, Coins);
        Record.ownedStars = stars;
        player.SkipDays(60);
        player.Lose();
        Assert.Equal([End, RewardPopup, Start, Pack], player.CloseAllPopups().Distinct());
        // The sets are numbered 1 and 2, so 3 - set is the other one. Each star pays one coin: 41
        // stars add 41 coins, and 0 add none although the same popups come.
        Assert.Equal((season + 1, 3 - set, coins + stars, 0), (Record.seasonID, CardCollectDataMgr.SetID, Coins, Record.ownedStars));
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void An_album_that_a_wrong_clock_has_begun_too_early_is_kept()
    {
        var player = Collector();
        // Turns the seconds left in the season into days and stops one day before its end. The
        // next restart, 2 days later, is then one day past it and begins the new season.
        player.Restart(daysLater: (Record.eventEndTime - player.Game.Stage.Clock.Now) / (double)TimeSpan.SecondsPerDay - 1);
        player.CloseAllPopups();
        player.Restart(daysLater: 2);
        Assert.Equal([End, RewardPopup, Start, Pack], player.CloseAllPopups().Distinct());
        int season = Record.seasonID;

        // Two days back is one day before the old season's end, when the new one should not have
        // begun yet; 1.5 days on is half a day after it. The album with its 4 cards must survive
        // both.
        foreach (double days in new[] { -2, 1.5 })
        {
            player.Restart(days);
            Assert.Empty(player.CloseAllPopups());
            Assert.Equal((season, 4), (Record.seasonID, CardCollectDataMgr.CardCount));
        }
    }

    [Fact]
    public void A_clock_that_is_behind_announces_no_season_that_was_missed_in_place_of_the_album()
    {
        var player = Collector();
        player.Restart(daysLater: 130);
        player.CloseAllPopups();
        // A further pack takes the album beyond the 4 cards of a fresh one, so a replacement would
        // be noticed by its count.
        CardCollectDataMgr.DrawCardTest(4, CardPackReward.CardPackSource.empty);
        player.Game.Step();
        var album = (Record.seasonID, CardCollectDataMgr.CardCount);
        // Goes back 65 days into a time the player has skipped, returns to slightly after the
        // start, and moves on a little. None of these may replace the album.
        foreach (double days in new[] { -65, 65.1, 0.1 })
        {
            player.Restart(days);
            player.CloseAllPopups();
            Assert.Equal(album, (Record.seasonID, CardCollectDataMgr.CardCount));
        }
    }

    [Fact]
    public void An_album_from_a_clock_that_was_far_ahead_gives_way_to_the_next_season()
    {
        var player = Collector();
        int season = Record.seasonID;
        // The clock jumps 400 days ahead, returns to 0.1 days after the start, then moves on by
        // 60. The album from the far season must not block the one that follows the first.
        foreach (double days in new[] { 400, -399.9, 60 })
        {
            player.Restart(days);
            player.CloseAllPopups();
        }
        Assert.Equal(season + 1, Record.seasonID);
    }

    [Fact, Trait("Speed", "Slow")]
    public void Closing_the_game_at_any_moment_pays_a_deck_and_the_stars_once()
    {
        int expected = 0;
        EventPlayer.CloseAtEveryStep(Begin, 3, Check, every: 45);

        EventPlayer Begin()
        {
            var player = Collector();
            Array.Fill(Record.ownedCards[0], 1);
            Record.ownedStars = 41;
            Album.SaveEventData();
            // Worked out before the restart, while the full deck 0 and the stars are still unpaid.
            // Begin sets it for each run and Check reads it after the popups are closed, so a
            // reward lost or paid twice by closing the game gives another sum.
            expected = Coins + Album.DeckReward(0).value + 41;
            player.Game.Step();
            player.Restart(daysLater: 60);
            return player;
        }

        void Check(EventPlayer player)
        {
            player.CloseAllPopups();
            Assert.Equal(expected, Coins);
        }
    }

    [Fact]
    public void A_star_chest_costs_its_stars_once_and_its_packs_are_shown_with_the_best_last()
    {
        var player = Collector();
        Record.ownedStars = 230;
        PopupManager.Show(StarChests);
        player.WaitFor(StarChests);
        // 230 stars are too few for chest 3, which gives null. Chest 2 costs 220, so the second
        // tap finds only 10 left and must buy nothing.
        Assert.Null(Album.OpenStarChest(3));
        player.Game.Tap("Open2");
        player.Game.Tap("Open2");
        Assert.Equal([2, 3], CardCollectDataMgr.PackQueue.Select(pack => pack.StarLevel));
        // A card already owned gives its stars plus one: a duplicate with 3 stars adds 4.
        int fromDuplicates = CardCollectDataMgr
            .PackQueue.SelectMany(pack => pack.Cards)
            .Sum(entry => entry.IsNew ? 0 : entry.Card.cardStar + 1);
        Assert.Equal(10 + fromDuplicates, CardCollectDataMgr.OwnedStars);

        Assert.Equal([RewardPopup, Pack, StarChests], ClickUntil(player, StarChests));
        Assert.Empty(CardCollectDataMgr.PackQueue);
        Assert.Contains($"{CardCollectDataMgr.OwnedStars}", player.Game.Texts);
    }

    /// <param name="pause">The seconds between clicks; the short ones skip each phase in the middle.</param>
    [Theory]
    [InlineData(0.3f), InlineData(0.7f), InlineData(1.3f), InlineData(2.6f), InlineData(6)]
    public void However_fast_the_player_clicks_every_card_of_every_pack_is_seen(float pause)
    {
        var player = Collector();
        for (int i = 0; i < 6; i++)
            Album.DrawCardPack(1);
        // Marks the decks from index 1 on as finished, so the only deck the cards can newly
        // complete is deck 0.
        Array.Fill(Record.finishedDeck, true, 1, CardInfo.DeckCount - 1);
        foreach (int level in new[] { 0, 4, 2 })
            CardCollectDataMgr.DrawCardTest(level, default);
        // Collected before the popup opens, because the queue is emptied while the packs are
        // shown.
        var unseen = CardCollectDataMgr
            .PackQueue.SelectMany(pack => pack.Cards)
            .Select(entry => $"Cards/{entry.Card.cardFullID}")
            .ToHashSet();
        PopupManager.Show(Pack);
        player.WaitFor(Pack);
        for (int clicks = 0; clicks < 20 && EventPlayer.Top == Pack; clicks++)
        {
            player.Game.Tap(System.Numerics.Vector2.Zero);
            player.Game.Seconds(pause);
            // Looks once after each pause and strikes off the cards visible at that moment. A card
            // that the clicks skip over stays in the set and fails the test.
            unseen.ExceptWith(player.Game.Shown().OfType<Label>().Select(label => label.Key ?? ""));
        }
        Assert.Equal("Home", EventPlayer.Top);
        Assert.Empty(unseen);
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void The_page_counts_every_pack_as_soon_as_it_can_be_seen()
    {
        var player = Collector();
        player.Game.Tap("Home_Ranking_Tab");
        player.Game.Seconds(1);
        CardCollectDataMgr.DrawCardTest(0, default);
        // The finger goes down and moves but is not lifted, so the album is only partly in view.
        // The pack was drawn while another page was shown, and the count must be right already.
        foreach (int x in new[] { 500, 300, -400 })
        {
            player.Game.Stage.Input.Send(new InputEvent(x == 500 ? InputKind.Down : InputKind.Move, new(x, 0)));
            player.Game.Step();
        }
        AssertCounted();

        player.Game.Stage.Input.Send(new InputEvent(InputKind.Up, new(-400, 0)));
        player.Game.Seconds(1);
        CardCollectDataMgr.FullCollectTest();
        CardCollectDataMgr.DrawCardTest(0, default);
        AssertCounted();

        void AssertCounted() => Assert.Contains($"Cards found: {CardCollectDataMgr.CardCount}", player.Game.Texts);
    }

    [Fact]
    public void A_pack_reports_its_source_and_each_of_its_cards()
    {
        _ = new Driver();
        EventPlayer.LoadAtLevel(60);
        CardSeason.Start(12);
        // With a full collection the pack holds nothing but duplicates, and the stars they bring
        // are included in the reported OwnedStars, which is read after the draw.
        CardCollectDataMgr.FullCollectTest();
        int before = Analytics.Log.Events.Count;
        CardCollectDataMgr.DrawCardTest(1, CardPackReward.CardPackSource.build_);

        var events = Analytics.Log.Events.Skip(before).ToList();
        Assert.Equal(["collection_cardpack_open", .. Enumerable.Repeat("collection_card_get", 3)], events.Select(entry => entry.Name));
        object[] expected = [60, 12, 1, 101002, CardCollectDataMgr.OwnedStars, 0, "build_1"];
        Assert.Equal(expected, events[0].Parameters.Skip(1).Select(parameter => parameter.Value));
    }

    [Fact]
    public void Looking_at_a_deck_clears_its_marks_and_the_pages_wrap_around()
    {
        var player = Collector();
        // Takes one card out of the last deck and adds it again, so that it counts as new.
        Record.ownedCards[14][0] = 0;
        Record.AddCard(CardInfo.Parse(CardCollectDataMgr.CardUIInfoSO.cardFullID[14 * CardInfo.DeckSize]));
        TurnToAlbum(player);
        player.Game.Tap("Deck0");
        player.WaitFor(Deck);
        // From the first deck Previous wraps around to the last, index 14, shown as 15/15. The
        // mark is still on screen there, while the record has already cleared it.
        player.Game.Tap("Previous");
        player.Game.Seconds(0.5f);
        Assert.Contains("15/15", player.Game.Texts);
        Assert.NotNull(
            player.Game.Find<CardDeckViewPopup>()!.SelfAndDescendants().OfType<NewCardMark>().FirstOrDefault(mark => mark.IsShown)
        );
        Assert.False(CardCollectDataMgr.CheckNewCardDeck(14));
    }

    /// <summary>
    /// In the lists #7 stands for an enabled entry of season 7. Season 5 runs and 6 is finished. In
    /// [#7, #4, #6] the 6 is finished and the 4 is past, which leaves 7; in [#9, #7] the last one
    /// wins, although 9 is higher. Without a usable entry the result is -1.
    /// </summary>
    [Theory]
    [InlineData("no list", -1)]
    [InlineData("""[null, 3, {"isEnable": true}, {"isEnable": true, "metadata": [null, {"key": "SeasonId", "value": "../2"}]}]""", -1)]
    [InlineData("""[{"eventType": "x"}, #9, #7]""", 7)]
    [InlineData("""[#7, #4, #6]""", 7)]
    public void The_next_season_is_the_last_readable_one_that_is_neither_past_nor_finished(string list, int expected)
    {
        _ = new Driver();
        EventPlayer.LoadAtLevel(60);
        CardSeason.Start(5);
        Album.SetSeasonIDFinished(6);
        const string Season = """{"isEnable": true, "metadata": [{"key": "SeasonId", "value": "$1"}]}""";
        Album.OnGetRemoteEventData(System.Text.RegularExpressions.Regex.Replace(list, @"#(\d)", Season));
        Assert.Equal((5, expected), (Record.seasonID, Record.nextSeasonID));
    }

    [Fact]
    public void A_season_without_a_set_is_not_offered_and_a_saved_one_draws_nothing()
    {
        _ = new Driver();
        EventPlayer.LoadAtLevel(60);
        CardSeason.Start(3);
        // The one set that remains serves season 6, but neither 3 nor 5. The running season 3
        // therefore becomes inactive, and a draw leaves the count at the 4 cards it had.
        Album.eventConfig.cardSetInfos = ["CardSetInfoSO_Season2"];
        Album.Initialize(Album.eventConfig);
        CardCollectDataMgr.DrawCardTest(4, default);
        Assert.Equal((false, 4), (CardCollectDataMgr.EventActive, CardCollectDataMgr.CardCount));

        Album.EndCurrentEvent();
        Record.nextSeasonID = 5;
        Assert.False(Album.EventStartPopupCheck());
        Record.nextSeasonID = 6;
        Assert.True(Album.EventStartPopupCheck());
    }

    [Fact]
    public void A_season_that_is_closed_as_too_old_is_followed_by_the_next_and_by_none_before()
    {
        var player = Collector();
        int season = Record.seasonID;
        // Closes the running season. It must go without popups and must not begin again; only the
        // next one, 60 days later, opens with Start.
        Album.eventConfig.tooOldSeason = season;
        Album.Initialize(Album.eventConfig);
        player.Lose();
        Assert.Empty(player.CloseAllPopups());

        player.Restart(daysLater: 60);
        player.WaitFor(Start);
        Assert.Equal(season + 1, Record.seasonID);
    }

    /// <summary>
    /// Broken JSON, an unknown state, and lists that are null or too short. In each case the player
    /// is back in a first round without an error.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("""{"state": 9, "seasonID": 2}""")]
    [InlineData(
        """{"state":2,"seasonID":1,"ownedCards":[[1,-4],null],"newCardFlag":null,"finishedDeck":[false],"finishedSeasonsID":"x|"}"""
    )]
    public void A_damaged_record_costs_at_most_the_album(string saved)
    {
        var player = Collector();
        UserDataManager.SaveEventData((int)EventType.CardCollect, saved);
        player.Game.Step();
        player.Restart();
        player.CloseAllPopups();
        Assert.Equal(Round1, Record.state);
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void A_record_that_has_lost_its_paid_decks_starts_the_season_anew_and_keeps_the_frames()
    {
        var player = Collector();
        var (season, coins) = (Record.seasonID, Coins);
        // With all cards owned and the list of paid decks cut to one entry, going on would pay the
        // decks a second time. The season starts over instead: the coins stay the same, and the
        // added frame 7 is kept.
        CardCollectDataMgr.FullCollectTest();
        Record.finishedDeck = [false];
        Record.ownedFrameList.Add(7);
        Album.SaveEventData();
        player.Game.Step();
        player.Restart();
        Assert.Equal([Start, Pack], player.CloseAllPopups().Distinct());
        Assert.Equal((season, coins, true), (Record.seasonID, Coins, CardCollectDataMgr.CheckFrameOwned(7)));
    }

    private static EventPlayer NewPlayer(int level) =>
        new(
            level,
            prepare: driver =>
            {
                // The kit delivers the seasons, and the emptied event list keeps other events out
                // of the popups that the tests compare.
                driver.AttachKit();
                Configs.Get<EventOrder>().events = [];
            }
        );

    /// <summary>A player at home whose season has begun.</summary>
    private static EventPlayer Collector()
    {
        var player = NewPlayer(60);
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.CardCollect, 0);
        // Level 60 is past the unlocking, so no win is needed. Closing the popups also takes the
        // first pack, which is why tests with a Collector start from 4 cards.
        player.WaitFor(Start);
        player.CloseAllPopups();
        player.Game.Seconds(0.4f);
        return player;
    }

    private static void TurnToAlbum(EventPlayer player)
    {
        player.Game.Tap(player.Game.Find<BottomBannerDisplayer>()!.CardTab);
        player.Game.Seconds(1.5f);
    }

    private static void FillAlbum(EventPlayer player)
    {
        CardCollectDataMgr.FullCollectTest();
        // The cards alone show nothing; finishing a level brings the player home, where the popup
        // for the full decks appears.
        player.Lose();
        player.WaitFor(DeckComplete);
    }

    /// <summary>Returns the popups on the way.</summary>
    private static List<string> ClickUntil(EventPlayer player, string popup)
    {
        // The popup open at the start is included, and repeats are dropped in order of first
        // sight. After 200 clicks the loop gives up without failing, so the caller has to check
        // the result or what follows.
        List<string> seen = [EventPlayer.Top];
        for (int i = 0; i < 200 && EventPlayer.Top != popup; i++)
        {
            player.Game.Tap(System.Numerics.Vector2.Zero);
            player.Game.Seconds(0.5f);
            seen.Add(EventPlayer.Top);
        }
        return [.. seen.Distinct()];
    }
}
