using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The collect event's bar on the home screen. It fills with the won pieces, and presents the boxes that they reach.</summary>
public sealed partial class CollectEventHomeDisplayer : SimpleButton
{
    /// <summary>Its draw order in the popup layer while it <see cref="IsLifted"/>.</summary>
    public const int LiftedOrder = HomeRewardPanel.PanelOrder - 1;

    private const string FillSound = "c_progress_plus";
    private const float FillSeconds = 0.5f;

    private readonly CollectDataMgr model = CollectDataMgr.Instance;
    private readonly CollectBar bar = new();
    private readonly Sprite targetEffect = new("fx/glow")
    {
        Size = new(300, 300),
        Tint = Theme.GlowGold,
        Blend = Blend.Screen,
        Alpha = 0,
    };
    private readonly Vector2 rightRewardPos;
    private float shownProgress;
    private bool isFilling;

    /// <summary>The last animation has filled the bar, so the next starts from an empty one.</summary>
    private bool fullFlag;

    public CollectEventHomeDisplayer()
    {
        Anchor = new(0.5f, 1);
        Position = new(204, -236);
        Size = bar.Size;
        clickEvent = () => PopupManager.Show(CollectPages.Current);
        rightRewardPos = rewardCom.Position;
        targetEffect.Position = rightRewardPos;
        bar.Children.Insert(0, targetEffect);
        rewardCom.Children.Add(chest);
        var leftTimer = new LightText(31) { Y = -8, MaxWidth = 190 };
        var plate = new Sprite("ui/counter")
        {
            Y = -58,
            Size = new(230, 66),
            CornerScale = 0.7f,
            Children = { leftTimer },
        };
        Children.Add([plate, bar]);
        this.EverySecond(() => leftTimer.Text = model.GetLeftTimeStr());
    }

    /// <summary>Whether it is drawn over the rest of the home screen, and its box over the box panel.</summary>
    public bool IsLifted
    {
        set
        {
            Layer = value ? Engine.Layer.PopupUICanvas : null;
            Order = value ? LiftedOrder : null;
        }
    }

    /// <summary>The current box, which leaves the bar when it is reached.</summary>
    private Node rewardCom => bar.BoxSlot;

    public void UpdateDisplay(int progress, int totProgress)
    {
        bar.Slider.Init(0, totProgress);
        ShowProgress(Math.Min(progress, totProgress));
        RefreshRewardInfo();
    }

    /// <summary>Pops the won pieces up at a world position, and flies them to the bar's token.</summary>
    public Flow CollectTween(Vector2 start) => ShowRedHat(new(CollectToken.CurrentPicture), bar.Token, model.WinPropNum, start);

    /// <summary>Fills the bar. If it gets full, the box jumps to the middle of the screen and waits to be claimed.</summary>
    public async Flow ProgressTween(int progress, int totProgress)
    {
        using var touchLock = new TouchLock();
        await FillBar(progress, totProgress);
        if (!fullFlag)
            return;
        ShowTargetEffect();
        await Flow.Delay(0.3f);
        await OpenBox();
        await Flow.Delay(0.2f);
    }

    /// <summary>Fills the bar for one box of a batch, which vanishes and shows a chest's contents.</summary>
    public async Flow ProgressTweenOther(int progress, int totProgress)
    {
        await FillBar(progress, totProgress);
        if (!fullFlag)
            return;
        ShowTargetEffect();
        AudioManager.PlayAudio("c_progress_finish");
        Flow.Run(ShowBoxJumpReward());
        await new Sequence(rewardCom).Append(rewardCom.ScaleTo(1.1f, 0.2f)).Append(rewardCom.ScaleTo(0, 0.2f));
    }

    /// <summary>Shows the next box of a batch.</summary>
    public Flow DoChangeTargetReward()
    {
        UpdateNewReward(isSmall: true);
        return rewardCom.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        StopFillFeedback();
        Stage?.Tweens.Kill(targetEffect);
        targetEffect.Alpha = 0;
    }

    private async Flow ShowRedHat(CollectFlyingObject piece, Node targetPos, int getNum, Vector2 start)
    {
        using var touchLock = new TouchLock();
        Children.Add(piece);
        piece.WorldPosition = start;
        HomeSceneUIManager.ShowHomeEffect(start, 1.5f, this);
        await piece.StartShow(targetPos, getNum);
        piece.Destroy();
        Stage!.Tweens.Complete(targetPos);
        _ = targetPos.PunchScale(0.1f, 0.5f, 8);
        HomeSceneUIManager.ShowHomeEffect(targetPos.WorldPosition, parentRoot: this);
    }

    /// <summary>Flashes a glow round the box.</summary>
    private void ShowTargetEffect()
    {
        Stage!.Tweens.Kill(targetEffect);
        new Sequence(targetEffect).Append(targetEffect.FadeTo(1, 0.1f)).Wait(0.3f).Append(targetEffect.FadeTo(0, 0.5f));
    }

    private void RefreshRewardInfo()
    {
        chest.IsActive = false;
        bar.Box.IsActive = true;
        bar.Box.Show(model.NextRewardIndex);
    }

    private void UpdateNewReward(bool isSmall)
    {
        RefreshRewardInfo();
        HomeSceneUIManager.ShowHomeEffect(rewardCom.WorldPosition, isSmall ? 0.8f : 1.5f, this);
        bool isChest = CollectDataMgr.GetCollectEventRewardByIndex(model.NextRewardIndex).IsChest;
        AudioManager.PlayAudio(isChest ? "g_chest_appear" : "e_collection_targetAppear");
    }

    private async Flow FillBar(int progress, int totProgress)
    {
        float start = fullFlag ? 0 : shownProgress;
        fullFlag = progress == totProgress;
        bar.Slider.Init(0, totProgress);
        ShowProgress(start);
        isFilling = true;
        AudioManager.PlayLoopAudio(FillSound);
        if (fullFlag)
            Vibration.SimpleLongVibrate(false, false);
        try
        {
            await bar.TweenValue(start, progress, FillSeconds, ShowProgress);
        }
        finally
        {
            StopFillFeedback();
        }
        if (!fullFlag)
            await Flow.Delay(0.5f);
    }

    /// <summary>Stops only what this bar has started: the looping sound is shared with other pages.</summary>
    private void StopFillFeedback()
    {
        if (!isFilling)
            return;
        isFilling = false;
        AudioManager.StopLoopAudio(FillSound);
        if (fullFlag)
            Vibration.Cancel();
    }

    private void ShowProgress(float progress)
    {
        shownProgress = progress;
        bar.Slider.ShowFractionalProgress(progress);
        UpdateProgressText();
    }

    private void UpdateProgressText() => bar.Slider.progressText.Text = $"{MathF.Ceiling(shownProgress)}/{bar.Slider.maxProgress}";

    private async Flow ShowBoxJumpReward()
    {
        var box = CollectDataMgr.GetCollectEventRewardByIndex(model.NextRewardIndex);
        if (!box.IsChest)
            return;
        // There is no room above the bar, so the contents spill out below it.
        var tip = new BattlePassClaimRewardTip
        {
            Position = rightRewardPos + new Vector2(-50, -170),
            Direction = new(-0.8f, -0.6f),
            UniformScale = 1.4f,
            Layer = Engine.Layer.PopupUICanvas,
            Order = LiftedOrder,
        };
        Children.Add(tip);
        await tip.ShowRewardTip(new() { rewards = box.Rewards }, isPlayAudio: false);
        tip.Destroy();
    }
}
