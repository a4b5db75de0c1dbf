/*
 * Runs the page from the click that claims the cards to the call that closes the pack.
 * CollectCards first swaps the duplicates for stars, if there are any, then sends the stars to the
 * side label and ends with ClosePage. Every timed step waits through StaysFor and gives up when it
 * returns false, because a click during Hiding has then run ClosePage already, which destroys what
 * lies on the table.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Events;

// The duplicates turn into stars, which fly into the label at the side; the new cards vanish into the album.
public sealed partial class DrawCardPopup
{
    private const float LabelAwayX = 200;
    private const float SlideSeconds = 0.2f;

    private readonly Node sideLabelRoot = new();
    private readonly Sprite sideLabel = new()
    {
        Size = new(400, 120),
        CornerScale = 0.8f,
        Y = -10,
    };
    private readonly Sprite starCollectPos = new Sprite("events/token_card_star") { X = -66 }.FitInto(96);

    private Node SideLabel()
    {
        sideLabelRoot.Children.Add([sideLabel, starCollectPos]);
        return new Node
        {
            Position = FromTopLeft.OfScreen(1080, 1400),
            UniformScale = 1.5f,
            Children = { sideLabelRoot },
        };
    }

    private void ResetSideLabel()
    {
        // A slide still running from the pack before would pull the label away from its starting
        // place.
        Stage!.Tweens.Kill(sideLabelRoot);
        sideLabelRoot.X = LabelAwayX;
        sideLabel.Picture = CardCollectDataMgr.CardUIInfoSO.labelImage;
    }

    private async Flow CollectCards()
    {
        // Must come before the first wait, since StaysFor compares with the state at its call. It
        // also makes the next click close the page instead of collecting twice.
        animationState = PackAnimationState.Hiding;
        var newCards = Array.FindAll(animateCards, card => card.isNewCard);
        var oldCards = Array.FindAll(animateCards, card => !card.isNewCard);
        CardCollectStar[] starList = [];
        Shrink(tapToClaim);
        if (oldCards.Length > 0)
        {
            Array.ForEach(oldCards, Shrink);
            Shrink(stdTitleRoot);
            _ = sideLabelRoot.MoveXTo(0, SlideSeconds);
            if (!await StaysFor(SlideSeconds))
                return;
            starList = Array.ConvertAll(oldCards, TurnIntoStar);
            AudioManager.PlayAudio("e_lava_numStop");
            Vibration.SimpleVibrate(false);
            if (!await StaysFor(0.3f))
                return;
        }

        foreach (var card in newCards)
        {
            card.particle.IsActive = false;
            Shrink(card);
        }
        foreach (var star in starList)
        {
            // Not awaited, so the flights overlap: three stars leave at 0, 0.1 and 0.2 s.
            Flow.Run(star.FlyTo(starCollectPos.WorldPosition, StarArriveVFX));
            if (!await StaysFor(0.1f))
                return;
        }
        if (!await StaysFor(0.1f))
            return;
        foreach (var card in newCards)
            Spawn("cardCollected", card);
        if (!await StaysFor(0.3f))
            return;

        if (oldCards.Length > 0)
        {
            // A star lands 0.7 s after its launch. For the last one the waits of 0.1, 0.1 and 0.3
            // s and this delay make 0.9 s, so the label is still there.
            _ = sideLabelRoot.MoveXTo(LabelAwayX, SlideSeconds).Delay(0.4f);
            if (!await StaysFor(0.4f + SlideSeconds))
                return;
        }
        await ClosePage();
    }

    private CardCollectStar TurnIntoStar(AnimateCard card)
    {
        Spawn("cardToStar", card);
        // The card's position can be copied as it is, because card and star are both children of
        // the table.
        var star = new CardCollectStar { Position = card.Position };
        table.Children.Add(star);
        star.Init(card.Card.Stars);
        return star;
    }

    private void StarArriveVFX()
    {
        Spawn("arrive", starCollectPos);
        starCollectPos.PunchScale(0.3f, 0.2f, 4);
        Vibration.SimpleVibrate(false);
    }
}
