/*
 * Shows one step of the running chain as a gift box and carries out its claim. SetData binds the
 * box to a slot, from which come the step, the look and what a click does. A free step is granted
 * at once, while a paid one goes through Purchase and is marked in the event's record first. Both
 * meet in OnClaimEvent, which tells the owner what was claimed and then moves the chain on.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Shop;

/// <summary>One gift box of the endless pack. The box in slot 0 can be claimed or bought; the others are locked.</summary>
public sealed partial class EndlessPackItem : Node
{
    private readonly bool isWide;
    private readonly ClaimRewardDelegate claimRewardEvent;

    /// <summary>The boxes of slot 0, slot 1 and the further slots.</summary>
    private readonly string[] itemBgSprites;
    private readonly Sprite itemBg = new();

    /// <summary>Lies over <see cref="itemBg"/>, to blend from one box to another.</summary>
    private readonly Sprite yellowBg = new();
    private readonly Row rewardsRoot = new();
    private readonly PriceButton claimBtn;
    private readonly Puppet lockView = new("pass/lock") { UniformScale = 0.72f };
    private readonly Sprite completeTag = new Sprite("ui/check").FitInto(130);
    /// <summary>
    /// An empty step until the first SetData, so that the field is never null.
    /// </summary>
    private EndlessPackReward endlessRewardCfg = new();
    /// <summary>
    /// The slot, counted from the available step, and not the index in the chain, which is
    /// rewardIndex.
    /// </summary>
    private int itemIndex;

    /// <summary>It is moving into slot 0, and keeps its lock until that springs open.</summary>
    private bool isAboutToUnlock;

    /// <param name="isWide">The look of the second chain.</param>
    /// <param name="claimRewardEvent">Called when it is claimed.</param>
    public EndlessPackItem(bool isWide, ClaimRewardDelegate claimRewardEvent)
    {
        this.isWide = isWide;
        this.claimRewardEvent = claimRewardEvent;
        itemBgSprites = isWide
            ? ["offers/gift_wide_open", "offers/gift_wide_next", "offers/gift_wide_locked"]
            : ["offers/gift_open", "offers/gift_locked", "offers/gift_locked"];
        claimBtn = new PriceButton(isWide ? new(300, 120) : new(290, 104), OnClickClaimBtn);
        claimBtn.Position = isWide ? new(232, -44) : new(0, -140);
        completeTag.Position = claimBtn.Position;
        lockView.Position = claimBtn.Position + new Vector2(claimBtn.Width / 2 - 6, 22);
        rewardsRoot.Position = isWide ? new(-160, -36) : new(0, -2);
        itemBg.UniformScale = isWide ? 1 : 0.9f;
        // As a child of itemBg it shares its scale and place, so the two pictures cover each other
        // during a blend.
        itemBg.Children.Add(yellowBg);
        Children.Add([itemBg, rewardsRoot, claimBtn, lockView, completeTag]);
    }

    /// <summary>Hears which rewards were claimed, and where their card stands.</summary>
    public delegate void ClaimRewardDelegate(Vector2 worldPosition, CommonReward[] rewards);

    /// <summary>The index in the chain of the step that it shows.</summary>
    public int rewardIndex { get; private set; }

    /// <summary>
    /// Expects the event to exist for as long as a box is in use.
    /// </summary>
    private static EndlessPackEvent Pack => EndlessPackEvent.Instance!;

    private bool IsPaid => endlessRewardCfg.type == EndlessRewardType.Advance;

    /// <summary>
    /// Meaningful only for a paid step, so callers check IsPaid first.
    /// </summary>
    private Product Product => GameSDKConfig.Instance.GetProductInfoByKey(endlessRewardCfg.productKey);

    /// <summary>Shows the step that is this many places after the available one.</summary>
    public void SetData(int index)
    {
        Reset();
        itemIndex = index;
        // Past the end the chain loops: with 10 steps and step 9 available, slot 1 gives 10 % 10 +
        // 3 = 3.
        rewardIndex = Pack.GetItemIndex(index);
        endlessRewardCfg = Pack.GetEndlessConfigByIndex(rewardIndex);
        // The old picture must be saved before the next line replaces it; DoChangeBg blends from
        // it.
        yellowBg.Picture = itemBg.Picture;
        // Slots from 2 on share the last picture.
        itemBg.Picture = itemBgSprites[Math.Min(index, 2)];
        lockView.IsActive = index > 0 || isAboutToUnlock;
        // A locked box keeps its button, in blue, because a click on it explains the lock.
        claimBtn.buyBtn.Hue = index > 0 ? Hue.Blue : Hue.Green;
        claimBtn.Show(IsPaid ? PriceButton.LocalPrice(Product) : LocalizationUtil.GetTextTableString("Free"));
        ShowRewards();
    }

    private void Reset()
    {
        completeTag.IsActive = false;
        completeTag.UniformScale = 0;
        claimBtn.UniformScale = 1;
        // A fade still running would go on changing the alpha that is set next.
        Engine.Stage.Current.Tweens.Kill(yellowBg);
        yellowBg.Alpha = 0;
        lockView.Stop();
    }

    private void ShowRewards()
    {
        rewardsRoot.Children.Clear();
        // The order of the cases matters: a boxed step hides its contents even if it has only one
        // reward. An empty step falls to the last case and shows nothing.
        rewardsRoot.Children.Add(
            endlessRewardCfg switch
            {
                { bIsBox: true } => [ClosedBox()],
                { rewards: [var only] } => [SingleReward(only)],
                _ => [.. endlessRewardCfg.rewards.Select(OneOfSeveral)],
            }
        );
    }

    private SimpleButton ClosedBox()
    {
        var singleReward = new CommonRewardCom { UniformScale = isWide ? 0.78f : 0.62f };
        singleReward.SetBoxReward(endlessRewardCfg.boxSprite);
        // The button takes the scaled size, so that the touch area matches the picture as drawn.
        var button = new SimpleButton
        {
            Name = "Box",
            Size = singleReward.Size * singleReward.UniformScale,
            Children = { singleReward },
        };
        button.clickEvent = () => ShowBoxDetail(button);
        return button;
    }

    /// <summary>The picture, with its amount beside it.</summary>
    private Node SingleReward(CommonReward reward)
    {
        var view = new CommonRewardCom(reward) { X = -78, UniformScale = 0.46f };
        foreach (var amount in new[] { view.rewardNumType1, view.rewardNumType2 })
        {
            amount.FontSize = 124;
            amount.MaxWidth = 330;
            amount.Position = new(322, 0);
        }
        return new Node { UniformScale = isWide ? 1.36f : 1, Children = { view } };
    }

    private Node OneOfSeveral(CommonReward reward)
    {
        float size = isWide ? 150 : 102;
        var view = new CommonRewardEndlessCom();
        // A bundle among several rewards appears as a box with the step's picture; only the tip
        // for a closed box lists contents.
        if (reward.type == RewardType.bundle)
            view.SetBoxReward(endlessRewardCfg.boxSprite, reward, itemIndex);
        else
            view.SetRewardData(reward);
        return RewardGrid.Fit(view, size);
    }

    private void ShowBoxDetail(Node box)
    {
        var tip = new CommonTipParams
        {
            type = CommonTipType.Reward,
            rewards = EndlessPackEvent.Unpack(endlessRewardCfg),
            pos = box.WorldPosition,
            clickObj = box,
            offsetY = 60,
        };
        // The side depends on the slot: 0, 3 and 4 shift the tip by -150, the others by 150. The
        // wide look uses neither.
        bool opensLeft = itemIndex is 0 or 3 or 4;
        if (isWide)
            PopupManager.ShowTip(tip);
        else
            PopupManager.ShowBattlePassTip(tip with { offsetX = opensLeft ? -150 : 150, isBattlePassAdvance = !opensLeft });
    }

    private void OnClickClaimBtn()
    {
        // Only slot 0 can be claimed; the others answer with a hint and a shaking lock, and change
        // nothing.
        if (itemIndex > 0)
        {
            PopupManager.PopupText(LocalizationUtil.GetTextTableString("Endless_LockTip"));
            lockView.Play("pass_lock_shake");
            AudioManager.PlayAudio("c_lock_shake");
        }
        else if (!IsPaid)
        {
            // Grants the step before OnClaimEvent moves the chain on. The other way round, the
            // following step would be granted.
            Pack.ObtainReward();
            OnClaimEvent(EProductKey.None);
            ButtonBase.PopupModuleLog("claim");
        }
        else if (Purchase.Start(endlessRewardCfg.productKey, BuySuccess))
        {
            ButtonBase.PopupModuleLog("buy");
        }
    }

    private void BuySuccess(string productId, string orderId)
    {
        // Recorded before the purchase is completed. If the game closes before OnClaimEvent runs,
        // the event's next ActiveCheck finds the mark and moves the chain on.
        Pack.MarkPaid();
        Flow.Run(Purchase.Complete(endlessRewardCfg.productKey, OnClaimEvent));
    }

    /// <summary>
    /// Serves as the callback of a purchase and is called directly for a free step; the key is not
    /// used, as the step itself tells which case it is.
    /// </summary>
    private void OnClaimEvent(EProductKey key)
    {
        // The owner is told first, while this box still stands for the claimed step; ClaimReward
        // then advances the index and raises onClaimSuccess. A paid step reports its product's
        // rewards, a free one its own, unpacked.
        claimRewardEvent(WorldPosition, IsPaid ? Product.rewards : EndlessPackEvent.Unpack(endlessRewardCfg));
        Pack.ClaimReward();
        HomeSceneUIManager.UpdateLife();
    }
}
