/*
 * Holds the separate moves a box makes after a claim: the claimed one shrinks away, the next moves
 * up and unlocks, the others shift, and a last one grows in. The methods only animate; the step
 * shown changes through SetData, whose reset also undoes the button, check mark and blend left by
 * these moves.
 */
using Gemvault.Foundation;

namespace Gemvault.Shop;

// The moves of a claim. Those that end with 2 belong to the second chain.
public sealed partial class EndlessPackItem
{
    public void ShowUnlockAni()
    {
        AudioManager.PlayAudio("c_lock_unlock");
        isAboutToUnlock = false;
        lockView.IsActive = true;
        lockView.Play("pass_unlock");
        Particles.Play("arrive", lockView);
    }

    public async Flow ShowUnlockAni2()
    {
        await Flow.Delay(0.4f);
        ShowUnlockAni();
    }

    public Flow ShowClaimAni() => ShowClaimed(buttonSeconds: 0.2f);

    public Flow ShowClaimAni2() => ShowClaimed(buttonSeconds: 0.1f);

    public async Flow DoSecondAni(Vector2 target)
    {
        // Set before the move so that a SetData(0) during it still shows the lock, which
        // ShowUnlockAni then opens.
        isAboutToUnlock = true;
        yellowBg.Picture = itemBgSprites[0];
        // The open box fades in over the present one, so the look changes while it moves.
        yellowBg.Alpha = 0;
        _ = yellowBg.FadeTo(1, 0.4f);
        await this.MoveTo(target, 0.4f).Ease(Ease.OutBack);
        await Flow.Delay(0.1f);
        ShowUnlockAni();
    }

    public async Flow DoSecondAni2(Vector2 target)
    {
        await this.MoveTo(target, 0.4f);
        await Flow.Delay(1);
    }

    public Flow DoOtherAni(Vector2 target) => this.MoveTo(target, 0.5f).Ease(Ease.OutBack);

    public Flow DoOtherAni2(Vector2 target) => this.MoveTo(target, 0.4f);

    /// <summary>Blends from the box that it had before <see cref="SetData"/>.</summary>
    public void DoChangeBg()
    {
        // SetData has left the old picture here, invisible. Showing it fully and fading it out
        // uncovers the new box beneath.
        yellowBg.Alpha = 1;
        yellowBg.FadeTo(0, 1);
    }

    public async Flow DoLastAni(Vector2 target, Vector2 start)
    {
        // Starts from nothing at its entry point, and swells slightly past full size before
        // settling.
        Position = start;
        UniformScale = 0;
        _ = this.MoveTo(target, 0.3f);
        await this.ScaleTo(1.02f, 0.3f);
        await this.ScaleTo(1, 0.2f);
    }

    /// <summary>Rocks the box to draw attention.</summary>
    public void Wiggle() => this.PunchRotation(isWide ? 1.2f : 3.5f, 0.8f, 5);

    private async Flow ShowClaimed(float buttonSeconds)
    {
        await claimBtn.ScaleTo(0, buttonSeconds);
        completeTag.IsActive = true;
        await completeTag.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
        Particles.Play("stars", completeTag);
        await Flow.Delay(0.2f);
        // The whole box ends at scale 0. SetData does not restore that; DoLastAni does.
        await this.ScaleTo(0, 0.3f);
    }
}
