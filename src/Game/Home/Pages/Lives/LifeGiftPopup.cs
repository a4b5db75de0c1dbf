using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Home;

/// <summary>A gift of unlimited lives. On closing, it flies to the lives counter and is granted.</summary>
public abstract class LifeGiftPopup : PopupPage
{
    private const float RewardScale = 1.7f;
    private const float ScaleAtTarget = 0.24f;

    private readonly Celebration light = new();
    private readonly Ribbon titleTex;
    private readonly LightText explanation = new(46)
    {
        Y = -430,
        Wraps = true,
        MaxWidth = 860,
    };
    private readonly CommonRewardCom rewardCom = new() { HasAmountBelow = true };
    private readonly TapHint tapTex = new();
    private readonly LifeDisplayer lifeDisplayer = new()
    {
        Anchor = new(0.5f, 1),
        Y = -130,
        UniformScale = 1.3f,
    };
    private Action? onCloseAction;

    protected LifeGiftPopup(Ribbon title, string textKey)
    {
        titleTex = title;
        titleTex.Size = new(900, 174);
        titleTex.Y = 560;
        explanation.Key = textKey;
        enterType = EnterType.None;
        Children.Add([
            light,
            titleTex,
            explanation,
            new Node
            {
                Y = 60,
                UniformScale = RewardScale,
                Children = { rewardCom },
            },
            tapTex,
            lifeDisplayer,
            new TapArea(OnClickCloseBtn),
        ]);
    }

    protected Label Title => titleTex.Title;

    /// <summary>The light behind the gift, which fades when the gift flies.</summary>
    protected Node Backdrop => light;

    /// <summary>The <see cref="PopupPage.Shade"/> until the gift flies.</summary>
    protected float ShadeAlpha { get; init; } = 0.88f;

    /// <summary>How long the lives counter stays on the home screen after the gift has reached it, before it fades.</summary>
    protected float CounterSeconds { get; init; } = 0.1f;

    /// <summary>Shows the gift. <paramref name="closeCall"/> grants it, and runs when it reaches the counter.</summary>
    public void SetReward(CommonReward reward, Action closeCall)
    {
        onCloseAction = closeCall;
        rewardCom.SetRewardData(reward);
        titleTex.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        rewardCom.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Delay(0.2f);
        explanation.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(0.4f);
        tapTex.PopIn(0.25f, delay: 0.7f);
    }

    public override void ShowMe()
    {
        Y = UserDataManager.TopMargin ? -84 : 0;
        base.ShowMe();
        ResetUI();
    }

    public void ResetUI()
    {
        Shade = ShadeAlpha;
        foreach (Node node in (Node[])[titleTex, explanation, rewardCom, tapTex])
        {
            Stage!.Tweens.Kill(node);
            node.UniformScale = 0;
            node.Alpha = 1;
        }
        light.Alpha = 1;
        rewardCom.Position = default;
        rewardCom.IsActive = true;
        lifeDisplayer.Alpha = 1;
        lifeDisplayer.IsActive = false;
    }

    public override async Flow HideMe()
    {
        if (onCloseAction is { } grant)
        {
            onCloseAction = null;
            await FlyAndGrant(grant);
        }
        await base.HideMe();
    }

    private async Flow FlyAndGrant(Action grant)
    {
        using var touchLock = new TouchLock();
        AudioManager.PlayAudio("c_reward_get");
        lifeDisplayer.IsActive = true;
        if (HomeSceneUIManager.LifeIconTrans is { } homeIcon)
            LiftCounter(homeIcon);
        await FlyTo(HomeSceneUIManager.LifeIconTrans ?? lifeDisplayer.Icon);
        grant();
        if (HomeSceneUIManager.Exist)
            await ArriveAtHome();
        else
            await ArriveInLevel();
    }

    /// <summary>Lays the popup's counter over that of the home screen, which the shade or another page covers.</summary>
    private void LiftCounter(Node homeIcon)
    {
        lifeDisplayer.UniformScale = 1;
        lifeDisplayer.Size = homeIcon.Parent!.Size;
        lifeDisplayer.WorldPosition = homeIcon.Parent.WorldPosition;
    }

    /// <summary>Flies the gift to the counter and removes the shade, so that the player sees where it goes.</summary>
    private async Flow FlyTo(Node target)
    {
        foreach (Node node in (Node[])[titleTex, explanation, rewardCom])
            Stage!.Tweens.Complete(node);
        _ = titleTex.FadeTo(0, 0.2f);
        _ = explanation.FadeTo(0, 0.2f);
        tapTex.PopOut();
        await rewardCom.ScaleTo(1.1f, 0.2f).Loop(2, backAndForth: true);
        Shade = 0;
        _ = light.FadeTo(0, 0.2f);
        rewardCom.FadeAmount();
        _ = rewardCom.ScaleTo(ScaleAtTarget, 0.38f);
        await rewardCom.MoveWorldTo(target.WorldPosition, 0.4f).Ease(Ease.InBack);
        rewardCom.IsActive = false;
    }

    private async Flow ArriveAtHome()
    {
        HomeSceneUIManager.ShowHomeEffect(rewardCom.WorldPosition, parentRoot: this);
        HomeSceneUIManager.ShakeLife();
        lifeDisplayer.UpdateLifeDisplay();
        _ = lifeDisplayer.PunchScale(0.1f, 0.5f, 8);
        await Flow.Delay(CounterSeconds);
        await lifeDisplayer.FadeTo(0, 0.5f);
    }

    /// <summary>A level has no lives counter, so the popup briefly shows its own.</summary>
    private async Flow ArriveInLevel()
    {
        HomeSceneUIManager.ShowHomeEffect(rewardCom.WorldPosition, parentRoot: this);
        _ = lifeDisplayer.PunchScale(0.1f, 0.5f, 8);
        await Flow.Delay(0.05f);
        lifeDisplayer.UpdateLifeDisplay();
        await Flow.Delay(1);
        await lifeDisplayer.FadeTo(0, 0.5f);
    }
}
