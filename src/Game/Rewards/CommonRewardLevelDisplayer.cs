/*
 * Stages the thousandth-level reward: SetAllReward silences the music and starts ShowAll, which
 * reveals the banner, the text and the reward units in steps while the buttons are locked. A tap
 * hides the hint and then runs the callback from SetAllReward. The popup answers by awaiting
 * ClaimReward, which flies away the units that AddUnit recorded, and then destroys the template.
 * OnHidden brings the music back.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>The reward template for every thousandth level.</summary>
public sealed class CommonRewardLevelDisplayer : CommonRewardUnitBase
{
    private const string Music = "BGM_common";
    private const float TapSeconds = 0.1f;

    private readonly Celebration celebration = new() { Position = FromTopLeft.OfScreen(540, 1190) };
    private readonly Puppet top = new("rewards/thousand_top") { Position = FromTopLeft.OfScreen(540, 430) };
    private readonly Puppet bottom = new("rewards/thousand_bottom") { Position = FromTopLeft.OfScreen(540, 1670) };
    private readonly Ribbon titleTrans = new(Hue.Yellow)
    {
        Size = new(900, 190),
        Position = FromTopLeft.OfScreen(540, 520),
        UniformScale = 0,
    };
    private readonly LightText rewardLevelTipTex = new(46)
    {
        Wraps = true,
        MaxWidth = 860,
        Y = 215,
    };
    private readonly Node centerTrans;
    private readonly Node rewardGroup;
    private readonly TapHint tapToClaim = new() { Position = FromTopLeft.OfScreen(540, 1800) };
    private Action? closeBtnClick;
    private bool isMusicStopped;

    public CommonRewardLevelDisplayer()
    {
        centerTrans = new Node
        {
            Position = FromTopLeft.OfScreen(540, 900),
            UniformScale = 0,
            Children = { rewardLevelTipTex },
        };
        rewardGroup = new Node { Fill = Vector2.Zero, Children = { celebration, top, bottom, titleTrans } };
        Children.Add([rewardGroup, centerTrans, tapToClaim, new TapArea(OnClickTapToClaim)]);
    }

    public override void SetAllReward(CommonRewardParams rewardParams, Action? buttonAction)
    {
        base.SetAllReward(rewardParams, buttonAction);
        closeBtnClick = buttonAction;
        AudioManager.PlayAudio("e_thousand_reward");
        AudioManager.StopBGM();
        isMusicStopped = true;
        // NextLevelID is already one past the level being rewarded: 1001 gives 1000 in both texts.
        int level = UserDataManager.NextLevelID - 1;
        titleTrans.Title.SetKey("Number", level);
        rewardLevelTipTex.SetKey("ThousandsLevel_Reward", level);
        Flow.Run(ShowAll());
    }

    public override async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        // The units sit in a layout under centerTrans, so only the tip text inside it is faded;
        // fading centerTrans itself would take the flying units with it.
        _ = rewardGroup.FadeTo(0, 0.2f);
        _ = rewardLevelTipTex.FadeTo(0, 0.2f);
        await ClaimUnits();
    }

    /// <summary>Restarts the music, however the popup was closed.</summary>
    protected override void OnHidden()
    {
        // The flag limits the restart to a template whose SetAllReward stopped the music, and
        // clearing it makes a repeated call do nothing.
        if (isMusicStopped)
            AudioManager.PlayBGM(Music);
        isMusicStopped = false;
    }

    private async Flow ShowAll()
    {
        // Held until the method ends, 0.4 + 0.4 + 0.2 + 0.3 = 1.3 seconds if it runs through; an
        // early return releases it too.
        using var hold = ButtonBase.Hold();
        foreach (var frame in new[] { top, bottom })
        {
            _ = frame.Play("ani_enter");
            _ = frame.Queue("ani_loop", loop: true);
        }
        _ = titleTrans.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        await Flow.Delay(0.4f);
        // The node can be destroyed during a wait, so this is checked before the next step touches
        // the children.
        if (IsDestroyed)
            return;
        _ = centerTrans.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        await Flow.Delay(0.4f);
        if (IsDestroyed)
            return;
        var layout = RewardLayout.Arch(commonRewardParams.rewards.Length, 300);
        layout.Y = -20;
        centerTrans.Children.Add(layout);
        foreach (var reward in commonRewardParams.rewards)
            _ = AddUnit(layout, reward).ScaleTo(1, 0.5f).Ease(Ease.OutBack);
        await Flow.Delay(0.2f);
        if (IsDestroyed)
            return;
        tapToClaim.PopIn(0.4f);
        await Flow.Delay(0.3f);
    }

    private void OnClickTapToClaim()
    {
        tapToClaim.PopOut(TapSeconds, 0.2f);
        Flow.Run(Claim());

        async Flow Claim()
        {
            // The hold must end before the callback: the popup's OnClickTapToContinue ignores
            // calls while ButtonBase.CanClick() is false, so a call inside the block would lose
            // the claim.
            using (ButtonBase.Hold())
                await Flow.Delay(TapSeconds);
            closeBtnClick?.Invoke();
        }
    }
}
