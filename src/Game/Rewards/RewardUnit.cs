using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>One animated reward: it appears, waits in its slot, and flies to its target on the home screen when it is claimed.</summary>
public class RewardUnit : Node
{
    private const float LifeScaleAtTarget = 0.5f;
    private const float LifePause = 0.3f;
    private const float Bend = 100;
    private const float BobHeight = 12;
    private const float DrawBack = 1.1f;

    private readonly RewardFlightSetting setting = FlightSettings.Current.RewardUnit;

    public RewardUnit()
        : this(new CommonRewardCom { HasAmountBelow = true }) { }

    protected RewardUnit(Node view)
    {
        View = view;
        Children.Add([effect, view]);
    }

    public CommonRewardCom? rewardItem => View as CommonRewardCom;

    /// <summary>The glow behind it, until it is claimed.</summary>
    public Node effect { get; } =
        new()
        {
            Children =
            {
                new Sprite("fx/glow")
                {
                    Size = new(420, 420),
                    Alpha = 0.4f,
                    Blend = Blend.Screen,
                },
                new Particles("twinkle") { UniformScale = 1.6f },
            },
        };

    /// <summary>The counter that its coins fly to; null for <see cref="RewardManager.rewardCoins"/>.</summary>
    public RewardCoinsDisplayer? rewardCoins { get; set; }
    public CommonReward commonReward { get; private set; } = new();

    /// <summary>The world position at which it comes to rest.</summary>
    public Vector2 targetPos { get; private set; }
    public float delayTime { get; private set; }

    /// <summary>Called with <see cref="propID"/> when it has been claimed.</summary>
    public Action<int>? OnComplete { get; set; }
    public int propID { get; set; }

    protected Node View { get; }

    public void SetProp(CommonReward reward, bool noNum = false)
    {
        commonReward = reward;
        rewardItem?.SetRewardData(reward, noNum);
    }

    public void SetTargetPos(Vector2 newPos) => targetPos = newPos;

    public void SetDelayTime(float time) => delayTime = time;

    public void HideMe() => UniformScale = 0;

    public virtual bool IsCoin() => commonReward.type == RewardType.coin;

    /// <summary>Grows and moves to <see cref="targetPos"/>.</summary>
    public async Flow Animation_Show()
    {
        _ = this.MoveWorldTo(targetPos, setting.appearTime).Delay(delayTime).Ease(Ease.OutBack);
        await this.ScaleTo(1, setting.appearTime).Delay(delayTime).Ease(Ease.OutBack);
        if (IsDestroyed)
            return;
        _ = View.MoveBy(new(0, BobHeight), 1.1f).Oscillate();
    }

    /// <summary>Flies to its target on the home screen; coins fly to their counter one by one.</summary>
    public Flow Animation_Claim() => Claim(HomeTarget, FlyStraight);

    /// <summary>Claims a life: the heart pauses for a moment before it flies.</summary>
    public Flow Animation_ClaimLife() => Claim(HomeTarget, PauseAndFly);

    public Flow Animation_DailyClaim() => Claim(HomeTarget, FlyInArc);

    /// <summary>Flies to a given world position instead of the home screen's target.</summary>
    public Flow Animation_Claim_BuildEvent(Vector2 targetPosOverride) => Claim(targetPosOverride, FlyStraight);

    private bool IsLife => commonReward.type is RewardType.life or RewardType.lifeTime;
    private Vector2? HomeTarget => (IsLife ? HomeSceneUIManager.LifeIconTrans : HomeSceneUIManager.LevelBtn)?.WorldPosition;

    private async Flow Claim(Vector2? target, Func<Vector2, Flow> fly)
    {
        _ = effect.FadeTo(0, 0.1f);
        if (IsCoin())
            await ClaimCoins();
        else
            await ClaimItem(target, fly);
        OnComplete?.Invoke(propID);
        Destroy();
    }

    private async Flow ClaimCoins()
    {
        _ = this.ScaleTo(0, 0.2f).Delay(delayTime).Ease(Ease.InBack);
        if ((rewardCoins ?? RewardManager.Instance?.rewardCoins) is not { } coins)
            return;
        await coins.CoinGo(commonReward.value, RewardManager.CalCoinStartPos(this), null, delayTime);
    }

    private async Flow ClaimItem(Vector2? target, Func<Vector2, Flow> fly)
    {
        await this.ScaleTo(1, setting.appearTime).Delay(delayTime).Ease(Ease.OutBack);
        if (IsDestroyed)
            return;
        if (target is { } position)
        {
            rewardItem?.FadeAmount();
            _ = this.ScaleTo(1.2f, 0.2f).Loop(2, backAndForth: true);
            await fly(position);
            if (IsDestroyed)
                return;
            Arrive(position);
        }
        Stage!.Tweens.Complete(this);
    }

    private void Arrive(Vector2 position)
    {
        if (IsLife)
            HomeSceneUIManager.ShowHomeEffect(position);
        else
            HomeSceneUIManager.ShowLevelEffect();
        AudioManager.PlayAudio("g_reward_add");
        if (IsLife)
            HomeSceneUIManager.ShakeLife();
        else
            HomeSceneUIManager.ShakeLevelBtn();
    }

    /// <summary>Draws back a little, and then flies.</summary>
    private Flow FlyStraight(Vector2 position) => this.MoveWorldTo(position, setting.flyTime).Ease(Ease.InBack, DrawBack);

    private async Flow PauseAndFly(Vector2 position)
    {
        await Flow.Delay(LifePause);
        if (IsDestroyed)
            return;
        _ = this.ScaleTo(LifeScaleAtTarget, setting.flyTime);
        await FlyStraight(position);
    }

    private Flow FlyInArc(Vector2 position)
    {
        var start = WorldPosition;
        float bend = start.Y > position.Y ? Bend : -Bend;
        var path = new KnotPath(start, (start + position) / 2 + new Vector2(0, bend), position);
        // The path begins at the start, so drawing back continues it in a straight line.
        var away = (path.At(0.1f) - start) * 10;
        return this.TweenValue(0, 1, setting.flyTime, t => WorldPosition = t < 0 ? start + away * t : path.At(t))
            .Ease(Ease.InBack, DrawBack);
    }
}
