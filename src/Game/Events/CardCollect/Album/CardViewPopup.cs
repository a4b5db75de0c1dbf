/*
 * Shows the card whose id is held in ShowCardFullID, set by the caller before the popup opens.
 * ShowMe draws the card, picks the spotlight or the hint by whether it is owned, and then starts
 * its animation.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>One card, large. A click anywhere closes it.</summary>
public sealed class CardViewPopup : PopupPage
{
    private const float CardScale = 3;

    private readonly Node spotlight = Parlour.Spotlight(new(0, 140));
    private readonly CardViewUnit card = new() { Y = 140, Rotation = -2 };
    private readonly LightText hintText = new(52, "CardViewPopup_Text")
    {
        Anchor = new(0.5f, 0),
        Y = 110,
        MaxWidth = 820,
        Wraps = true,
    };
    private readonly Node transformRoot;

    public CardViewPopup()
    {
        // The frame of a missing card is translucent, and its name would be lost on the dark stage.
        card.Children.Insert(
            0,
            new Sprite("")
            {
                Size = new(180, 200),
                Y = 10,
                Tint = Color.White,
            }
        );
        transformRoot = new Node { Fill = Vector2.Zero, Children = { spotlight, card, hintText } };
        var close = new CloseButton { Position = FromTopLeft.OfScreen(1000, 250) };
        Children.Add([new Parlour(0.35f), transformRoot, new TapArea(OnClickCloseBtn), close]);
    }

    /// <summary>The id of the card to show.</summary>
    public static string ShowCardFullID
    {
        // Until a card has been chosen, this falls back to the season's first one.
        get => Stage.Current.Get<Choice>().CardID ?? CardCollectDataMgr.CardUIInfoSO.cardFullID[0];
        set => Stage.Current.Get<Choice>().CardID = value;
    }

    public override void ShowMe()
    {
        transformRoot.Y = CardDeckViewPopup.RootY;
        CardCollectAnalytics.CardViewLog(ShowCardFullID);
        card.ShowMe(ShowCardFullID);
        // OwnedCard is set by the card's ShowMe, so these two lines must follow it.
        hintText.IsActive = !card.OwnedCard;
        spotlight.IsActive = card.OwnedCard;
        base.ShowMe();

        // The swing from an earlier opening may still be running and would compete with the new
        // tweens. Scale and angle are then reset, so each opening grows from 1.5 to 3 and swings
        // between -2 and 2 degrees.
        Stage!.Tweens.Kill(card);
        card.UniformScale = CardScale / 2;
        card.Rotation = -2;
        card.ScaleTo(CardScale, 0.3f).Ease(Ease.OutBack);
        card.RotateTo(2, 2.2f).Oscillate();
    }

    private sealed class Choice
    {
        public string? CardID;
    }
}
