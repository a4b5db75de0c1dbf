/*
 * Covers the start of a level with either the dog and a tip or, during the one-to-one event, a
 * duel display. ShowMe chooses the content before the base class shows the page, and FadeMe later
 * removes whichever is up. The two share the static IsFirstShowLoad flag and the
 * oneToOneLoadDisplayer field, through which FadeMe learns whether the duel has been shown yet.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Level;

namespace Gemvault.App;

/// <summary>The loading screen before a level: the level's background, with the dog showing a tip.</summary>
public sealed class LoadPopupDisplayer : PopupPage
{
    private const float fadeTime = 0.2f;
    private const float DuelSeconds = 1;
    private const float DogScale = 1.5f;

    private readonly Backdrop gameBG = new();
    private readonly Node items = new();
    private readonly Sprite bubble = new("ui/bubble")
    {
        Size = new(860, 280),
        CornerScale = 1.3f,
        Pivot = new(0.5f, 0),
        Y = 10,
    };
    private readonly WaitingDog dog = new() { Y = -480 };
    private readonly Label tip = new DarkText(54)
    {
        Wraps = true,
        MaxWidth = 760,
        MaxHeight = 230,
        Anchor = new(0.5f, 0.5f),
    };
    private readonly Label loadText = new LightText(60, "Common_Loading_Label") { Anchor = new(0.5f, 0), Y = 190 };
    private OneToOneLoadDisplayer? oneToOneLoadDisplayer;

    public LoadPopupDisplayer()
    {
        enterType = EnterType.None;
        bubble.Children.Add([
            new Sprite("ui/bubble_tail")
            {
                Anchor = new(0.5f, 0),
                Y = -8,
                UniformScale = 1.3f,
            },
            tip,
        ]);
        items.Children.Add([dog, bubble]);
        Children.Add([gameBG, items, loadText]);
    }

    public override void ShowMe()
    {
        gameBG.Picture = GameBgSwitcher.Current;
        // While the flag is still set, the page opens with a tip even during the event, and FadeMe
        // brings in the duel afterwards.
        if (OneToOneDataMgr.Instance.IsEventOnGoing() && !OneToOneDataMgr.IsFirstShowLoad)
            ShowDuel();
        else
            ShowTip();
        base.ShowMe();
    }

    /// <summary>Fades out everything but the background, on which the level then appears.</summary>
    public async Flow FadeMe()
    {
        if (OneToOneDataMgr.Instance.IsEventOnGoing())
        {
            OneToOneDataMgr.IsFirstShowLoad = false;
            // Null means that ShowMe chose the tip. The duel then gets one second here and one
            // below, two in all; a duel that was up from the start gets only the second one.
            if (oneToOneLoadDisplayer is null)
            {
                ShowDuel();
                await Flow.Delay(DuelSeconds);
            }
            await Flow.Delay(DuelSeconds);
        }
        await (oneToOneLoadDisplayer ?? items).FadeTo(0, fadeTime).Ease(Ease.InQuad);
        await loadText.FadeTo(0, fadeTime);
    }

    private void ShowTip()
    {
        tip.Key = LoadingTips.NextKey();
        dog.UniformScale = 0;
        bubble.UniformScale = 0;
        dog.ScaleTo(DogScale, 0.25f).Ease(Ease.OutBack);
        bubble.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Delay(0.05f);
        loadText.ScaleTo(1.06f, 0.6f).Oscillate();
    }

    private void ShowDuel()
    {
        items.IsActive = false;
        oneToOneLoadDisplayer = new OneToOneLoadDisplayer();
        // Taking the index of the loading text puts the duel in front of the background and behind
        // that text.
        Children.Insert(loadText.Index, oneToOneLoadDisplayer);
        oneToOneLoadDisplayer.ShowMe();
    }
}
