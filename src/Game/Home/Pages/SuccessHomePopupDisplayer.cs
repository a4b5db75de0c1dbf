/*
 * Celebrates a won level on the home page by flying a star into the star counter. ShowMe prepares
 * the ribbon, and DoCollectAnim, called separately, plays the flight, refreshes the home page and
 * then hides the popup itself. isShowFinish turns false in ShowMe and true again only at the end
 * of DoCollectAnim, so showing the popup without playing the animation leaves it false.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The star of a won level: it appears over the home page and jumps to the star counter.</summary>
public sealed class SuccessHomePopupDisplayer : PopupPage
{
    private const float Dip = -600;
    private const float ScaleAtTarget = 0.25f;

    private readonly Ribbon title = new(Hue.Blue, "SuccessHomePopup_Title") { Size = new(720, 140), Y = 420 };
    private readonly Node fStar;

    public SuccessHomePopupDisplayer()
    {
        enterType = EnterType.None;
        IsActive = false;
        IsTouchable = false;
        fStar = new Node
        {
            Layer = Engine.Layer.PopupUICanvas,
            Children =
            {
                new Sprite("fx/glow")
                {
                    Size = new(760, 760),
                    Tint = Theme.GlowGold,
                    Blend = Blend.Screen,
                },
                new Sprite("ui/star").FitInto(330),
                new Particles("twinkle") { UniformScale = 2 },
            },
        };
        Children.Add([title, fStar]);
    }

    /// <summary>False while the star is animating.</summary>
    public bool isShowFinish { get; private set; } = true;

    /// <summary>Shows the popup, with the ribbon in the colour of the won level's difficulty.</summary>
    public override void ShowMe()
    {
        isShowFinish = false;
        // The level counter has already moved past the won level: with CurrentLevelID 21 the
        // ribbon takes its colour from level 20. A level that cannot be loaded gives null and the
        // blue ribbon.
        var won = UserDataManager.LoadGameLevelById(UserDataManager.CurrentLevelID - 1, true);
        title.Hue = won?.levelType switch
        {
            GameLevel.Hard => Hue.Purple,
            GameLevel.SuperHard => Hue.Red,
            _ => Hue.Blue,
        };
        base.ShowMe();
    }

    /// <summary>Plays the star's animation. The star has already been granted.</summary>
    public async Flow DoCollectAnim()
    {
        AudioManager.PlayAudio("g_hammer_add");
        // Read once, before the flight; without a star icon the star heads for the zero position.
        var target = HomeSceneUIManager.StarIconTrans?.WorldPosition ?? Vector2.Zero;
        fStar.Position = new(0, 120);
        fStar.UniformScale = 0;
        title.UniformScale = 0;
        // The ribbon's tweens are not awaited and run beside the star's sequence. The ribbon
        // begins to shrink at 0.95 seconds, while the star is in flight.
        _ = title.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
        _ = title.ScaleTo(0, 0.2f).Ease(Ease.InBack).Delay(0.95f);
        // The jump starts after 0.3 + 0.2 + 0.02 = 0.52 seconds and lasts 0.6. The joined shrink
        // waits 0.2 and takes 0.4, so the star reaches its final size just as it lands.
        await new Sequence(fStar)
            .Append(fStar.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Append(fStar.ScaleTo(0.7f, 0.2f))
            .Wait(0.02f)
            .Append(fStar.JumpTo(ToLocal(target), Dip, 1, 0.6f).Ease(Ease.InFlash))
            .Join(fStar.ScaleTo(ScaleAtTarget, 0.4f).Delay(0.2f));
        // The counter and build button are refreshed after the landing, so the number changes when
        // the star arrives.
        HomeSceneUIManager.ShowHomeEffect(target);
        HomeSceneUIManager.ShakeHammer();
        HomeSceneUIManager.UpdateStarCount();
        HomeSceneUIManager.UpdateBuildButton();
        // Set before HideMe is awaited, so code that watches this flag need not wait for the page
        // to close.
        isShowFinish = true;
        await HideMe();
    }
}
