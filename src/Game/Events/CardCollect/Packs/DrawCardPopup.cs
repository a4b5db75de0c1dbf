using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>
/// Shows the packs of <see cref="CardCollectDataMgr.PackQueue"/>, one after the other. Their cards are in the album already. A click opens
/// the pack, collects its cards, or skips whatever is moving.
/// </summary>
public sealed partial class DrawCardPopup : PopupPage
{
    private const float PackScale = 1.2f;
    private const float CardDistance = 324;

    private readonly Parlour parlour = new();
    private readonly Node packVFX2 = Parlour.Spotlight(FromTopLeft.OfScreen(540, 840));
    private readonly Puppet conjurer = Parlour.Conjurer(FromTopLeft.OfScreen(540, 1544));
    private readonly Ribbon newSeasonTitleRoot = Parlour.Title("DrawCardPopup_First_Title");
    private readonly Ribbon stdTitleRoot = Parlour.Title("DrawCardPopup_Title");
    private readonly Puppet packAnimation = new("cards/pack") { Position = FromTopLeft.OfScreen(540, 840), UniformScale = PackScale };
    private readonly Particles trailVFX = new("packTrail");
    private readonly Particles trailVFX2 = new("packTear");

    /// <summary>Holds the cards while they are in the pack, between its inside and its front.</summary>
    private readonly Node cardsRoot = new() { UniformScale = 1 / PackScale };

    /// <summary>Holds the cards that have left the pack, and all effects of this pack.</summary>
    private readonly Node table = new();

    /// <summary>Holds the lights behind the new cards.</summary>
    private readonly Node lights = new();
    private readonly TapHint tapToOpen = Parlour.Hint("Common_TapToOpen");
    private readonly TapHint tapToClaim = Parlour.Hint();
    private OpenedPack pack = new(0, []);
    private AnimateCard[] animateCards = [];

    public DrawCardPopup()
    {
        enterType = EnterType.None;
        packAnimation.Part("cards").Children.Add(cardsRoot);
        packAnimation.Part("trail").Children.Add(trailVFX);
        packAnimation.Part("rip").Children.Add(trailVFX2);
        Children.Add([parlour, packVFX2, conjurer, lights, newSeasonTitleRoot, stdTitleRoot, packAnimation, SideLabel(), table]);
        Children.Add([tapToOpen, tapToClaim, new TapArea(OnClick)]);
    }

    /// <summary>How a pack is presented.</summary>
    public enum DisplayMode
    {
        Standard,

        /// <summary>The starting pack of a round has a title of its own, and does not fly in.</summary>
        FirstPack,
    }

    /// <summary>The steps of opening a pack, in order.</summary>
    public enum PackAnimationState
    {
        FlyingIn,
        Idle,
        Opening,
        CardFlying,
        CardFlipping,

        /// <summary>The cards lie face up.</summary>
        Idle2,
        Hiding,
        Finish,
    }

    /// <summary>How the next pack is shown.</summary>
    public static DisplayMode Mode
    {
        get => Stage.Current.Get<Choice>().Mode;
        set => Stage.Current.Get<Choice>().Mode = value;
    }

    public PackAnimationState animationState { get; private set; } = PackAnimationState.Finish;

    public override void ShowMe()
    {
        base.ShowMe();
        // A page above has closed: the pack that was being shown goes on.
        if (animationState != PackAnimationState.Finish)
            return;
        if (CardCollectDataMgr.PackQueue.TryDequeue(out var next))
        {
            ShowPack(next);
            return;
        }
        Stage!.Log.Info("QueueEmpty");
        packAnimation.IsActive = false;
        Flow.Run(CardCollectPages.CloseEmpty(this));
    }

    public void OnClick()
    {
        switch (animationState)
        {
            case PackAnimationState.FlyingIn:
                WaitClosed();
                break;
            case PackAnimationState.Idle:
                TearOpen();
                break;
            case PackAnimationState.Opening or PackAnimationState.CardFlying or PackAnimationState.CardFlipping:
                SkipToCards();
                break;
            case PackAnimationState.Idle2:
                Flow.Run(CollectCards());
                break;
            case PackAnimationState.Hiding:
                Flow.Run(ClosePage());
                break;
        }
    }

    /// <summary>The back key acts as a click, so that no pack is passed over.</summary>
    public override void OnClickCloseBtn() => OnClick();

