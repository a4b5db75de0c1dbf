using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>One reward that comes to its place, waits there, and flies to the player's things when it is claimed.</summary>
public class RewardUnit : Node
{
    private const float SizeAtGoal = 0.45f,
        LifePause = 0.3f,
        Bend = 100,
        Bob = 12,
        DrawBack = 1.1f;

    private readonly RewardFlightSetting setting = FlightSettings.Current.RewardUnit;

    public RewardUnit()
        : this(new CommonRewardCom { HasAmountBelow = true }) { }

    protected RewardUnit(Node view)
    {
        View = view;
        Children.Add([effect, view]);
    }

    public CommonRewardCom? rewardItem => View as CommonRewardCom;

    /// <summary>The light behind it, until it is claimed.</summary>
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

    /// <summary>The counter that its coins fly to; the reward manager's when there is none.</summary>
    public RewardCoinsDisplayer? rewardCoins { get; set; }
    public CommonReward commonReward { get; private set; } = new();

    /// <summary>Where on the stage it comes to rest.</summary>
    public Vector2 targetPos { get; private set; }
    public float delayTime { get; private set; }

    /// <summary>Called with the number when it has been claimed.</summary>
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

    /// <summary>Leaps from where it is to its place.</summary>
    public async Flow Animation_Show()
    {
        _ = this.MoveWorldTo(targetPos, setting.appearTime).Delay(delayTime).Ease(Ease.OutBack);
        await this.ScaleTo(1, setting.appearTime).Delay(delayTime).Ease(Ease.OutBack);
        if (IsDestroyed)
            return;
        AudioManager.PlayAudio("e_collection_targetFly");
        _ = View.MoveBy(new(0, Bob), 1.1f).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);
    }

    /// <summary>Flies to its place on the home screen; coins fly to their counter one by one.</summary>
    public Flow Animation_Claim() => Claim(Goal, FlyStraight);

    /// <summary>As a heart that stays for a moment and becomes smaller on its way.</summary>
    public Flow Animation_ClaimLife() =>
        Claim(
            Goal,
            async place =>
            {
                await Flow.Delay(LifePause);
                await FlyStraight(place);
            }
        );

    public Flow Animation_DailyClaim() => Claim(Goal, FlyInBow);

    /// <summary>Flies to another place than the home screen's.</summary>
    public Flow Animation_Claim_BuildEvent(Vector2 targetPosOverride) => Claim(targetPosOverride, FlyStraight);

    private bool IsLife => commonReward.type is RewardType.life or RewardType.lifeTime;
    private Vector2? Goal => (IsLife ? HomeSceneUIManager.LifeIconTrans : HomeSceneUIManager.LevelBtn)?.WorldPosition;

    private async Flow Claim(Vector2? goal, Func<Vector2, Flow> fly)
    {
        _ = effect.FadeTo(0, 0.1f);
        if (IsCoin())
            await ClaimCoins();
        else
            await ClaimThing(goal, fly);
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

    private async Flow ClaimThing(Vector2? goal, Func<Vector2, Flow> fly)
    {
        if (UniformScale < 1)
            await this.ScaleTo(1, setting.appearTime).Delay(delayTime).Ease(Ease.OutBack);
        else
            await Flow.Delay(delayTime);
        if (IsDestroyed)
            return;
        if (goal is { } place)
        {
            await fly(place);
            if (IsDestroyed)
                return;
            Arrive(place);
        }
        Stage!.Tweens.Complete(this);
        await this.ScaleTo(0, 0.08f);
    }

    private void Arrive(Vector2 place)
    {
        if (IsLife)
            HomeSceneUIManager.ShowHomeEffect(place);
        else
            HomeSceneUIManager.ShowLevelEffect();
        AudioManager.PlayAudio("g_reward_add");
        if (IsLife)
            HomeSceneUIManager.ShakeLife();
        else
            HomeSceneUIManager.ShakeLevelBtn();
    }

    /// <summary>Draws back a little, and then flies.</summary>
    private Flow FlyStraight(Vector2 place)
    {
        SetOut();
        return this.MoveWorldTo(place, setting.flyTime).Ease(Ease.InBack, DrawBack);
    }

    private Flow FlyInBow(Vector2 place)
    {
        SetOut();
        var start = WorldPosition;
        float bend = start.Y > place.Y ? Bend : -Bend;
        var path = new KnotPath(start, (start + place) / 2 + new Vector2(0, bend), place);
        return this.Number(0, 1, setting.flyTime, t => WorldPosition = path.At(t)).Ease(Ease.InQuad);
    }

    /// <summary>Swells and leaves its amount behind. It is small when it arrives.</summary>
    private void SetOut()
    {
        rewardItem?.FadeAmount();
        new Sequence(this)
            .Append(this.ScaleTo(1.2f, setting.flyTime * 0.35f))
            .Append(this.ScaleTo(SizeAtGoal, setting.flyTime * 0.65f).Ease(Ease.InQuad));
    }
}
