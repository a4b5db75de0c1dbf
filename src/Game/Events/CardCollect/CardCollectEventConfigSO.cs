using Gemvault.Foundation;

namespace Gemvault.Events;

/// <summary>The settings of the card album. Pack levels and star levels count from 0, for one star.</summary>
public sealed class CardCollectEventConfigSO : EventBaseConfig
{
    private const int ShippedSets = 2;

    /// <summary>By pack level; 2 to 6.</summary>
    public int[] cardsInPack = [];

    /// <summary>By star level, the number of copies after which a card leaves its pool.</summary>
    public int[] cardsInPoolCount = [];
    public int[] packCardWeight_1 = [];
    public int[] packCardWeight_2 = [];
    public int[] packCardWeight_3 = [];
    public int[] packCardWeight_4 = [];
    public int[] packCardWeight_5 = [];

    /// <summary>The files of the <see cref="CardSetInfoSO"/>s.</summary>
    public string[] cardSetInfos = [];

    /// <summary>The file of the <see cref="CardSetThemeSO"/>.</summary>
    public string cardSetThemeSO = "";

    /// <summary>A saved season with this id or a lower one is closed at the start.</summary>
    public int tooOldSeason;

    /// <summary>The weights of the five star levels in a pack. They sum to 100.</summary>
    public int[] WeightsOf(int packLevel) =>
        new[] { packCardWeight_1, packCardWeight_2, packCardWeight_3, packCardWeight_4, packCardWeight_5 }[packLevel];

    /// <summary>The set of a season, or null. Ids rise for ever, so those without their own take the shipped sets in turn.</summary>
    public CardSetInfoSO? FindSet(int seasonID) =>
        seasonID < 1 ? null : FindOwnSet(seasonID) ?? FindOwnSet((seasonID - 1) % ShippedSets + 1);

    private CardSetInfoSO? FindOwnSet(int seasonID) =>
        cardSetInfos.Select(Configs.Get<CardSetInfoSO>).FirstOrDefault(set => set.seasonID == seasonID && CardSetUIInfoSO.Exists(seasonID));
}
