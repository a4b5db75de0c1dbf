using Gemvault.Player;

namespace Gemvault.Events;

// A pack is drawn and saved when it is granted, and shown later.
public sealed partial class CardCollectDataMgr
{
    private readonly Queue<OpenedPack> packQueue = [];

    /// <summary>The packs that <see cref="DrawCardPopup"/> has yet to show. It is not saved.</summary>
    public static Queue<OpenedPack> PackQueue => Instance.packQueue;

    /// <summary>The cards that can be drawn, by star level.</summary>
    public IReadOnlyList<CardPool> cardPools { get; private set; } = [];

    /// <summary>Opens a pack with <paramref name="starLevel"/> + 1 stars and queues it. Outside a season it does nothing.</summary>
    public static void DrawCardTest(int starLevel, CardPackReward.CardPackSource source)
    {
        if (!EventActive || Instance.cardPools.Count == 0)
            return;
        var pack = new OpenedPack(starLevel, Instance.DrawCardPack(starLevel));
        PackQueue.Enqueue(pack);
        foreach (var (card, _) in pack.Cards)
            Record.season_card_get[card.cardStar]++;
        Instance.SaveEventData();
        CardCollectAnalytics.PackOpened(pack, source);
    }

    /// <summary>Draws a pack and adds its cards to the album, without saving.</summary>
    public List<(CardInfo Card, bool IsNew)> DrawCardPack(int starLevel)
    {
        Stage.Current.Log.Info("--------------------Draw Card Pack--------------------");
        int size = eventConfig.cardsInPack[starLevel];
        eventData.drawCount += size;
        eventData.season_pack_open[starLevel]++;
        var draw = new CardPackDraw(starLevel, eventConfig.WeightsOf(starLevel), cardPools, eventData);
        var pack = draw.Draw(size).ConvertAll(card => (card, eventData.AddCard(card)));
        foreach (var pool in cardPools)
            pool.Reset();
        OnNewCardInfoChange?.Invoke();
        return pack;
    }
}
