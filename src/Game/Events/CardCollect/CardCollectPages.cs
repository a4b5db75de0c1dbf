/*
 * Connects the card album to the popup system by name. Register hands over a factory for each
 * popup, tip and reward template, and has to run before any of them is shown. The two helpers
 * below it serve the pages themselves: one pays and shows the album's reward, the other closes a
 * page that has no content.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Registers the popups, the tip and the reward templates of the card album.</summary>
public static class CardCollectPages
{
    public const string Start = "CardCollectEventStartPopup";
    public const string End = "CardCollectEventEndPopup";
    public const string Pack = "DrawCardPopup";
    public const string Deck = "CardDeckViewPopup";
    public const string Card = "CardViewPopup";
    public const string DeckComplete = "CardDeckCompletePopup";
    public const string NewFrame = "CardCollectNewFramePopup";
    public const string StarChests = "CardCollectStarPopup";
    public const string Rules = "CardCollectDetailInfoPopup";
    /// <summary>
    /// Goes through RegisterTip, so it is not among the popup pages.
    /// </summary>
    public const string RewardTip = "UIPrefab/Common/CardCollectMainRewardTip";

    public static void Register()
    {
        var pages = PopupPages.Instance;
        pages.Register(Start, () => new CardCollectEventStartPopup());
        pages.Register(End, () => new CardCollectEventEndPopup());
        pages.Register(Pack, () => new DrawCardPopup());
        pages.Register(Deck, () => new CardDeckViewPopup());
        pages.Register(Card, () => new CardViewPopup());
        pages.Register(DeckComplete, () => new CardDeckCompletePopup());
        pages.Register(NewFrame, () => new CardCollectNewFramePopup());
        pages.Register(StarChests, () => new CardCollectStarPopup());
        pages.Register(Rules, () => new CardCollectDetailInfoPopup());
        pages.RegisterTip(RewardTip, () => new CardCollectMainRewardTip());

        var templates = RewardTemplates.Instance;
        templates.Register(RewardUIType.CardCollect_Final, () => new CardCollectRewardDisplayer());
        // OpenStarChest picks the template as CardCollect_Star1 + (chestLevel - 1), so the three
        // enum values must stay consecutive; the displayer takes the chest's index from 0.
        templates.Register(RewardUIType.CardCollect_Star1, () => new CardCollectStarRewardDisplayer(0));
        templates.Register(RewardUIType.CardCollect_Star2, () => new CardCollectStarRewardDisplayer(1));
        templates.Register(RewardUIType.CardCollect_Star3, () => new CardCollectStarRewardDisplayer(2));
        templates.Register(RewardUIType.CardCollect_Coin, () => new CommonRewardDisplayer());
    }

    /// <summary>Pays the album's reward, if it is due, and shows it in place of the current page.</summary>
    public static void ClaimAlbumReward()
    {
        // EventFinish marks the album as paid, so a second call gets null and shows nothing.
        // Claiming in the popup then jumps to the NewFrame page.
        if (CardCollectDataMgr.Instance.EventFinish() is { } reward)
            PopupManager.ShowCommonRewardPopup(reward, jumpTo: true);
    }

    /// <summary>Closes a page that has found nothing to show, once it has finished opening.</summary>
    internal static async Flow CloseEmpty(PopupPage page)
    {
        await Flow.Frame();
        await PopupManager.WhenIdle();
        // Another page may have come on top during the waits, and this call closes whichever page
        // is current, hence the check.
        if (page.IsOnTop)
            await PopupManager.CloseCurrentPageAsync();
    }
}
