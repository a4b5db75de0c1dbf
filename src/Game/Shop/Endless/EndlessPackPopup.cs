/*
 * Runs a chain of gift boxes as a queue: the box at index 0 stands at the front place, and a claim
 * sends it to the back. A box reports its claim through the callback it got when it was built,
 * which starts the reward tip and one of two move-up animations, chosen by the layout. Those
 * animations index the list by the old slots, so a claim rotates the list and refills the boxes
 * only once the moves have started. The order of the list changes, while the places stay fixed.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The page of the endless pack: the available gift and the next ones, which move up after each claim.</summary>
public sealed class EndlessPackPopup : PopupPage, IStep
{
    private const float StaggerSeconds = 0.08f;
    private const float WiggleSeconds = 3;

    /// <summary>The first chain has six boxes in a snake, the second three wide ones.</summary>
    private readonly bool isWide;
    /// <summary>
    /// Place i belongs to slot i, so the order matters: boxes move from place i to i - 1, and the
    /// arrows join neighbours.
    /// </summary>
    private readonly Vector2[] itemPoss;
    private readonly Vector2 startPos;

    /// <summary>The boxes in the order of their slots.</summary>
    private readonly List<EndlessPackItem> endlessPackItems;
    private readonly Node boxes = new();
    /// <summary>
    /// Starts at 0, so the first wiggle comes at the first step on which buttons can be clicked.
    /// </summary>
    private float untilWiggle;

    public EndlessPackPopup(int chain)
    {
        popup_name = "popup_endless";
        enterType = EnterType.None;
        isWide = chain == 2;
        itemPoss = isWide
            ? [FromTopLeft.OfScreen(540, 910), FromTopLeft.OfScreen(540, 1290), FromTopLeft.OfScreen(540, 1670)]
            :
            [
                FromTopLeft.OfScreen(296, 920),
                FromTopLeft.OfScreen(784, 920),
                FromTopLeft.OfScreen(784, 1298),
                FromTopLeft.OfScreen(296, 1298),
                FromTopLeft.OfScreen(296, 1676),
                FromTopLeft.OfScreen(784, 1676),
            ];
        // The last place shifted by 380, the row spacing of the wide layout; the recycled box is
        // given it for its return.
        startPos = itemPoss[^1] - new Vector2(0, 380);
        endlessPackItems = [.. itemPoss.Select(place => new EndlessPackItem(isWide, OnClaimReward) { Position = place })];
        var glow = new Sprite("fx/glow")
        {
            Position = itemPoss[0],
            Size = new(isWide ? 1400 : 760, 700),
            Tint = Theme.GlowGold,
            Blend = Blend.Screen,
        };
        glow.FadeTo(0.45f, 1.1f).Oscillate();
        boxes.Children.Add([.. endlessPackItems]);
        Children.Add([
            EndlessPackScenery.Sky(chain),
            glow,
            EndlessPackScenery.Ship(chain),
            new Ribbon(isWide ? Hue.Blue : Hue.Purple, isWide ? "EndlessPack2Popup_Title" : "EndlessPackPopup_Title")
            {
                Position = FromTopLeft.OfScreen(540, 96),
                Size = new(740, 160),
            },
            new TimeLeft(() => EndlessPackEvent.Instance?.GetLeftTimeStr() ?? "") { Position = FromTopLeft.OfScreen(540, 200) },
            new LightText(34, "EndlessPackPopup_Text") { Position = FromTopLeft.OfScreen(540, 700), MaxWidth = 1000 },
            .. isWide ? [] : EndlessPackScenery.Arrows(itemPoss),
            boxes,
            new CloseButton { Position = FromTopLeft.OfScreen(1000, 78), Size = new(96, 96) },
        ]);
    }

    public override void ShowMe()
    {
        EndlessPackEvent.Instance?.OpenPopup();
        base.ShowMe();
        // The offer exists only at home.
        boxes.IsActive = EndlessPackEvent.Instance is not null;
        if (boxes.IsActive)
            InitItems();
    }

    public void Step()
    {
        untilWiggle -= Stage!.Clock.Delta;
        // The timer keeps falling while clicks are blocked, so an overdue wiggle plays as soon as
        // they are allowed again.
        if (untilWiggle > 0 || !ButtonBase.CanClick())
            return;
        untilWiggle = WiggleSeconds;
        endlessPackItems[0].Wiggle();
    }

    public void OnClaimSuccessRefresh() => RefreshItems();

    /// <summary>Fills the boxes, and draws the earlier ones over the later ones.</summary>
    private void InitItems()
    {
        foreach (var (slot, item) in endlessPackItems.Index())
        {
            item.SetData(slot);
            // Each box in turn goes to index 0 and pushes the earlier ones up. With six boxes,
            // slot 5 ends at index 0 and slot 0 at index 5, which is drawn last.
            item.Index = 0;
        }
    }

    /// <summary>The claimed box becomes the last one.</summary>
    private void RefreshItems()
    {
        // Added before the removal, while index 0 is still the claimed box: A, B, C becomes B, C,
        // A.
        endlessPackItems.Add(endlessPackItems[0]);
        endlessPackItems.RemoveAt(0);
        InitItems();
    }

    private void OnClaimReward(Vector2 position, CommonReward[] rewards) => Flow.Run(PlayClaim(position, rewards));

    private async Flow PlayClaim(Vector2 position, CommonReward[] rewards)
    {
        // Held until the moves have been awaited, so that no second claim starts while the list is
        // still in its old order.
        using var hold = ButtonBase.Hold();
        // Not awaited: the tip plays beside the moves and may outlast the hold.
        Flow.Run(isWide ? ShowClaimTip2(position, rewards) : ShowClaimTip(position, rewards));
        AudioManager.PlayAudio("c_goal_finish");
        await (isWide ? MoveUpTogether(rewards.Length) : MoveUpOneByOne());
    }

    private async Flow MoveUpOneByOne()
    {
        await endlessPackItems[0].ShowClaimAni();
        var lastMove = Flow.Done;
        // Starts a move every 0.08 seconds without waiting for the one before. With six boxes,
        // five moves start and the list is rotated about 0.4 seconds after the first.
        for (int slot = 1; slot < endlessPackItems.Count; slot++)
        {
            var item = endlessPackItems[slot];
            lastMove = slot == 1 ? item.DoSecondAni(itemPoss[0]) : item.DoOtherAni(itemPoss[slot - 1]);
            await Flow.Delay(StaggerSeconds);
        }
        RefreshItems();
        // After the rotation the last entry is the box just claimed, which comes back at the end
        // of the queue.
        Flow.Run(endlessPackItems[^1].DoLastAni(itemPoss[^1], startPos));
        await lastMove;
    }

    private async Flow MoveUpTogether(int rewardCount)
    {
        // Gives the tip 0.1 seconds for each reward after the first: none for one reward, 0.2 for
        // three.
        await Flow.Delay(0.1f * (rewardCount - 1));
        Flow.Run(endlessPackItems[1].ShowUnlockAni2());
        await Flow.Delay(0.1f);
        await endlessPackItems[0].ShowClaimAni2();
        var lastMove = endlessPackItems[1].DoSecondAni2(itemPoss[0]);
        for (int slot = 2; slot < endlessPackItems.Count; slot++)
            lastMove = endlessPackItems[slot].DoOtherAni2(itemPoss[slot - 1]);
        // The loop above needs the old slots and the lines below need the new ones, so the
        // rotation has to stay between them.
        RefreshItems();
        // Skips the claimed box, which is now last and gets its own entrance below.
        foreach (var item in endlessPackItems.SkipLast(1))
            item.DoChangeBg();
        await Flow.Delay(0.1f);
        Flow.Run(endlessPackItems[^1].DoLastAni(itemPoss[^1], startPos));
        await lastMove;
    }

    private Flow ShowClaimTip(Vector2 position, CommonReward[] rewards) => ShowRewards(position + new Vector2(0, 90), rewards);

    private Flow ShowClaimTip2(Vector2 position, CommonReward[] rewards) => ShowRewards(position + new Vector2(0, 150), rewards);

    private async Flow ShowRewards(Vector2 position, CommonReward[] rewards)
    {
        var tip = new BattlePassClaimRewardTip();
        // Joins the page before it is placed, so that the world position is resolved against its
        // parent.
        Children.Add(tip);
        tip.WorldPosition = position;
        await tip.ShowRewardTip(new() { rewards = rewards }, isPlayAudio: true);
        tip.Destroy();
    }
}
