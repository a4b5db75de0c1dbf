using Gemvault.Foundation;

namespace Gemvault.Events;

/// <summary>The texts and pictures of a season. Text keys and chests have one entry for each round.</summary>
[ConfigFile(FilePrefix)]
public sealed class CardSetUIInfoSO
{
    private const string FilePrefix = "CardSet_UI";

    public int seasonID;
    public int seasonThemeColor;

    /// <summary>The ids of all cards, deck by deck.</summary>
    public string[] cardFullID = [];
    public int[] deckThemeColor = [];
    public string[] deckImage = [];
    public string[] eventName = [];
    public string[] frameName = [];
    public string[] eventStartText = [];
    public string[] eventEndText = [];
    public string[] eventGuideText = [];
    public string[] eventGuideText2 = [];
    public string[] eventGuideText3 = [];
    public string[] eventFramePopupText = [];

    /// <summary>The picture of the start and end popups.</summary>
    public string themeImageA = "";

    /// <summary>The scenery at the top of the album page.</summary>
    public string themeImageB = "";

    /// <summary>The ribbon behind the album's name.</summary>
    public string titleImage = "";

    /// <summary>The label that takes the stars of duplicates.</summary>
    public string labelImage = "";

    /// <summary>The album page's plates, and its ground.</summary>
    public string contentBG1 = "";
    public string contentBG2 = "";
    public string[] rewardChestSprite = [];
    public string[] rewardChestAnimation = [];

    public static bool Exists(int setID) => Stage.Current.Platform.Assets.ReadText($"config/{FileOf(setID)}.json") is not null;

    public static CardSetUIInfoSO Load(int setID) => Configs.Get<CardSetUIInfoSO>(FileOf(setID));

    public string DeckNameKey(int deckID) => $"Cards/{seasonID:D2}{deckID + 1:D2}";

    private static string FileOf(int setID) => $"{FilePrefix}_Season{setID}";
}
