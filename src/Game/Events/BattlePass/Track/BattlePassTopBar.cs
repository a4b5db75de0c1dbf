/*
 * Shows progress as a bar that runs from 0 to the keys of one tier or bank step, next to that
 * step's number. InitTopData sets the last seen stage without motion, and the popup then awaits
 * ReplayTiers and, if the tiers are complete, ReplayBank. Both restart the bar for each step and
 * move it through FillTo. The field value carries the bar's position from one fill to the next.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The beam above the track: the keys towards the next tier or bank step, and its number.</summary>
internal sealed class BattlePassTopBar : Sprite
{
    private const float FillSeconds = 0.4f;

    private readonly BattlePassDataMgr model = BattlePassDataMgr.Instance;
    private readonly SimpleProgressBar battlePassTopSlider = new() { Position = new(-40, 9), Size = new(660, 60) };
    private readonly Puppet key = new("pass/key") { Position = new(-410, 9), UniformScale = 1.4f };
    private readonly ClosedChest target = new(140) { Position = new(310, 16) };
    private float value;

    public BattlePassTopBar()
        : base("pass/beam") =>
        Children.Add([
            battlePassTopSlider,
            key,
            target,
            new Sprite("pass/tier_blue") { Position = new(444, 9), Children = { curRewardLevel } }.FitInto(108),
        ]);

    /// <summary>The tier in progress, or the bank steps done.</summary>
    public Label curRewardLevel { get; } = new LightText(46) { MaxWidth = 66 };

    public void InitTopData(StageInfo stage)
    {
        // Ends a fill left over from an earlier showing, which would otherwise keep moving the
        // bar.
        Stage!.Tweens.Kill(this);
        ShowTarget(stage.isCompleteAllNormal);
        curRewardLevel.Text = $"{(stage.isCompleteAllNormal ? stage.bonusBankCompleteIndex : stage.curIndex)}";
        // Restart sets the bar to 0, so the progress is applied after it.
        Restart(stage.Target);
        SliderValueChange(stage.leftProgress);
    }

    /// <summary>Fills once for each tier that was passed, and then as far as the one in progress.</summary>
    public async Flow ReplayTiers(StageInfo from, StageInfo to, CancellationToken cancellation)
    {
        // From tier 2 to tier 4 the bar fills up twice, the number turns to 3 and then 4, and the
        // last fill stops at leftProgress. If every tier is passed, the loop simply runs out after
        // the last one.
        for (int tier = from.curIndex; tier < model.TierCount && !cancellation.IsCancellationRequested; tier++)
        {
            BattlePassAnalytics.LogEventUnloclReward();
            int keys = model.GetBattlePassRewardByIndex(tier).targetKeyNum;
            if (tier >= to.curIndex)
            {
                Restart(keys);
                await FillTo(to.leftProgress);
                return;
            }
            // The first passed tier isn't restarted, because the bar already stands at the
            // progress last seen and only has to fill the rest.
            if (tier > from.curIndex)
            {
                Restart(keys);
                _ = key.Play("animation");
            }
            await FillTo(keys);
            if (cancellation.IsCancellationRequested)
                return;
            AudioManager.PlayAudio("c_progress_finish");
            ShowNumber(tier + 1);
            await Flow.Delay(0.1f);
        }
    }

    /// <summary>Fills once for each bank step that was done, and then as far as the one in progress.</summary>
    public async Flow ReplayBank(StageInfo from, StageInfo to, CancellationToken cancellation)
    {
        var bank = model.GetBattlePassBonusBankConfig();
        ShowTarget(isBank: true);
        curRewardLevel.Text = $"{from.bonusBankCompleteIndex}";
        // When all steps were done before, the loop doesn't run and only the chest and the number
        // change.
        for (int step = from.bonusBankCompleteIndex; step < bank.Steps && !cancellation.IsCancellationRequested; step++)
        {
            bool isDone = step < to.bonusBankCompleteIndex;
            Restart(bank.smallTargetKey);
            if (isDone)
                _ = key.Play("animation");
            await FillTo(isDone ? bank.smallTargetKey : to.leftProgress);
            if (cancellation.IsCancellationRequested)
                return;
            AudioManager.PlayAudio("c_progress_finish");
            // The step in progress is the last to be filled, so the number stays at the steps
            // completed.
            if (!isDone)
                return;
            Vibration.SimpleVibrate(false);
            await Flow.Delay(0.3f);
            if (cancellation.IsCancellationRequested)
                return;
            ShowNumber(step + 1);
            await Flow.Delay(0.1f);
        }
    }

    private void ShowTarget(bool isBank) => target.Skin = isBank ? "chests/chest_bank" : "chests/chest_royal";

    private void ShowNumber(int number)
    {
        curRewardLevel.Text = $"{number}";
        // The parent is the badge in which the constructor placed the label, so it isn't null
        // here.
        curRewardLevel.Parent!.PunchScale(0.25f, 0.3f, 5);
        target.PunchScale(0.2f, 0.3f, 5);
        Particles.Play("arrive", target);
    }

    private void Restart(int maximum)
    {
        value = 0;
        // A tier without keys would give an empty range, so the maximum is at least 1.
        battlePassTopSlider.Init(0, Math.Max(1, maximum));
    }

    private Tween FillTo(int keys)
    {
        AudioManager.PlayAudio("c_progress_plus");
        // Each fill takes 0.4 seconds, however many keys it covers. It starts at value, so Restart
        // decides whether it begins at 0 or goes on.
        return this.TweenValue(value, keys, FillSeconds, SliderValueChange);
    }

    private void SliderValueChange(float keys)
    {
        value = keys;
        battlePassTopSlider.ShowFractionalProgress(keys);
    }
}
