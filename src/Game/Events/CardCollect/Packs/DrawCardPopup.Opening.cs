/*
 * Takes a pack from the opening click to cards that lie face up. TearOpen plays the opening clip,
 * whose events fan the cards out and whose end starts the flights; the last arrival starts
 * FlipCards, which leads to WaitForClaim. SkipToCards reaches the same end at once from any of
 * these states. The change of state then makes a pending StaysFor return false, so the interrupted
 * flow stops by itself.
 */
using Gemvault.Foundation;
using Gemvault.Kit;

namespace Gemvault.Events;

// The pack tears, its cards fan out, fly to their places and turn over.
public sealed partial class DrawCardPopup
{
    private const float TableDarkness = 0.25f;

    private int flyingCardsCount;

    private void TearOpen()
    {
        animationState = PackAnimationState.Opening;
        packAnimation.Play(Clip(2)).OnEvent(AnimationEventCheck).OnEnd(OnAnimationComplete);
        AudioManager.PlayAudio("e_card_bag_open");
        Parlour.Cast(conjurer);
        ShowSpotlight(false);
        parlour.Darken(TableDarkness);
        Shrink(tapToOpen);
    }

    private void AnimationEventCheck(string clipEvent)
    {
        switch (clipEvent)
        {
            case "1":
                trailVFX2.Restart();
                cardsRoot.IsActive = true;
                // Centres the fan on 0: four cards get the places -1.5, -0.5, 0.5 and 1.5.
                foreach (var (index, card) in animateCards.Index())
                    card.FanOut(index - (animateCards.Length - 1) / 2f);
                break;
            case "2":
                trailVFX2.Stop();
                break;
            default:
                Spawn("packOpen", packAnimation.Part("mouth"));
                ShowSpotlight(true);
                break;
        }
    }

    private void OnAnimationComplete()
    {
        // Both the fly-in and the opening clip end here, and the state tells them apart; after a
        // fly-in the pack waits for a click.
        if (animationState == PackAnimationState.Opening)
        {
            Flow.Run(StartCardsFly());
            return;
        }
        WaitClosed();
        Vibration.SimpleVibrate(false);
    }

    private async Flow StartCardsFly()
    {
        animationState = PackAnimationState.CardFlying;
        // Set before the first launch, because cards leave 0.2 s apart but fly for 0.5 s, so the
        // first lands while later ones are still leaving.
        flyingCardsCount = animateCards.Length;
        foreach (var card in animateCards)
        {
            card.FlyTo(table, OnCardFlyArrive);
            Vibration.SimpleVibrate(false);
            AudioManager.PlayAudio("e_weekly_4rankup_start");
            if (!await StaysFor(0.2f))
                return;
        }
    }

    private void OnCardFlyArrive()
    {
        flyingCardsCount--;
        // Only the last arrival goes on, and only if no skip has moved the state.
        if (flyingCardsCount > 0 || animationState != PackAnimationState.CardFlying)
            return;
        animationState = PackAnimationState.CardFlipping;
        packAnimation.Play(Clip(3));
        ShowSpotlight(false);
        Flow.Run(FlipCards());
    }

    /// <summary>The new cards turn over together, after the last duplicate.</summary>
    private async Flow FlipCards()
    {
        // Duplicates turn over by themselves on landing. The last card in the array lands last, so
        // if it is a duplicate the wait grows from 0.25 to 0.8 s.
        bool flipDelay = !animateCards[^1].isNewCard;
        Stage!.Log.Info($"Delay:{flipDelay}");
        bool isUndisturbed = await StaysFor(flipDelay ? 0.8f : 0.25f);
        AudioManager.PlayAudio("e_card_flip");
        if (!isUndisturbed)
            return;
        foreach (var card in animateCards.Where(card => card.isNewCard))
            card.Flip();
        if (animateCards.Any(card => card.isNewCard))
            Parlour.Cast(conjurer);
        if (await StaysFor(0.5f))
            WaitForClaim();
    }

    private void SkipToCards()
    {
        packAnimation.Stop();
        // Hides the pack until FillPack shows it again for the next one.
        packAnimation.IsActive = false;
        ShowSpotlight(false);
        foreach (var card in animateCards)
            card.OnSkip(table);
        WaitForClaim();
    }

    private void WaitForClaim()
    {
        animationState = PackAnimationState.Idle2;
        tapToClaim.PopIn(0.2f);
    }

    /// <summary>Plays an effect at a node. It ends with this pack at the latest.</summary>
    private void Spawn(string style, Node at) =>
        table.Children.Add(new Particles(style) { Position = table.ToLocal(at.WorldPosition), DestroysWhenDone = true });
}
