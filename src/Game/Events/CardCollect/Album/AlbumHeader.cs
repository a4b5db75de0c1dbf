/*
 * Builds the top of the album page once and fills it by two separate calls. ShowSeason sets
 * pictures, names and the reward for the current season and round, while ShowProgress counts the
 * owned cards and switches between the progress bar and the completion title. Until both have run,
 * the header lacks its pictures and figures. The avatar on the left and the reward on the right
 * are buttons that open tips, and both methods behind them are public, so other code can open the
 * tips too.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The top of the album page: the season's name and time, the album's progress, and its reward.</summary>
public sealed class AlbumHeader : TopBannerResizer
{
    public const float VisibleHeight = 455;

    /// <summary>
    /// The number of cards in a full album, against which ShowProgress measures.
    /// </summary>
    private const int AlbumSize = CardInfo.DeckCount * CardInfo.DeckSize;

    private readonly Sprite themeImage = new()
    {
        Size = new(1290, 574),
        Anchor = new(0.5f, 0),
        Y = 240,
    };
    private readonly Ribbon titleImage = new(Hue.Purple) { Size = new(690, 150), Position = new(20, 372) };
    private readonly Sprite contentBG1 = new() { Size = new(1000, 226), Y = 150 };
    private readonly AvatarDisplayer rewardAvatar = new() { UniformScale = 0.78f };
    private readonly SimpleProgressBar collectProgress = new(Hue.Yellow) { Size = new(480, 56), Position = new(-24, -4) };
    private readonly LightText goalText = new(40, "CardPage_Goal_Label") { Position = new(-24, 66), MaxWidth = 480 };
    /// <summary>
    /// Lies over the place of the goal text and the bar, so ShowProgress must never show it
    /// together with them.
    /// </summary>
    private readonly LightText collectCompleteArea = new(52, "CardPage_Complete_Title", Hue.Yellow)
    {
        Position = new(-24, 26),
        MaxWidth = 430,
    };
    private readonly LightText cardCount = new(30) { Position = new(-24, -70), MaxWidth = 480 };
    private readonly ClosedChest rewardChestImage = new(140) { Position = new(68, 6) };
    private readonly LightText rewardCountTextL = new(34) { Position = new(-66, -56) };
    private readonly LightText rewardCountTextR = new(38) { Position = new(88, -56) };
    private readonly SimpleButton hintLRoot = new()
    {
        Name = "AlbumHint",
        Size = new(190, 190),
        X = -386,
    };
    private readonly SimpleButton hintRRoot = new()
    {
        Name = "AlbumReward",
        Size = new(250, 170),
        X = 354,
    };

    public AlbumHeader()
    {
        Anchor = new(0.5f, 1);
        Pivot = new(0.5f, 1);
        Size = new(Screen.Width, VisibleHeight);
        hintLRoot.clickEvent = ShowHintL;
        hintLRoot.Children.Add(rewardAvatar);
        hintRRoot.clickEvent = ShowHintR;
        var coins = new Sprite("rewards/reward_coin") { Position = new(-66, 6) }.FitInto(124);
        hintRRoot.Children.Add([coins, rewardChestImage, rewardCountTextL, rewardCountTextR]);
        contentBG1.Children.Add([hintLRoot, goalText, collectProgress, collectCompleteArea, cardCount, hintRRoot]);
        var leftTimer = new TimeLeft(CardCollectDataMgr.Instance.GetLeftTimeStr) { Size = new(196, 54), Position = new(-422, 376) };
        Children.Add([
            new Node
            {
                // The theme image is 574 high and centred 240 above the bottom edge, so it spans
                // from -47 to 527. The header is only 455 high, and this clipping node cuts off
                // what sticks out at both ends.
                Fill = Vector2.Zero,
                ClipsChildren = true,
                Children = { themeImage },
            },
            new Sprite("")
            {
                Anchor = new(0.5f, 0),
                Size = new(Screen.Width, 8),
                Tint = Color.Hex("#4a1283"),
            },
            new Node { Anchor = new(0.5f, 0), Children = { titleImage, leftTimer, contentBG1, infoGuide } },
        ]);
    }

    /// <summary>The information button, at which the tutorial ends.</summary>
    public IconButton infoGuide { get; } =
        new("ui/icon_info", "ui/round_blue")
        {
            Name = "Info",
            Position = new(462, 376),
            clickEvent = () => PopupManager.Show(CardCollectPages.Rules),
        };

    /// <summary>Shows what changes only with the season or the round.</summary>
    public void ShowSeason()
    {
        var season = CardCollectDataMgr.CardUIInfoSO;
        // Used as an index into the season's names, chest pictures and guide texts, so each of
        // these needs an entry for every round that can occur.
        int round = CardCollectDataMgr.Round;
        themeImage.Picture = season.themeImageB;
        titleImage.Picture = season.titleImage;
        titleImage.Title.Key = season.eventName[round];
        contentBG1.Picture = season.contentBG1;
        // The avatar is shown with the album's reward frame around the player's own picture, as a
        // preview of the prize.
        rewardAvatar.UpdateDisplay(UserDataManager.UserAvatarID, CardCollectDataMgr.Instance.RewardFrameID);
        rewardChestImage.Skin = season.rewardChestSprite[round];
        // Round 0 shows 10000 and ×10, and any other round shows 15000 and ×15. These figures are
        // only displayed, so changing them here doesn't change what is granted.
        rewardCountTextL.SetKey("Number", round == 0 ? 10000 : 15000);
        rewardCountTextR.Text = round == 0 ? "×10" : "×15";
    }

    public void ShowProgress()
    {
        // Adds up the collected cards of the decks 0 to DeckCount - 1.
        int owned = Enumerable.Range(0, CardInfo.DeckCount).Sum(CardCollectDataMgr.CollectCount);
        collectProgress.Init(owned, AlbumSize);
        collectProgress.IsActive = owned < AlbumSize;
        goalText.IsActive = owned < AlbumSize;
        // Bar and goal text need fewer cards than AlbumSize, and the title needs exactly that
        // many. This relies on CollectCount not going above DeckSize for a deck, since a larger
        // sum would show none of the three.
        collectCompleteArea.IsActive = owned == AlbumSize;
        // This label uses the model's own CardCount, not the sum above.
        cardCount.SetKey("CardPage_Count_Label", CardCollectDataMgr.CardCount);
    }

    /// <summary>
    /// The text is looked up at each click, so it follows the round even if ShowSeason hasn't run
    /// again.
    /// </summary>
    public void ShowHintL() =>
        PopupManager.ShowBattlePassTip(
            CardTips.At(hintLRoot, CommonTipDir.Down, new(-130, 60)) with
            {
                context = LocalizationUtil.GetTextTableString(CardCollectDataMgr.CardUIInfoSO.eventGuideText3[CardCollectDataMgr.Round]),
            }
        );

    /// <summary>
    /// Unlike the left tip, which is plain text, this one names a page of its own as its content.
    /// Its offset mirrors the left one, to the right and downwards.
    /// </summary>
    public void ShowHintR() =>
        PopupManager.ShowCustomTip(
            CardTips.At(hintRRoot, CommonTipDir.Down, new(130, -60)) with
            {
                type = CommonTipType.custom,
                targetTipPath = CardCollectPages.RewardTip,
            }
        );
}
