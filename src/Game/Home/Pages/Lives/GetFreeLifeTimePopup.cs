using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Home;

/// <summary>
/// The gift of the day for a player without lives: some time in which losing costs none. It closes by flying to the counter of lives,
/// and there whoever has opened it hands it out.
/// </summary>
public sealed class GetFreeLifeTimePopup : PopupPage
{
    private const float Dark = 0.88f,
        HeroSize = 1.7f,
        SizeAtGoal = 0.24f;

    private readonly Celebration light = new();
    private readonly Ribbon titleTex = new(Hue.Purple, "GetFreeLifeTimePopup_Title") { Size = new(900, 174), Y = 560 };
    private readonly LightText explanation = new(46, "GetFreeLifeTimePopup_Text")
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

    public GetFreeLifeTimePopup()
    {
        enterType = EnterType.None;
        Children.Add([
            light,
            titleTex,
            explanation,
            new Node
            {
                Y = 60,
                UniformScale = HeroSize,
                Children = { rewardCom },
            },
            tapTex,
            lifeDisplayer,
            new TapArea(OnClickCloseBtn),
        ]);
    }

    /// <summary>Shows the gift. The action hands it out when it has arrived.</summary>
    public void SetReward(CommonReward reward, Action closeCall)
    {
        onCloseAction = closeCall;
        rewardCom.SetRewardData(reward);
        titleTex.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        rewardCom.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Delay(0.2f);
        explanation.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(0.4f);
        tapTex.Come(0.25f, delay: 0.7f);
    }

    public override void ShowMe()
    {
        Y = UserDataManager.TopMargin ? -84 : 0;
        base.ShowMe();
        ResetUI();
    }

    public void ResetUI()
    {
        Shade = Dark;
        foreach (Node thing in (Node[])[titleTex, explanation, rewardCom, tapTex])
        {
            Stage!.Tweens.Kill(thing);
            (thing.UniformScale, thing.Alpha) = (0, 1);
        }
        (light.Alpha, rewardCom.Position, rewardCom.IsActive) = (1, default, true);
        (lifeDisplayer.Alpha, lifeDisplayer.IsActive) = (1, false);
    }

    public override async Flow HideMe()
    {
        if (onCloseAction is { } handOut)
        {
            onCloseAction = null;
            await Give(handOut);
        }
        await base.HideMe();
    }

    private async Flow Give(Action handOut)
    {
        HomeSceneUIManager.ChangeLockTouchState(true);
        try
        {
            AudioManager.PlayAudio("c_reward_get");
            lifeDisplayer.IsActive = !HomeSceneUIManager.Exist;
            await FlyTo(HomeSceneUIManager.LifeIconTrans ?? lifeDisplayer.Icon);
            handOut();
            if (HomeSceneUIManager.Exist)
                await ArriveAtHome();
            else
                await ArriveInLevel();
        }
        finally
        {
            HomeSceneUIManager.ChangeLockTouchState(false);
        }
    }

    /// <summary>The screen comes out of the dark, so that the player sees where the gift goes.</summary>
    private async Flow FlyTo(Node goal)
    {
        foreach (Node thing in (Node[])[titleTex, explanation, rewardCom])
            Stage!.Tweens.Complete(thing);
        _ = titleTex.FadeTo(0, 0.2f);
        _ = explanation.FadeTo(0, 0.2f);
        tapTex.Pop();
        await rewardCom.ScaleTo(1.1f, 0.2f).Loop(2, backAndForth: true);
        Shade = 0;
        _ = light.FadeTo(0, 0.2f);
        rewardCom.FadeAmount();
        _ = rewardCom.ScaleTo(SizeAtGoal, 0.38f);
        await rewardCom.MoveWorldTo(goal.WorldPosition, 0.4f).Ease(Ease.InBack);
        rewardCom.IsActive = false;
    }

    private async Flow ArriveAtHome()
    {
        HomeSceneUIManager.ShowHomeEffect(rewardCom.WorldPosition, parentRoot: this);
        HomeSceneUIManager.ShakeLife();
        await Flow.Delay(0.6f);
    }

    /// <summary>The page has a counter of its own here, which shows for a moment how long the gift lasts.</summary>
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
