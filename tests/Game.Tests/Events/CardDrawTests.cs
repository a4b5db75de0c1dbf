/*
 * Checks the cards that packs yield: their star distribution, the guaranteed missing card, the
 * stars paid for duplicates and the limits on copies. The constructor loads a player and starts a
 * season, whose record the tests then edit directly. Own sets how many copies of each card the
 * player has and sets the pools up again, so it runs before the draws that depend on it.
 * ExpectedShares computes from the weights what the long random run should come to.
 */
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>What a card pack holds.</summary>
public sealed class CardDrawTests
{
    private readonly Driver driver = new();
    private readonly CardCollectRecord record;

    /// <summary>
    /// xUnit constructs the class anew for each case, so each one starts with its own load and its
    /// own season.
    /// </summary>
    public CardDrawTests()
    {
        EventPlayer.LoadAtLevel(60);
        record = CardSeason.Start();
    }

    private static CardCollectDataMgr Album => CardCollectDataMgr.Instance;

    [Theory, Trait("Speed", "Slow")]
    [InlineData(0), InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void A_hundred_thousand_packs_follow_the_weights_and_hold_a_card_worthy_of_their_stars(int level)
    {
        const int Packs = 100_000;
        // With one copy of each card owned none is missing, so no guaranteed card can distort the
        // shares.
        Own(_ => 1);
        int size = Album.eventConfig.cardsInPack[level];
        double[] shares = new double[CardInfo.StarLevels];
        for (int i = 0; i < Packs; i++)
        {
            var pack = Album.DrawCardPack(level);
            // The best card comes first, so looking at pack[0] is enough. Stars count from zero: a
            // pack of level 3 needs a card whose cardStar is 3 or 4.
            Assert.True(pack.Count == size && (level < 2 || pack[0].Card.cardStar >= level));
            // Each card adds its fraction of all cards drawn, so the shares add up to 1 whatever
            // the pack size.
            pack.ForEach(entry => shares[entry.Card.cardStar] += 1.0 / size / Packs);
        }
        Assert.Equal(ExpectedShares(level, size), shares, (a, b) => Math.Abs(a - b) < 0.004);
    }

    /// <summary>
    /// At level 1 both enough cards drawn and enough misses are needed: 600 with 4 will do, while 0
    /// with 9 or 600 with 0 will not. Level 3 manages with 2 misses and no cards drawn, level 4
    /// with neither, and level 0 gives no guarantee even at 600 and 9.
    /// </summary>
    [Theory]
    [InlineData(0, 600, 9, false)]
    [InlineData(1, 0, 9, false)]
    [InlineData(1, 600, 0, false)]
    [InlineData(1, 600, 4, true)]
    [InlineData(2, 496, 4, true)]
    [InlineData(3, 0, 0, false)]
    [InlineData(3, 0, 2, true)]
    [InlineData(4, 0, 0, true)]
    public void The_last_card_is_guaranteed_by_pack_level_cards_drawn_and_misses(int level, int drawn, int misses, bool isGuaranteed)
    {
        // With these weights only the guarantee reaches the missing card.
        Album.eventConfig.WeightsOf(level).AsSpan().Clear();
        Album.eventConfig.WeightsOf(level)[4] = 100;
        var missing = Album.cardSetInfo.star3Cards[0];
        Own(card => card == missing ? 0 : 1);
        record.drawCount = drawn;
        // Both counters get the same value, so a row need not say which of them its level uses.
        record.newCardCounter_23 = misses;
        record.newCardCounter_4 = misses;

        var pack = Album.DrawCardPack(level);

        // An entry pairs the card with its IsNew flag, so the missing card must also be reported
        // as new.
        Assert.Equal(isGuaranteed, pack.Contains((missing, true)));
        Assert.Equal(Album.eventConfig.cardsInPack[level], pack.Count);
        int counter = level == 3 ? record.newCardCounter_4 : record.newCardCounter_23;
        // A guaranteed card resets the counter. Otherwise a start at 0 goes up to 1, while the two
        // rows that fail with 9 misses stay at 9.
        Assert.Equal(
            isGuaranteed ? 0
                : misses == 0 ? 1
                : misses,
            counter
        );
    }

    [Fact]
    public void Duplicates_give_their_stars_and_no_card_passes_its_limit_before_the_others_of_its_level()
    {
        int stars = 0;
        for (int i = 0; i < 200; i++)
        {
            var pack = Album.DrawCardPack(i % 5);
            // cardStar counts from zero, so a duplicate of the lowest level pays 1 star and one of
            // the highest pays 5.
            stars += pack.Sum(entry => entry.IsNew ? 0 : entry.Card.cardStar + 1);
            Assert.Equal(pack.OrderByDescending(entry => entry.Card.cardStar), pack);
        }
        Assert.Equal(stars, CardCollectDataMgr.OwnedStars);
        Assert.Equal(CardCollectDataMgr.CardCount, CardCollectDataMgr.CardCountByStars().Sum());
        foreach (var (cards, limit) in Album.cardSetInfo.CardsByStarLevel().Zip(Album.eventConfig.cardsInPoolCount))
            Assert.True(cards.Max(record.CopiesOf) <= limit || cards.Min(record.CopiesOf) >= limit);
    }

    [Fact]
    public void A_level_with_fewer_cards_than_picks_repeats_them()
    {
        var only = Album.cardSetInfo.star1Cards[0];
        var pool = new CardPool([only], 1, record);
        // The pool has a single card to offer, so it must not run dry after the first of the four
        // draws.
        Assert.All(Enumerable.Range(0, 4), _ => Assert.Equal(only, pool.DrawCard()));
    }

    [Fact]
    public void A_pack_outside_a_season_is_dropped_and_the_other_rewards_are_granted()
    {
        Album.EndCurrentEvent();
        int cards = CardCollectDataMgr.CardCount;
        int coins = UserDataManager.Coin;
        // The pack stands before the coins, so the coins arrive only if dropping it does not cut
        // the list short.
        UserDataManager.Instance.ObtainReward(
            [new(RewardType.cardPack_5star, 1), new(RewardType.coin, 7)],
            LogEventRewardItemGetSource.none
        );
        Assert.Equal((cards, 0, coins + 7), (CardCollectDataMgr.CardCount, CardCollectDataMgr.PackQueue.Count, UserDataManager.Coin));
        Assert.Empty(driver.Errors);
    }

    /// <summary>Goes through every combination of main cards; where none is good enough, the extra card replaces the lowest.</summary>
    private static double[] ExpectedShares(int level, int size)
    {
        int[] weights = Album.eventConfig.WeightsOf(level);
        double[] main = Chances(0);
        double[] extra = Chances(level < 2 ? 0 : level);
        double[] shares = new double[weights.Length];
        // Starting from 1 / size rather than 1 turns expected cards per pack into shares of all
        // cards, the unit that the test measures.
        Visit([], 1.0 / size);
        return shares;

        // The first level has one chance more than its weight, and the last one that can be reached has one less.
        double[] Chances(int lowest)
        {
            double[] counts = [.. weights.Select((weight, i) => i < lowest ? 0.0 : weight)];
            // The total is taken before one chance moves from the last level to the first, which
            // leaves the sum unchanged. Weights of 50, 30, 20, 0, 0 become 51, 30, 19 and so 0.51,
            // 0.30, 0.19.
            double total = counts.Sum();
            counts[Array.FindLastIndex(weights, weight => weight > 0)]--;
            counts[lowest]++;
            return [.. counts.Select(count => count / total)];
        }

        // Extends the cards one star level at a time, multiplying the chances, and adds to the
        // shares once the pack is full. At level 3 the cards 0, 1, 2 are not good enough: the 0 is
        // skipped, 1 and 2 count once each, and the extra card is spread over levels 3 and 4 by
        // its chances.
        void Visit(int[] cards, double chance)
        {
            bool needsExtra = cards.Length == size && level >= 2 && cards.Max() < level;
            for (int star = 0; star < weights.Length; star++)
            {
                if (cards.Length < size)
                    Visit([.. cards, star], chance * main[star]);
                else if (needsExtra)
                    shares[star] += chance * (cards.Order().Skip(1).Count(card => card == star) + extra[star]);
                else
                    shares[star] += chance * cards.Count(card => card == star);
            }
        }
    }

    /// <summary>
    /// Changes only the copies; drawCount and the miss counters keep their values.
    /// </summary>
    private void Own(Func<CardInfo, int> copies)
    {
        foreach (var card in Album.cardSetInfo.CardsByStarLevel().SelectMany(cards => cards))
            record.ownedCards[card.deckID][card.cardDeckID] = copies(card);
        Album.CardPoolInit();
    }
}
