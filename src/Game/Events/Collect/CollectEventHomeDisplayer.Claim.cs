/*
 * Presents a reached box on a panel in the middle of the screen and waits for the player's click.
 * OpenBox brings up the panel and moves the box to it, and OnClickGetReward starts the claim,
 * which pays through the model, flies the reward away and brings the next box to the bar. The
 * panel field links the two halves: WaitForClaim completes when it is null again. OpenBox needs
 * the model still at the presented box, whereas the claim needs it one box further.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

// Presenting one reached box in the middle of the screen, and claiming it.
public sealed partial class CollectEventHomeDisplayer
{
    /// <summary>The scales at which a single reward and a chest are presented.</summary>
    private const float RewardScale = 3.8f;
    private const float ChestScale = 6;
    private const float JumpSeconds = 0.6f;

    /// <summary>Stands in for the bar's still chest once that has landed.</summary>
    private readonly RewardChest chest = new()
    {
        UniformScale = 0.32f,
        Y = -42,
        IsActive = false,
    };
    /// <summary>
    /// Set from the opening of a box until its claim has ended, also when the claim fails, so that
    /// the walk along the trail can go on.
    /// </summary>
    private CollectEventBoxGetRewardDisplayer? boxRewardDisplayer;
    private bool isClaiming;

    /// <summary>Where a single reward is presented, and where the next box appears.</summary>
    private Vector2 centerPos => bar.ToLocal(HomeSceneUIManager.Instance!.WorldPosition);

    /// <summary>Completes when the player has claimed the presented box and the next one has taken its place on the bar.</summary>
    public Flow WaitForClaim() => Flow.Until(() => boxRewardDisplayer is null);

    private async Flow OpenBox()
    {
        // Has to be read before the model passes the box, or the next box would be presented
        // instead.
        var box = CollectDataMgr.GetCollectEventRewardByIndex(model.NextRewardIndex);
        var panel = new CollectEventBoxGetRewardDisplayer(box.IsChest) { Clicked = OnClickGetReward };
        boxRewardDisplayer = panel;
        HomeSceneUIManager.Instance!.Children.Add(panel);
        panel.ShowBg();
        // Lifts the box above the panel, which would otherwise cover it. The claim sets the order
        // back to null.
        rewardCom.Order = HomeRewardPanel.PanelOrder + 1;
        AudioManager.PlayAudio("c_progress_finish");
        _ = rewardCom.ScaleTo(box.IsChest ? ChestScale : RewardScale, JumpSeconds);
        await rewardCom.JumpTo(bar.ToLocal(panel.BoxPos), box.IsChest ? 700 : 500, 1, JumpSeconds);
        if (!box.IsChest)
            return;
        Flow.Run(BurstOpen(box));
        // The jump has taken 0.6 seconds, so the rewards leave the chest 0.4 seconds later, one
        // second after the jump began. The chest's opening runs meanwhile.
        await Flow.Delay(1 - JumpSeconds);
        Flow.Run(panel.SetAllReward(box.Rewards, chest.SpawnPoint.WorldPosition));
    }

    private async Flow BurstOpen(CollectEventReward box)
    {
        bar.Box.IsActive = false;
        chest.Skin = CollectDataMgr.EventConfigSO.ChestOf(box);
        chest.IsActive = true;
        await chest.Enter(RewardChest.BurstTime - 0.32f);
        AudioManager.PlayAudio("g_chest_open");
    }

    private void OnClickGetReward()
    {
        // A second click during the claim is ignored, so one box cannot start two claims.
        if (isClaiming || boxRewardDisplayer is not { } panel)
            return;
        isClaiming = true;
        AudioManager.PlayAudio("c_reward_get");
        Flow.Run(CollectRewardToTarget(panel));
    }

    private async Flow CollectRewardToTarget(CollectEventBoxGetRewardDisplayer panel)
    {
        using var touchLock = new TouchLock();
        try
        {
            // The model has already moved on: for presented box 2 the index is now 3, and 3 - 1
            // finds the box again.
            var box = CollectDataMgr.GetCollectEventRewardByIndex(model.NextRewardIndex - 1);
            // Paid before the animations, so that a box whose flight is cut short is not owed
            // again.
            model.ClaimPassedBoxes();
            await (box.IsChest ? ClaimChest(panel) : ClaimSingleReward(panel, box.Rewards[0]));
        }
        finally
        {
            // Clearing the panel releases WaitForClaim, so it comes only after the next box has
            // landed.
            boxRewardDisplayer = null;
            isClaiming = false;
            rewardCom.Order = null;
            panel.FadeOut();
            panel.Destroy(0.2f);
        }
        if (model.FinishFlag)
            rewardCom.IsActive = false;
        // The shown counts are refreshed after the flights, although the model was paid before
        // them.
        HomeSceneUIManager.UpdateCoinCount();
        HomeSceneUIManager.UpdateLife();
    }

    private async Flow ClaimChest(CollectEventBoxGetRewardDisplayer panel)
    {
        // After the last box there is no next one to bring, so the caller's cleanup follows at
        // once.
        if (model.FinishFlag)
            return;
        Vibration.SimpleVibrate(false);
        Flow.Run(panel.ClaimReward());
        _ = chest.Play("ani_finish");
        _ = rewardCom.ScaleTo(0, 0.4f);
        await Flow.Delay(2);
        await BringNextBox();
        AudioManager.PlayAudio("e_collection_targetFly");
    }

    private async Flow ClaimSingleReward(CollectEventBoxGetRewardDisplayer panel, CommonReward reward)
    {
        panel.FadeOut();
        if (reward.type == RewardType.coin)
        {
            _ = rewardCom.ScaleTo(0, 0.2f);
            await HomeSceneUIManager.CollectGetCoinRewardFly(reward.value, centerPos, bar);
        }
        if (!model.FinishFlag)
        {
            // Coins have already flown and only need a pause, lives go to the life icon, and other
            // rewards go to the level button.
            await (
                reward.type switch
                {
                    RewardType.coin => Flow.Delay(0.4f),
                    RewardType.life or RewardType.lifeTime => FlyToLives(),
                    _ => FlyToLevelButton(),
                }
            );
            await BringNextBox();
        }
        AudioManager.PlayAudio("e_collection_targetFly");
    }

    private async Flow FlyToLives()
    {
        var target = HomeSceneUIManager.LifeIconTrans!.WorldPosition;
        _ = rewardCom.ScaleTo(1, 0.5f);
        await rewardCom.MoveWorldTo(target, 0.5f).Ease(Ease.Flash);
        HomeSceneUIManager.ShowHomeEffect(target);
        HomeSceneUIManager.ShakeLife();
    }

    private async Flow FlyToLevelButton()
    {
        _ = rewardCom.ScaleTo(RewardScale / 2, 0.5f).Ease(Ease.InBack);
        await rewardCom.MoveWorldTo(HomeSceneUIManager.LevelBtn!.WorldPosition, 0.5f).Ease(Ease.InBack);
        HomeSceneUIManager.ShowLevelEffect();
        HomeSceneUIManager.ShakeLevelBtn();
    }

    /// <summary>The next box appears in the middle of the screen and jumps onto the bar.</summary>
    private Flow BringNextBox()
    {
        // Scaling is started without being awaited, and a tween still running would overwrite the
        // position and scale set below.
        Stage!.Tweens.Kill(rewardCom);
        rewardCom.Position = centerPos;
        rewardCom.UniformScale = 0;
        UpdateNewReward(isSmall: false);
        // The box grows for 0.4 seconds, then jumps and shrinks to the bar's scale together for
        // 0.5, which makes 0.9 in all.
        return new Sequence(rewardCom)
            .Append(rewardCom.ScaleTo(RewardScale, 0.4f))
            .Append(rewardCom.JumpTo(rightRewardPos, 100, 1, 0.5f))
            .Join(rewardCom.ScaleTo(1, 0.5f));
    }
}
