using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Pays and celebrates the completed decks, one with each click, and then leads on to the album's reward if that is due.</summary>
public sealed class CardDeckCompletePopup : PopupPage
{
    private const float Seconds = 0.3f;

    private readonly Ribbon titleImage = Parlour.Title("CardDeckCompletePopup_Title");
    private readonly CardDeckDisplayer deckDisplayer = new() { UniformScale = 2.3f, NameStyle = Theme.Light(Hue.Purple) };
    private readonly CardDeckProgressBar progressBar = new(new(520, 72), 130, 16);
    private readonly Node emblem = new() { Position = FromTopLeft.OfScreen(540, 640) };
    private readonly Node progressBarRoot = new() { Position = FromTopLeft.OfScreen(540, 1090) };
    private readonly Sprite finishMark = new Sprite("pass/done") { Position = FromTopLeft.OfScreen(720, 790) }.FitInto(200);
    private readonly LightText rewardText = new(54, "Common_Rewards_Label") { Position = FromTopLeft.OfScreen(540, 1130) };
    private readonly RewardUnit reward = new() { Position = FromTopLeft.OfScreen(540, 1340) };
    private readonly TapHint claimText = Parlour.Hint();
    private readonly Puppet conjurer = Parlour.Conjurer(FromTopLeft.OfScreen(280, 1650), 0.9f);
    private bool showsDeck;

    public CardDeckCompletePopup()
    {
        enterType = EnterType.None;
        emblem.Children.Add(deckDisplayer);
        progressBarRoot.Children.Add(progressBar);
        Children.Add([new Parlour(0.25f), Parlour.Spotlight(emblem.Position), new Confetti(), conjurer, .. Parts, new TapArea(OnClick)]);
    }

    private static CardCollectDataMgr Album => CardCollectDataMgr.Instance;

    private Node[] Parts => [titleImage, emblem, progressBarRoot, finishMark, rewardText, reward, claimText];

    public override void ShowMe()
    {
        base.ShowMe();
        Flow.Run(UpdateDisplay());
    }

    public override Flow HideMe()
    {
        HomeSceneUIManager.UpdateCoinCount();
        return base.HideMe();
    }

    public void OnClick()
    {
        if (Album.DeckCompleteCheck())
            Flow.Run(UpdateDisplay());
        else if (Album.EventFinishCheck())
            CardCollectPages.ClaimAlbumReward();
        else
            base.OnClickCloseBtn();
    }

    public override void OnClickCloseBtn() => OnClick();

    private static Tween Grow(Node node, float delay = 0) => node.ScaleTo(1, Seconds).Ease(Ease.OutBack).Delay(delay);

    private async Flow UpdateDisplay()
    {
        // Nothing is paid when it is shown again after a page above has closed; it then stays as it is.
        if (Album.ClaimDeckCompleteReward() is not { } prize)
        {
            if (!showsDeck)
                await CardCollectPages.CloseEmpty(this);
            return;
        }
        showsDeck = true;
        using var hold = ButtonBase.Hold();
        foreach (var part in Parts)
        {
            Stage!.Tweens.Kill(part);
            part.UniformScale = 0;
        }
        deckDisplayer.UpdateDisplay(Album.CompleteDeckID);
        progressBar.Init(Album.CompleteDeckID, 0);
        reward.SetProp(prize);
        await Celebrate();
    }

    private async Flow Celebrate()
    {
        _ = Grow(titleImage);
        _ = Grow(emblem, 0.1f);
        await Grow(progressBarRoot, 0.2f);
        await progressBar.FinishAnimation();
        await progressBarRoot.ScaleTo(0, Seconds).Ease(Ease.InBack);

        AudioManager.PlayAudio("c_goal_finish");
        Parlour.Cast(conjurer);
        emblem.Children.Insert(0, new Particles("confetti") { DestroysWhenDone = true });
        _ = emblem.PunchScale(0.14f, 0.5f, 4);
        await Grow(finishMark);

        _ = Grow(rewardText);
        _ = Grow(reward, 0.1f);
        claimText.PopIn(Seconds, 0.2f);
        await Flow.Delay(0.2f + Seconds);
    }
}
