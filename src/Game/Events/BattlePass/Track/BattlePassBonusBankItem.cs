/*
 * Shows the bank below the last tier in two steps: first as the player last saw it, then as the
 * earned keys have made it. SetData must come first, since it stores the current stage that the
 * replay methods and the click handler read. UnlockBonusBank serves a replay that crosses the last
 * tier, and RefreshData ends the replay. Both count the coins up from the amount on the slider. A
 * click claims the bank or tells why it cannot be claimed yet.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The end of the track: the bank that keys beyond the last tier fill with coins.</summary>
public sealed class BattlePassBonusBankItem : Node
{
    public const float RowHeight = 860;

    // The bank rises from its seat once the last tier is passed.
    private const float ClosedBoxY = -8;
    private const float OpenBoxY = 32;

    private readonly BattlePassDataMgr model = BattlePassDataMgr.Instance;
    private readonly Puppet box = new("pass/bank") { UniformScale = 0.9f };
    private readonly Puppet padlock = new("pass/lock") { Position = new(112, -78), UniformScale = 1.15f };
    private readonly SimpleProgressBar bonusBankSlider = new(Hue.Yellow) { Position = At(555, 702), Size = new(640, 52) };
    private readonly DarkText bonusBankText = new(32) { Wraps = true, MaxWidth = 820 };
    private readonly Sprite bonusCanClaimEff = new("fx/glow")
    {
        Size = new(480, 480),
        Tint = Theme.GlowGold,
        Blend = Blend.Screen,
        Children =
        {
            new Rays(10, 260, Color.White.WithAlpha(0.7f)),
            new Particles("twinkle") { UniformScale = 2.4f },
        },
    };
    private readonly Node unFinishRoot;
    private readonly Node finishedRoot;
    private readonly SimpleButton boxRoot;
    /// <summary>
    /// The stage by earned keys, read once in SetData; the displayed stage may lag behind it until
    /// the replay is over.
    /// </summary>
    private StageInfo curStageInfo;
    /// <summary>
    /// The amount last drawn, unrounded, from which the next count-up starts.
    /// </summary>
    private float shownCoins;

    public BattlePassBonusBankItem()
    {
        // The closed and the opened bank are separate groups, and the claim decides which one is
        // active.
        unFinishRoot = new Node { Children = { bonusCanClaimEff, box, padlock } };
        finishedRoot = new Node
        {
            Children =
            {
                new Sprite("chests/chest_bank_open").FitInto(270),
                new Sprite("pass/done") { Position = padlock.Position },
            },
        };
        boxRoot = new SimpleButton
        {
            Name = "Bank",
            Size = new(320, 300),
            clickEvent = OnClickReward,
            Children = { unFinishRoot, finishedRoot },
        };
        bonusBankSlider.Children.Add(new Sprite("ui/coin") { X = -320 }.FitInto(84));
        Children.Add([
            new Sprite("pass/bank_isle"),
            boxRoot,
            new Sprite("ui/panel_gold")
            {
                Position = At(540, 718),
                Size = new(920, 236),
                CornerScale = 0.7f,
            },
            new Ribbon(Hue.Purple, "BattlePass_Bank_Title") { Position = At(540, 604), Size = new(480, 112) },
            bonusBankSlider,
            bonusBankText,
        ]);
    }

    /// <summary>The world position that coins fly to.</summary>
    public Vector2 BoxPos => boxRoot.ToWorld(new(0, 60));

    private BattlePassBonusReward BonusCfg => model.GetBattlePassBonusBankConfig();

    /// <summary>Shows the keys that were last seen.</summary>
    public void SetData()
    {
        // A count-up left from an earlier showing would overwrite the amount set below.
        Stage!.Tweens.Kill(this);
        var lastStageInfo = model.DisplayedStage;
        curStageInfo = model.CurrentStage;
        padlock.Stop();
        box.Stop();
        Show(lastStageInfo);
        // Keeps the slider's range at 1 or more even when the configured coins are 0.
        bonusBankSlider.Init(0, Math.Max(1, BonusCfg.rewardCoinNum));
        // Only whole steps count: with one step done and keys towards the second, it still shows
        // the coins after 1 step.
        UpdateSliderText(BonusCfg.CoinsAfter(lastStageInfo.bonusBankCompleteIndex));
        padlock.IsActive = !model.IsAdvanced;
        // Glow and idle animation follow the stage last seen, so a bank filled since then lights
        // up only in RefreshData.
        bonusCanClaimEff.IsActive = lastStageInfo.isBonusBankAllComplete;
        if (lastStageInfo.isBonusBankAllComplete)
            box.Play("ani_idle_unlock", loop: true);
    }

    /// <summary>Changes to the earned keys, at the end of the replay.</summary>
    public void RefreshData()
    {
        Show(curStageInfo);
        // A claimed bank shows its opened picture, so there is nothing left to count up or light
        // up.
        if (model.HasClaimedBonusReward)
            return;
        if (curStageInfo.isCompleteAllNormal)
        {
            // Starts from the amount shown, so after UnlockBonusBank it carries on from where that
            // count has got to.
            TweenCoins();
            AudioManager.PlayAudio("c_progress_plus");
        }
        // A partly filled bank gets the count-up alone; the jump and the glow are kept for a full
        // one.
        if (!curStageInfo.isBonusBankAllComplete)
            return;
        AudioManager.PlayAudio("e_pass_bonusUnlock");
        bonusCanClaimEff.IsActive = true;
        box.Play("ani_jump");
        // Queued behind the jump, so the loop begins only when the jump has ended.
        box.Queue("ani_idle_unlock", loop: true);
    }

    /// <summary>Opens it when the replay has passed the last tier.</summary>
    public void UnlockBonusBank()
    {
        Show(curStageInfo);
        if (model.IsAdvanced)
        {
            // SetData has hidden the padlock of a paid track, so it is brought back for its
            // opening animation and hidden again at the end. Without the paid track it stays shut.
            padlock.IsActive = true;
            padlock.Play("pass_unlock").OnEnd(() => padlock.IsActive = false);
        }
        // The slider was hidden until now, so the count starts at nothing, whatever was drawn
        // before.
        UpdateSliderText(0);
        TweenCoins();
    }

    /// <summary>Bounces as a coin drops in.</summary>
    public void TakeCoin() => unFinishRoot.PunchScale(0.08f, 0.2f, 4);

    /// <summary>
    /// Turns layout coordinates, measured from the row's top left corner, into a position within a
    /// row of screen width and 860 in height.
    /// </summary>
    private static Vector2 At(float x, float y) => FromTopLeft.Of(new(Screen.Width, RowHeight), x, y);

    private void Show(StageInfo stage)
    {
        // Reads the claim from the model and not from the stage, so both stages show the same bank
        // after a claim.
        unFinishRoot.IsActive = !model.HasClaimedBonusReward;
        finishedRoot.IsActive = model.HasClaimedBonusReward;
        bonusBankSlider.IsActive = stage.isCompleteAllNormal;
        boxRoot.Y = stage.isCompleteAllNormal ? OpenBoxY : ClosedBoxY;
        RefreshBankText(stage);
    }

    private void RefreshBankText(StageInfo stage)
    {
        // Once the slider is visible the text gets less height and a smaller font, and moves to
        // make room for it.
        bonusBankText.MaxHeight = stage.isCompleteAllNormal ? 72 : 120;
        bonusBankText.FontSize = stage.isCompleteAllNormal ? 32 : 40;
        bonusBankText.Position = At(540, stage.isCompleteAllNormal ? 772 : 736);
        if (stage.isCompleteAllNormal)
            bonusBankText.SetKey(
                model.IsAdvanced ? "BattlePass_BonusTip2" : "BattlePass_BonusTip1",
                BonusCfg.smallTargetKey,
                BonusCfg.CoinsAfter(1)
            );
        else
            bonusBankText.Key = "BattlePass_BonusBankTip";
    }

    private void TweenCoins()
    {
        Stage!.Tweens.Kill(this);
        // The tween belongs to this node, which lets the kill above and the one in SetData stop
        // it.
        this.TweenValue(shownCoins, BonusCfg.CoinsAfter(curStageInfo.bonusBankCompleteIndex), 0.5f, UpdateSliderText);
    }

    private void UpdateSliderText(float coins)
    {
        shownCoins = coins;
        // Rounded up to show whole coins: 12.3 appears as 13, while the field keeps 12.3.
        bonusBankSlider.ShowFractionalProgress(MathF.Ceiling(coins));
    }

    private void OnClickReward()
    {
        // The order picks the message: a claimed bank comes first, then a missing paid track or
        // unpassed tiers, which share a tip, then a bank not yet full. Coins are presented only if
        // the model accepts the claim.
        if (model.HasClaimedBonusReward)
            ShowTip("BattlePass_RewardCollected");
        else if (!model.IsAdvanced || !curStageInfo.isCompleteAllNormal)
            ShowTip("BattlePass_AdvanceLockTip");
        else if (!curStageInfo.isBonusBankAllComplete)
            ShowTip("BattlePass_RewardLockTip");
        else if (model.ClaimBonusBankReward())
            ShowCoins();
    }

    private void ShowCoins() =>
        PopupManager.ShowCommonRewardPopup(
            new() { type = RewardUIType.BattlePassAdvance, rewards = model.GetBonusBankCanClaimRewards() },
            jumpTo: true
        );

    private void ShowTip(string textKey) =>
        PopupManager.ShowTip(
            new()
            {
                context = LocalizationUtil.GetTextTableString(textKey),
                pos = ToWorld(new(0, -100)),
                clickObj = this,
                tipDir = CommonTipDir.Up,
                offsetY = 250,
                extraWidth = 150,
            }
        );
}
