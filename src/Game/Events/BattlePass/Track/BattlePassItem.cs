/*
 * Shows one tier and moves it from the stage last displayed to the current one. SetData takes both
 * stages from the model and draws the row with the older, so newly earned keys stay hidden until
 * the popup's replay calls TweenSlider. From then on Refresh and the rail use the current stage.
 * Clicks are answered according to the state of the cell, and a claim goes first to the popup
 * through claimRewardEvent and then to the model. The row's tweens are started on the row itself,
 * so StopAnimations can end them together when it is hidden or filled again.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using static Gemvault.Events.BattlePassCellState;

namespace Gemvault.Events;

/// <summary>
/// One tier of the track: its number on the rail between the free and the paid reward. It first shows the keys that were last seen,
/// and the earned ones when the replay reaches it.
/// </summary>
public class BattlePassItem : Node
{
    public const float RowHeight = 280;

    private const float MarkerSeconds = 0.5f;
    private const float TipExtraWidth = 150;

    /// <summary>
    /// The top pivot hangs this piece from the row's centre down to the next row's, with 2 units of
    /// overlap. A tier's rail is therefore the stretch that leads away from it, and it fills
    /// downwards.
    /// </summary>
    private readonly Sprite passSlider = new("pass/rail_fill")
    {
        Pivot = new(0.5f, 1),
        Size = new(28, RowHeight + 2),
        FillKind = FillKind.FromTop,
    };
    private readonly Sprite starBg = new();
    private readonly LightText curIndexTex = new(50) { MaxWidth = 76 };
    private readonly Sprite tagImage1 = new("pass/tier_marker") { FillKind = FillKind.Radial };
    private readonly Sprite tagImage2 = new("pass/tier_marker") { FillKind = FillKind.Radial, FlipX = true };
    private readonly Node curTag;
    private int index;
    /// <summary>
    /// The stage the player saw last, which SetData draws. Comparing its curIndex with that of
    /// curStageInfo tells whether a tier was passed since, which decides if the marker's sounds
    /// play.
    /// </summary>
    private StageInfo lastStageInfo;
    private StageInfo curStageInfo;

    /// <param name="advanceFigure">What the paid side shows in place of its reward.</param>
    public BattlePassItem(Node? advanceFigure = null)
    {
        freeReward = new(false, OnClickFreeReward);
        advanceReward = new(true, OnClickAdvanceReward, advanceFigure);
        curTag = new Node { Children = { tagImage1, tagImage2 } };
        curTag.ScaleTo(1.06f, 0.8f).Oscillate();
        var badge = new SimpleButton
        {
            Name = "Tier",
            Size = new(124, 124),
            clickEvent = OnClickCenterLevel,
            Children = { starBg, curIndexTex },
        };
        Children.Add([passSlider, freeReward, advanceReward, curTag, badge]);
    }

    /// <summary>Raised with the world position of a claimed cell and its rewards.</summary>
    public event Action<Vector2, CommonReward[]>? claimRewardEvent;

    public BattlePassCell freeReward { get; }
    public BattlePassCell advanceReward { get; }

    protected static BattlePassDataMgr Model => BattlePassDataMgr.Instance;

    private BattlePassReward Tier => Model.GetBattlePassRewardByIndex(index);

    /// <summary>
    /// Must run before the other methods, and again at each showing, because the stages are read
    /// from the model only here.
    /// </summary>
    public virtual void SetData(int index)
    {
        // Old tweens end first, or a fill left from the previous showing would go on writing over
        // the values set below.
        StopAnimations();
        // Tier and StateOf both read this field, so it is set before the rewards are looked up.
        this.index = index;
        curStageInfo = Model.CurrentStage;
        lastStageInfo = Model.DisplayedStage;
        FillCurTag(1);
        freeReward.Reset(Tier.freeReward, Tier.freeBoxSprite);
        advanceReward.Reset(Tier.advancedReward, Tier.advancedBoxSprite);
        freeReward.Show(StateOf(freeReward, lastStageInfo));
        // While the unlock is still to be shown, the paid cell starts locked although the pass is
        // already active. The popup clears the flag after its replay, so it is still set when the
        // rows are filled.
        if (Model.IsAdvanced && Model.IsNeedShowAdvanceUnlock)
            ShowUnlockAni();
        else
            advanceReward.Show(StateOf(advanceReward, lastStageInfo));
        ShowTier(lastStageInfo);
        curTag.IsActive = index == lastStageInfo.curIndex;
    }

    /// <summary>Changes to the earned keys. If they pass the tier, its rail fills in the given time.</summary>
    public void TweenSlider(float time)
    {
        BattlePassCell[] cells = [freeReward, advanceReward];
        foreach (var cell in cells)
        {
            // The claim buttons are shrunk before the state changes, so that a reward that becomes
            // claimable doesn't show its button until the rail is full.
            cell.ClaimBtn.UniformScale = 0;
            Refresh(cell);
        }
        // A tier that isn't passed can't be claimable, so its buttons may stay at zero scale. Only
        // the rail, the badge and the marker are brought up to date, at once.
        if (index >= curStageInfo.curIndex)
        {
            RefreshSliderUI();
            return;
        }
        AudioManager.PlayAudio("c_progress_plus");
        // The rail runs on from its present fill. Its end releases the buttons and turns the badge
        // green, so the order seen is rail, then lock sound, then claim button.
        this.TweenValue(passSlider.FillAmount, 1, time, fill => passSlider.FillAmount = fill)
            .Ease(Ease.Linear)
            .OnEnd(() =>
            {
                foreach (var cell in cells)
                    cell.ClaimBtn.ScaleTo(1, 0.1f);
                AudioManager.PlayAudio("c_lock_unlock");
                RefreshSliderUI();
            });
    }

    /// <summary>Empties the marker of the tier in progress.</summary>
    public Flow HideCurTag()
    {
        if (lastStageInfo.curIndex < curStageInfo.curIndex)
            AudioManager.PlayAudio("e_pass_lineDisappear");
        // The marker is switched off only after the sweep, because ShowCurTag takes an active
        // marker as one that is already shown.
        return this.TweenValue(1, 0, MarkerSeconds, FillCurTag).OnEnd(() => curTag.IsActive = false);
    }

    protected override void OnHidden() => StopAnimations();

    protected virtual void OnClickAdvanceReward()
    {
        switch (advanceReward.State)
        {
            case UnClaim:
                AudioManager.PlayAudio("c_goal_finish");
                Claim(advanceReward);
                break;
            case Claimed:
                ShowTip(advanceReward, "BattlePass_RewardCollected");
                break;
            case Locked:
                AudioManager.PlayAudio("c_lock_shake");
                Vibration.SimpleVibrate(false);
                // A locked cell gives the same tip and shake as an unfinished one, after its own
                // sound and vibration.
                goto case UnFinish;
            case UnFinish:
                ShowWhatWaits(advanceReward, "BattlePass_AdvanceLockTip");
                advanceReward.ShakeLock();
                break;
        }
    }

    private void OnClickFreeReward()
    {
        // Locked has no case here, since StateOf gives that state only to paid cells.
        switch (freeReward.State)
        {
            case UnClaim:
                Claim(freeReward);
                AudioManager.PlayAudio("c_goal_finish");
                break;
            case Claimed:
                ShowTip(freeReward, "BattlePass_RewardCollected");
                break;
            case UnFinish:
                Vibration.SimpleVibrate(false);
                ShowWhatWaits(freeReward, "BattlePass_RewardLockTip");
                break;
        }
    }

    private void OnClickCenterLevel()
    {
        // Passed tiers need no hint. The current stage counts, even while the replay still shows
        // the row as unfinished.
        if (index < curStageInfo.curIndex)
            return;
        PopupManager.ShowTip(
            new()
            {
                context = LocalizationUtil.GetTextTableString("BattlePass_LockTip"),
                pos = starBg.WorldPosition,
                clickObj = starBg,
                offsetY = 50,
            }
        );
    }

    private static CommonTipParams TipAt(BattlePassCell cell) =>
        new()
        {
            pos = cell.WorldPosition,
            clickObj = cell,
            offsetX = cell.IsAdvance ? 150 : -150,
            offsetY = 60,
            isBattlePassAdvance = cell.IsAdvance,
        };

    private static void ShowTip(BattlePassCell cell, string textKey, float extraWidth = 0) =>
        PopupManager.ShowBattlePassTip(
            TipAt(cell) with
            {
                context = LocalizationUtil.GetTextTableString(textKey),
                extraWidth = extraWidth,
            }
        );

    /// <summary>Lists the contents of a chest, or says why a single reward is out of reach.</summary>
    private void ShowWhatWaits(BattlePassCell cell, string textKey)
    {
        // Two or more rewards are listed by their icons. One reward, an empty array or null fails
        // the pattern and gets the text tip instead.
        if (Tier.RewardsOf(cell.IsAdvance) is { Length: > 1 } rewards)
            PopupManager.ShowBattlePassTip(TipAt(cell) with { type = CommonTipType.Reward, rewards = rewards });
        else
            ShowTip(cell, textKey, TipExtraWidth);
    }

    private void Claim(BattlePassCell cell)
    {
        // The popup hears of the claim before the model records it, and Refresh comes last because
        // StateOf asks the model whether the reward is claimed.
        claimRewardEvent?.Invoke(cell.WorldPosition, Tier.RewardsOf(cell.IsAdvance));
        Model.ClaimReward(index, cell.IsAdvance);
        Refresh(cell);
    }

    /// <summary>
    /// The order of the tests matters: without the pass a paid cell is Locked even on a passed
    /// tier. With curIndex 3, tiers 0 to 2 are UnClaim or Claimed and tier 3, the one in progress,
    /// is UnFinish like those after it.
    /// </summary>
    private BattlePassCellState StateOf(BattlePassCell cell, StageInfo stage) =>
        cell.IsAdvance && !Model.IsAdvanced ? Locked
        : index >= stage.curIndex ? UnFinish
        : Model.IsClaimReward(index, cell.IsAdvance) ? Claimed
        : UnClaim;

    private void Refresh(BattlePassCell cell) => cell.Change(StateOf(cell, curStageInfo));

    private void ShowTier(StageInfo stage)
    {
        bool isPassed = index < stage.curIndex;
        passSlider.FillAmount = isPassed ? 1 : 0;
        starBg.Picture = isPassed ? "pass/tier_green" : "pass/tier_blue";
        curIndexTex.Style = Theme.Light(isPassed ? Hue.Green : Hue.Blue);
        // Tier 0 carries no number, so the badge of the first row stays blank.
        curIndexTex.Text = index > 0 ? $"{index}" : "";
    }

    private void RefreshSliderUI()
    {
        ShowTier(curStageInfo);
        if (index == curStageInfo.curIndex)
            ShowCurTag();
        else
            curTag.IsActive = false;
    }

    private void ShowCurTag()
    {
        // A marker that is still on belongs to a tier that was in progress before and after, so it
        // isn't swept in again.
        if (curTag.IsActive)
            return;
        if (lastStageInfo.curIndex < curStageInfo.curIndex)
            AudioManager.PlayAudio("e_pass_lineAppear");
        curTag.IsActive = true;
        FillCurTag(0);
        this.TweenValue(0, 1, MarkerSeconds, FillCurTag);
    }

    /// <summary>Each image draws one half of the marker.</summary>
    private void FillCurTag(float fill) => tagImage1.FillAmount = tagImage2.FillAmount = fill / 2;

    /// <summary>
    /// Opens the lock after 0.2 seconds and gives way to the real state 0.8 seconds later, when the
    /// claim button grows from nothing.
    /// </summary>
    private void ShowUnlockAni()
    {
        advanceReward.Show(Locked);
        new Sequence(this)
            .Wait(0.2f)
            .Call(advanceReward.OpenLock)
            .Wait(0.8f)
            .Call(() =>
            {
                advanceReward.ClaimBtn.UniformScale = 0;
                Refresh(advanceReward);
                advanceReward.ClaimBtn.ScaleTo(1, 0.3f);
            });
    }

    private void StopAnimations() => Stage?.Tweens.Kill(this);
}
