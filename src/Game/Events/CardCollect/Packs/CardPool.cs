namespace Gemvault.Events;

/// <summary>The cards of one star level that can be drawn. Every copy owned makes a card rarer, until it leaves the pool.</summary>
public sealed class CardPool
{
    private readonly CardInfo[] cardList;
    private readonly int cardLimit;
    private readonly CardCollectRecord album;
    private readonly List<(int Weight, CardInfo Card)> cardPool = [];

    /// <summary>The cards that the current pack has taken out of the pool.</summary>
    private readonly List<CardInfo> cardCache = [];

    /// <summary>The places in the list that the current pack has picked while the pool was empty.</summary>
    private readonly List<int> randomIndexCache = [];
    private int totalWeight;

    public CardPool(CardInfo[] cardList, int cardLimit, CardCollectRecord album)
    {
        this.cardList = cardList;
        this.cardLimit = cardLimit;
        this.album = album;
        foreach (var card in cardList)
            AddCard(card);
    }

    /// <summary>The cards in the pool that the player lacks.</summary>
    public int NewCardCount => cardPool.Count(IsNew);

    private static RandomSource Random => Stage.Current.Random;

    /// <summary>Takes a card by its weight; from an empty pool, any card of the level.</summary>
    public CardInfo DrawCard()
    {
        if (totalWeight <= 0)
            return PickAnyCard();
        int index = 0;
        for (int rest = Random.Int(totalWeight); rest >= cardPool[index].Weight; index++)
            rest -= cardPool[index].Weight;
        return Take(cardPool[index]);
    }

    /// <summary>Takes one of the cards that the player lacks, if there is any.</summary>
    public CardInfo DrawNewCard() => cardPool.FindAll(IsNew) is { Count: > 0 } missing ? Take(Random.Pick(missing)) : DrawCard();

    /// <summary>Puts the cards of a recorded pack back, with their new weights.</summary>
    public void Reset()
    {
        cardCache.ForEach(AddCard);
        cardCache.Clear();
        randomIndexCache.Clear();
    }

    private bool IsNew((int Weight, CardInfo Card) entry) => album.CopiesOf(entry.Card) == 0;

    private void AddCard(CardInfo card)
    {
        int weight = cardLimit - album.CopiesOf(card);
        if (weight <= 0)
            return;
        cardPool.Add((weight, card));
        totalWeight += weight;
    }

    private CardInfo Take((int Weight, CardInfo Card) entry)
    {
        cardPool.Remove(entry);
        totalWeight -= entry.Weight;
        cardCache.Add(entry.Card);
        return entry.Card;
    }

    /// <summary>No card comes twice in a pack, unless the level has fewer cards than the pack asks for.</summary>
    private CardInfo PickAnyCard()
    {
        if (randomIndexCache.Count == cardList.Length)
            randomIndexCache.Clear();
        int index = Random.Int(cardList.Length);
        while (randomIndexCache.Contains(index))
            index = Random.Int(cardList.Length);
        randomIndexCache.Add(index);
        return cardList[index];
    }
}