    /// <summary>Up to three cards lie in one row, more in two, of which the upper is the longer.</summary>
    private static Vector2 PlaceOf(int index, int count)
    {
        int upper = count <= 3 ? count : (count + 1) / 2;
        var (column, columns, y) = index < upper ? (index, upper, count <= 3 ? 780 : 560) : (index - upper, count - upper, 990);
        return FromTopLeft.OfScreen(540 + (column - (columns - 1) / 2f) * CardDistance, y);
    }

    private void ShowPack(OpenedPack next)
    {
        pack = next;
        bool isFirst = Mode == DisplayMode.FirstPack;
        newSeasonTitleRoot.IsActive = isFirst;
        stdTitleRoot.IsActive = !isFirst;
        ResetScale(stdTitleRoot, 1);
        ResetScale(tapToOpen, isFirst ? 1 : 0);
        ResetScale(tapToClaim, 0);
        tapToOpen.PopIn(0.2f);
        ResetSideLabel();
        parlour.Darken(0);
        trailVFX2.Stop();
        FillPack();
        if (isFirst)
            WaitClosed();
        else
            FlyIn();
    }

    private void FillPack()
    {
        packAnimation.IsActive = true;
        packAnimation.SetPartPicture("front", $"cards/pack_{pack.StarLevel + 1}");
        packAnimation.SetPartPicture("top", $"cards/pack_top_{pack.StarLevel + 1}");
        animateCards =
        [
            .. pack.Cards.Select((entry, i) => new AnimateCard(entry.Card, entry.IsNew, PlaceOf(i, pack.Cards.Count)) { Y = -i }),
        ];
        cardsRoot.IsActive = false;
        cardsRoot.Children.Add(Enumerable.Reverse(animateCards));
        lights.Children.Add(animateCards.Select(card => card.particle));
    }

    private void FlyIn()
    {
        animationState = PackAnimationState.FlyingIn;
        packAnimation.Play(Clip(1)).OnEnd(OnAnimationComplete);
        AudioManager.PlayAudio("g_bagOfTricks_flyIn");
        trailVFX.Restart();
        ShowSpotlight(false);
    }

    private void WaitClosed()
    {
        animationState = PackAnimationState.Idle;
        packAnimation.Play(Clip(4), loop: true);
        trailVFX.Stop();
        ShowSpotlight(true);
    }

    /// <summary>The pack's clips: 1 flies in, 2 opens, 3 vanishes and 4 waits.</summary>
    private string Clip(int number) => $"0{pack.StarLevel + 1}_{number}";

    private void ShowSpotlight(bool isOn)
    {
        Stage!.Tweens.Kill(packVFX2);
        packVFX2.FadeTo(isOn ? 1 : 0, 0.25f);
    }

    private void ResetScale(Node node, float scale)
    {
        Stage!.Tweens.Kill(node);
        node.UniformScale = scale;
    }

    private void Shrink(Node node)
    {
        Stage!.Tweens.Kill(node);
        node.ScaleTo(0, 0.2f);
    }

    /// <summary>Waits, and tells whether the same pack is still in the same state, which a click may have changed.</summary>
    private async Flow<bool> StaysFor(float seconds)
    {
        var (packBefore, stateBefore) = (pack, animationState);
        await Flow.Delay(seconds);
        return ReferenceEquals(pack, packBefore) && animationState == stateBefore;
    }

    /// <summary>Goes on with the next pack, or with a deck that the packs have completed, or closes.</summary>
    private async Flow ClosePage()
    {
        animationState = PackAnimationState.Finish;
        Mode = DisplayMode.Standard;
        Stage!.Tweens.Complete(sideLabelRoot);
        Stage.Tweens.Complete(tapToClaim);
        foreach (var node in table.Children.Concat(lights.Children).ToArray())
            node.Destroy();
        if (CardCollectDataMgr.PackQueue.Count > 0)
        {
            ShowMe();
            return;
        }
        await PopupManager.WhenIdle();
        if (!IsOnTop)
            return;
        if (!HomeSceneUIManager.DeckCompleteDelayCheck && CardCollectDataMgr.Instance.DeckCompleteCheck())
        {
            PopupManager.Show(CardCollectPages.DeckComplete, jumpTo: true);
            return;
        }
        await PopupManager.CloseCurrentPageAsync();
    }

    private sealed class Choice
    {
        public DisplayMode Mode;
    }
}
