/*
 * Presents the super rainbow over the home screen. The caller adds the panel, awaits
 * DoSuperRainbowJumpToCenter and then destroys it. That method brings the picture to the middle
 * and waits for bContinueTweenProgress, which ClaimReward sets after a click has sent the picture
 * to the level button.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Presents the super rainbow when it has been switched on. A click sends it to the level button.</summary>
public sealed class SuperRainbowUnlockDisplayer : HomeRewardPanel
{
    private readonly Vector2 jumpToPos = FromTopLeft.OfScreen(540, 920);
    private readonly Sprite picture = new Sprite("powerups/superrainbow").FitInto(460);
    /// <summary>
    /// Carries the jump and the overall scale, while stretching and floating act on the picture
    /// inside it, so the tweens don't compete for one node's scale.
    /// </summary>
    private readonly Node rainbowIcon = new();
    private readonly Node showEff = new() { IsActive = false };
    private bool bContinueTweenProgress;

    public SuperRainbowUnlockDisplayer()
        : base("SuperRainbow_Unlock_Title", "TapToContinue")
    {
        var rays = new Sprite("fx/rainbow_rays") { Size = new(1300, 1300) };
        rays.RotateTo(-360, 30).Ease(Ease.Linear).Loop();
        showEff.Position = jumpToPos;
        showEff.Children.Add([new Celebration(), rays]);
        bgGroup.Children.Insert(1, showEff);
        rainbowIcon.Children.Add([picture, new Particles("twinkle") { UniformScale = 3 }]);
        Children.Add(rainbowIcon);
        Clicked = OnTapToContinue;
    }

    /// <summary>Jumps from a world position to the middle, and completes when the player has gone on.</summary>
    public async Flow DoSuperRainbowJumpToCenter(Vector2 startPos)
    {
        rainbowIcon.WorldPosition = startPos;
        rainbowIcon.UniformScale = 0.35f;
        ShowBg();
        // Keeps touches away until the jump is over; a click during it would start ClaimReward
        // while the sequence still moves the same node.
        using (new TouchLock())
        {
            // The jump takes 0.5 s and the four stretches 0.1 s each, 0.9 s in all. The effect is
            // inserted at 0.4 s, just before the landing.
            await new Sequence(rainbowIcon)
                .Append(rainbowIcon.JumpTo(jumpToPos, 600, 1, 0.5f))
                .Join(rainbowIcon.ScaleTo(0.9f, 0.5f))
                .Append(Stretch(0.9f))
                .Append(Stretch(1))
                .Append(Stretch(1.1f))
                .Append(Stretch(1))
                .Insert(0, new Sequence().Wait(0.4f).Call(ShowEffect));
        }
        picture.Floating();
        // OnSceneStart may hold a touch lock around this call. It has to be suspended here, or the
        // click that ends the wait could not arrive.
        await TouchLock.SuspendDuring(() => Flow.Until(() => bContinueTweenProgress));
    }

    private Tween Stretch(float height) => picture.ScaleTo(new Vector2(1, height), 0.1f);

    private void ShowEffect()
    {
        showEff.FadeIn();
        AudioManager.PlayAudio("e_collention_appear");
    }

    private void OnTapToContinue() => Flow.Run(ClaimReward());

    private async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        await HideBg();
        // Not awaited, so that the picture shrinks while it flies; both take 0.5 s.
        _ = rainbowIcon.ScaleTo(0.4f, 0.5f);
        await rainbowIcon.MoveWorldTo(HomeSceneUIManager.LevelBtn!.WorldPosition, 0.5f).Ease(Ease.InBack);
        HomeSceneUIManager.ShowLevelEffect();
        HomeSceneUIManager.ShakeLevelBtn();
        AudioManager.PlayAudio("g_reward_add");
        IsActive = false;
        bContinueTweenProgress = true;
        // Cleared only after the flight, because RefreshData leaves the home button's icon still
        // while the presentation is due.
        SuperRainbowDataMgr.Instance.ResetShowUnlockSuperRainbow();
    }
}
