namespace Gemvault.Events;

/// <summary>The draw of one pack: its main cards, a card worthy of the pack's stars, and the guarantee of a new card.</summary>
internal sealed class CardPackDraw(int packLevel, int[] weights, IReadOnlyList<CardPool> pools, CardCollectRecord album)
{
    private const int TotalWeight = 100;
    private const int ThreeStars = 2;
    private const int FourStars = 3;
    private const int FiveStars = 4;

    /// <summary>Packs of two and three stars guarantee nothing until a round has had this many cards.</summary>
    private const int CardsBeforeGuarantee = 500;

    private List<CardInfo> cards = [];

    /// <summary>Also true when the new card had to make way for a better one.</summary>
    private bool hasDrawnNewCard;

    private static RandomSource Random => Stage.Current.Random;

    /// <summary>Takes the pack's cards out of the pools, and returns them with the best one first.</summary>
    public List<CardInfo> Draw(int size)
    {
        for (int i = 0; i < size; i++)
            Add("card", pools[LevelAt(Random.Int(TotalWeight), LevelsFrom(0))].DrawCard());
        if (packLevel >= ThreeStars && cards.Max(card => card.cardStar) < packLevel)
            Add("ExtraCard", pools[PickLevel(LevelsFrom(packLevel))].DrawCard());
        KeepBest(size);

        int[] incomplete = [.. LevelsFrom(0).Where(level => pools[level].NewCardCount > 0)];
        if (hasDrawnNewCard || incomplete.Length == 0 || !RollGuarantee())
            return cards;
        cards.RemoveAt(size - 1);
        Add("NewCard", pools[packLevel == FiveStars ? incomplete[^1] : PickLevel(incomplete)].DrawNewCard());
        KeepBest(size);
        return cards;
    }

    private static int[] LevelsFrom(int lowest) => [.. Enumerable.Range(lowest, CardInfo.StarLevels - lowest)];

    /// <summary>Each miss raises the next chance by a step; a hit starts over.</summary>
    private static bool Roll(ref int misses, float step)
    {
        bool isHit = Random.Float() < misses * step + float.Epsilon;
        misses = isHit ? 0 : misses + 1;
        return isHit;
    }

    private bool RollGuarantee() =>
        packLevel switch
        {
            0 => false,
            FiveStars => true,
            FourStars => Roll(ref album.newCardCounter_4, 0.5f),
            _ => album.drawCount >= CardsBeforeGuarantee && Roll(ref album.newCardCounter_23, 0.25f),
        };

    private int PickLevel(int[] levels) => LevelAt(Random.Int(levels.Sum(level => weights[level])), levels);

    /// <summary>A roll equal to a weight still takes that level, so the first level gets one chance more and the last one less.</summary>
    private int LevelAt(int roll, int[] levels)
    {
        foreach (int level in levels)
        {
            if (roll <= weights[level])
                return level;
            roll -= weights[level];
        }
        return levels[^1];
    }

    private void Add(string kind, CardInfo card)
    {
        Stage.Current.Log.Info($"Draw {kind} {card.cardFullID} Star-{card.Stars} Deck-{card.deckID + 1} ID-{card.cardDeckID + 1}");
        cards.Add(card);
        hasDrawnNewCard |= album.CopiesOf(card) == 0;
    }

    private void KeepBest(int count) => cards = [.. cards.OrderByDescending(card => card.cardStar).ThenBy(album.CopiesOf).Take(count)];
}
