using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop.Tests;

/// <summary>A player with the test store, at a home screen that has the offers and no other events.</summary>
public abstract class Shopper
{
    protected EventPlayer Player { get; private set; } = null!;

    protected TestKit Kit { get; set; } = null!;

    protected virtual Driver Game => Player.Game;

    protected static int Coins
    {
        get => UserDataManager.Coin;
        set => UserDataManager.Instance.userData.coins = value;
    }

    /// <summary>Begins to arrive at home. The default time is a Monday without a festival.</summary>
    protected void Arrive(int level, string localTime = "2030-03-04 12:00", params EventType[] events)
    {
        var clock = new DeviceClock(DateTimeOffset.Parse($"{localTime}Z"));
        Player = new EventPlayer(
            level,
            clock: clock,
            prepare: driver =>
            {
                var order = Configs.Get<EventOrder>();
                order.events =
                [
                    .. order.events.Intersect([EventType.StarterBundle, EventType.FestivalBundle, EventType.WeekendBundle, .. events]),
                ];
                CardSeason.KeepLocked();
                Kit = driver.AttachKit();
            }
        );
    }

    protected void WaitFor(string popup)
    {
        Game.Until(() => EventPlayer.Top == popup && ButtonBase.CanClick() && !PopupManager.IsBusy, what: popup);
        Game.Seconds(0.6f);
    }

    /// <summary>Clicks the buy button of a card, or the foremost one.</summary>
    protected void ClickBuy(string? card = null) =>
        Game.Tap(card is null ? Game.Find("Buy")! : PopupManager.CurrentPage!.Find<Bundle>(card)!.Find<TextButton>("Buy")!);

    /// <summary>Buys, pays and closes the thank-you popup.</summary>
    protected void Buy(string? card = null)
    {
        ClickBuy(card);
        Kit.Buy();
        WaitFor(ShopPages.Complete);
        Game.Tap("Continue_Button");
    }

    /// <summary>The shop's visible cards, in reading order.</summary>
    protected string Cards =>
        string.Join(
            ' ',
            PopupManager.CurrentPage!.SelfAndDescendants().OfType<Bundle>().Where(card => card.IsShown).Select(card => card.logName)
        );
}
