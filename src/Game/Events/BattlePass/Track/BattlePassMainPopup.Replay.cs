/*
 * Plays the change from lastStageInfo to curStageInfo, which ShowMe sets before the replay starts.
 * The top bar counts through the tiers and, once they are complete, the bank steps; then the list
 * scrolls along the passed rows and fills them, and at last the bank opens or takes its coins.
 * Each part awaits the one before. StopReplay cancels the token, and the parts check it after
 * their waits, so a replay that was broken off starts nothing further.
 */
using Gemvault.Foundation;
using Gemvault.Kit;

namespace Gemvault.Events;

// The replay of the keys that were earned since the track was last seen.
public sealed partial class BattlePassMainPopup
{
    private const int FlyingCoins = 8;
    private const float SecondsPerRow = 0.4f;

    private StageInfo lastStageInfo;
    private StageInfo curStageInfo;

    /// <summary>The list's position, from 1 at the top to 0 at the bottom.</summary>
    private float ListPosition => 1 - scrollRect.Progress;

    private async Flow StartShowTween(CancellationToken cancellation)
    {
        await topBar.ReplayTiers(lastStageInfo, curStageInfo, cancellation);
        if (curStageInfo.isCompleteAllNormal && !cancellation.IsCancellationRequested)
            await topBar.ReplayBank(lastStageInfo, curStageInfo, cancellation);
        if (!cancellation.IsCancellationRequested)
            await ScrollAlongPassedRows(cancellation);
        if (curStageInfo.isCompleteAllNormal && !cancellation.IsCancellationRequested)
            await FillBank(cancellation);
    }

    private void StopReplay()
    {
        // The token stops the steps still to come, while the two lines below end the scrolling and
        // remove coins in mid-flight. Stage is used unchecked, so the popup must already be on a
        // stage.
        cancelTokenSource.Cancel();
        Stage!.Tweens.Kill(scrollRect);
        flights.Children.Clear();
    }

    /// <summary>The <see cref="ListPosition"/> that centres a row, even beyond the list's ends. The bank's is the bottom.</summary>
    private float GetItemNormalizedPos(int index) =>
        index >= battlePassItems.Count ? 0 : 1 - (-battlePassItems[index].Y - scrollRect.Height / 2) / Math.Max(1, scrollRect.MaxOffset);

    private void JumpTo(float position)
    {
        scrollRect.StopScrolling();
        // Rows near the ends give positions outside 0 to 1, which the list can't reach, so they
        // are clamped here.
        scrollRect.Progress = Math.Clamp(1 - position, 0, 1);
    }

    /// <summary>Each row fills in the time that the list took to reach it.</summary>
    private async Flow ScrollAlongPassedRows(CancellationToken cancellation)
    {
        int next = lastStageInfo.curIndex;
        // With a change from tier 2 to tier 5, passed is 3 and the scroll lasts 1.2 seconds. Rows
        // 2, 3 and 4 fill, and row 5 receives the marker.
        int passed = curStageInfo.curIndex - next;
        if (passed > 0)
            await battlePassItems[next].HideCurTag();
        if (cancellation.IsCancellationRequested)
            return;
        float sinceLastRow = 0;
        float target = GetItemNormalizedPos(curStageInfo.curIndex);
        await scrollRect.TweenValue(ListPosition, target, passed * SecondsPerRow, MoveTo).Ease(Ease.OutQuint);
        // Catches up on rows the scroll didn't trigger, such as the last ones, whose centring
        // position lies below 0. It includes the tier in progress, and it alone does the work if
        // the list had no need to move.
        while (!cancellation.IsCancellationRequested && next <= curStageInfo.curIndex && next < battlePassItems.Count)
            battlePassItems[next++].TweenSlider(0);

        void MoveTo(float position)
        {
            JumpTo(position);
            sinceLastRow += Stage!.Clock.Delta;
            // Positions fall as the list moves down, so a smaller value means that the row hasn't
            // reached the centre yet. One call starts one row at most.
            if (next >= battlePassItems.Count || GetItemNormalizedPos(next) < ListPosition)
                return;
            battlePassItems[next++].TweenSlider(sinceLastRow);
            sinceLastRow = 0;
        }
    }

    private async Flow FillBank(CancellationToken cancellation)
    {
        // A bank that was open already is jumped to. One that opens now is unlocked first and then
        // scrolled to.
        bool wasOpen = lastStageInfo.isCompleteAllNormal;
        if (wasOpen)
        {
            BattlePassAnalytics.LogEventFinishAll();
            JumpTo(0);
        }
        else
        {
            AudioManager.PlayAudio("c_lock_unlock");
            battlePassBonusBankItem.UnlockBonusBank();
            BattlePassAnalytics.LogEventUnloclReward();
            await scrollRect.TweenValue(ListPosition, 0, 0.3f, JumpTo);
        }
        // Coins fly only if at least one more bank step was completed.
        if (curStageInfo.bonusBankCompleteIndex > lastStageInfo.bonusBankCompleteIndex)
        {
            await FlyCoins(cancellation);
            if (cancellation.IsCancellationRequested)
                return;
            AudioManager.PlayAudio("e_pass_bonusPlus");
            Vibration.SimpleVibrate(false);
            await Flow.Delay(wasOpen ? 0.3f : 0);
        }
        if (!cancellation.IsCancellationRequested)
            battlePassBonusBankItem.RefreshData();
    }

    private async Flow FlyCoins(CancellationToken cancellation)
    {
        for (int i = 0; i < FlyingCoins && !cancellation.IsCancellationRequested; i++)
        {
            // Both ends are measured anew for each coin, and the middle knot bends the path 110
            // units to the right.
            var from = topBar.curRewardLevel.WorldPosition;
            var to = battlePassBonusBankItem.BoxPos;
            var path = new KnotPath(from, (from + to) / 2 + new Vector2(110, 0), to);
            var coin = new Sprite("ui/coin").FitInto(84);
            flights.Children.Add(coin);
            coin.WorldPosition = from;
            _ = coin.TweenValue(0, 1, 0.5f, progress => coin.WorldPosition = path.At(progress))
                .OnEnd(() =>
                {
                    coin.Destroy();
                    battlePassBonusBankItem.TakeCoin();
                });
            // Coins start 0.1 seconds apart but fly for 0.5, so the last one lands about 0.4
            // seconds after this method has returned.
            await Flow.Delay(0.1f);
        }
    }
}
