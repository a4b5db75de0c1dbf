/*
 * Decides how the simulated player reacts to the popup in front. OnPageShown runs when the
 * bookkeeper reports a page and sets the flags that later answers use up, while Answer runs once
 * per action and picks one response. Clicks go through Click, which also books what a button
 * costs; only the back key bypasses it. An answer of false means that nothing was done, so Act
 * waits a few steps before the next try.
 */
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

// Answering popups.
public sealed partial class Person
{
    /// <summary>The buttons that a player takes without thinking, the most inviting first.</summary>
    private static readonly string[] Invitations =
    [
        "Common_Claim_Button",
        "OneToOne_Start",
        "ChampionsLeagueEnterPopup_Enter_Button",
        "NewAreaPopup_Unlock_Button",
        "CardCollectNewFramePopup_Wear_Button",
        "Open3",
        "Continue_Button",
        nameof(TapArea),
    ];

    private bool isReviveWanted;
    private bool isShareUnread;

    /// <summary>The moments left in which a page may bring up more, before it is left.</summary>
    private int patience;

    private void OnPageShown(PopupPage page)
    {
        sights.Popup(page.Name);
        if (page is KartRaceMainPopup && page.All<Label>().Exists(label => label.Key == "KartRace_GameOver"))
            sights.Count("KartRace_GameOver");
        patience = page is BattlePassMainPopup ? 15 : 2;
        // The &= can only clear the flag: it survives the thank-you popup and the endless pack,
        // and any other page drops it.
        bookkeeper.IsPurchaseBooked &= page is Shop.ShopCompleteBuyPopupDisplayer or Shop.EndlessPackPopup;
        isShareUnread = page is CaveVentureSettlePopup;
        if (page is LevelEntryPage entry)
        {
            // OnLevelStarted ignores a level without a remembered entry page once NextLevelID is
            // above 1, so this must be set before play is clicked.
            entryPage = entry;
            tickedBoosters = [];
        }
        // Coins raise the limit: with 2000 of them, up to 8 + 4 = 12 open goals still seem worth a
        // revive.
        if (page is RevivePopupDisplayer)
            isReviveWanted = GoalsLeft <= 8 + UserDataManager.Coin / 500 && random.Chance(0.7f);
        if (page.IsOnTop && random.Chance(0.02f))
            curiosity = random.Int(1, 4);
    }

    /// <summary>
    /// Pages with something to book come before the curious clicks, which might otherwise close
    /// them unread.
    /// </summary>
    private bool Answer(PopupPage page)
    {
        if (page is SuccessGamePopupDisplayer)
            return ReadSuccess(page);
        if (page is Shop.ShopCompleteBuyPopupDisplayer)
            return CloseThanks(page);
        if (isShareUnread)
            return ReadShare(page);
        if (curiosity > 0 && !ledger.IsClosing && LookAround(page))
            return true;
        // In the last case, patience falls only when there was neither an offer nor an invitation
        // to click. Starting from 2, the third such answer leaves the page.
        return page switch
        {
            LevelEntryPage entry => EnterLevel(entry),
            RevivePopupDisplayer => ConsiderRevive(page),
            QuitPopupDisplayer => Click(page.Button("QuitPopup_Leave_Button")),
            BuyLifePopupDisplayer => RefillLives(page),
            BuyItemPopupDisplayer => random.Chance(0.6f) ? Click(page.Button("TextButton")) : Leave(page),
            _ => ConsiderOffer(page) || Click(InvitationOf(page)) || patience-- <= 0 && Leave(page),
        };
    }

    private Node? InvitationOf(PopupPage page) =>
        page.Button(Invitations) ?? PayablePin(page) ?? FreeGift(page) ?? (random.Chance(0.15f) ? MainButton(page) : null);

    private static TextButton? MainButton(PopupPage page) =>
        page.All<TextButton>().Find(button => button is { Hue: Hue.Green, Name: not "Buy" } && button.IsInReach());

    /// <summary>The cave's page counts the player's share up.</summary>
    private bool ReadShare(PopupPage page)
    {
        isShareUnread = false;
        game.Seconds(2.5f);
        // BookOnce, because a restart may show the same share again.
        ledger.BookOnce(
            new(
                page.Name,
                Account.Coins,
                page.All<Label>().Where(label => label.Parent is Sprite { Picture: "ui/panel_cave" }).Sum(Bookkeeper.NumberIn)
            )
        );
        return true;
    }

    /// <summary>
    /// A digit in the caption would be a price, so only a green button without one counts as free.
    /// </summary>
    private static TextButton? FreeGift(PopupPage page) =>
        page.All<TextButton>()
            .Find(button => button is { Name: "Buy", Hue: Hue.Green } && !button.Text.Any(char.IsAsciiDigit) && button.IsInReach());

    /// <summary>Takes a free refill; otherwise mostly stops playing until the lives are back.</summary>
    private bool RefillLives(PopupPage page)
    {
        if (page.Button("Free") is { } free)
            return Click(free);
        if (random.Chance(0.3f))
            return Click(page.Button("Common_Watch_Button"));
        if (UserDataManager.Coin > 3000 && random.Chance(0.3f))
            return Click(page.Button("BuyLifePopup_Refill_Button"));
        // With no tries left, EnterLevel leaves any entry page that is still open.
        if (!UserDataManager.HaveLife)
            TriesLeft = 0;
        return Leave(page);
    }

    /// <summary>Closes a page with its button or with the back key.</summary>
    private bool Leave(PopupPage page)
    {
        if (random.Chance(0.7f) && Click(page.Button("Close")))
            return true;
        // Reached also when the close button is missing or refuses the click.
        if (!page.IsOnTop || !CanClick)
            return false;
        game.Press(Key.Back);
        sights.Click(page.Name, "back key");
        return true;
    }
}
