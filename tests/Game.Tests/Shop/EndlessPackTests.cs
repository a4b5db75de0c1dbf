/*
 * Plays the endless pack, a chain of free and paid steps that are claimed in order, on its two
 * pages. Open arrives on a given day, closes the starter offer that comes first and waits for the
 * endless page. The position in the chain is curClaimIndex in the event's record, counted from
 * zero; some tests set it directly and call ShowMe to redraw the page. Steps then reads which
 * steps the page shows.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Shop.Tests;

/// <summary>The chains of the endless pack, played on their pages.</summary>
public sealed class EndlessPackTests : Shopper
{
    private const string Wednesday = "2030-03-06 12:00";
    private const string Saturday = "2030-03-09 12:00";

    private static EndlessPackEvent.EventData Record => EndlessPackEvent.Instance!.eventData;

    /// <summary>
    /// The items lie in the tree in the opposite order to the chain, so they are reversed to put
    /// the current step first.
    /// </summary>
    private static int[] Steps =>
        [.. PopupManager.CurrentPage!.SelfAndDescendants().OfType<EndlessPackItem>().Reverse().Select(item => item.rewardIndex)];

    [Theory]
    [InlineData(Saturday, ShopPages.Endless1, 3150, new[] { 4, 5, 6, 7, 8, 9 })]
    [InlineData(Wednesday, ShopPages.Endless2, 3050, new[] { 4, 5, 6 })]
    public void Three_free_gifts_and_a_paid_one_are_each_granted_once(string day, string page, int coins, int[] steps)
    {
        Open(day, page);
        for (int i = 0; i < 3; i++)
        {
            ClickBuy();
            Game.Seconds(0.15f);
            // A second click while the first claim is under way must not claim the next gift as
            // well.
            ClickBuy();
            Game.Press(Key.Back);
            WaitFor(page);
        }
        ClickBuy();
        // A cancelled payment leaves the chain at index 3, the fourth step, so the same step can
        // be bought afterwards.
        Kit.Cancel();
        Game.Seconds(0.5f);
        Assert.Equal(3, Record.curClaimIndex);
        Buy();
        WaitFor(page);
        Assert.Equal(steps, Steps);
        Assert.Equal((coins, 1), (Coins, Record.startCount));
        var claim = Analytics.Log.Last("endless_reward_get")!;
        // The id is the index of the step just claimed, 3, and not the new position 4.
        Assert.Equal((3, "purchase"), (claim["rewards_id"], claim["rewards_type"]));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void After_its_last_step_the_chain_goes_on_with_the_fourth()
    {
        Open(Wednesday, ShopPages.Endless2);
        // Index 11 is the last step. The free gifts 0 to 2 are not repeated: the chain continues
        // with 3, so the page shows 11, 3, 4 and after the purchase 3, 4, 5.
        Record.curClaimIndex = 11;
        PopupManager.CurrentPage!.ShowMe();
        Assert.Equal([11, 3, 4], Steps);
        ClickBuy();
        Kit.Buy();
        WaitFor(ShopPages.Complete);
        Game.Press(Key.Back);
        // The page is still moving to the next step, and clicks stay locked until it is done.
        Assert.False(ButtonBase.CanClick());
        WaitFor(ShopPages.Endless2);
        Assert.Equal([3, 4, 5], Steps);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    [InlineData(20)]
    public void Closing_the_thanks_twice_claims_one_step(int stepsBetween)
    {
        Open(Wednesday, ShopPages.Endless2);
        Record.curClaimIndex = 3;
        PopupManager.CurrentPage!.ShowMe();
        ClickBuy();
        Kit.Buy();
        WaitFor(ShopPages.Complete);
        // Remembered now, because the button may be gone by the second tap, which must still hit
        // the same spot.
        var button = Game.Find("Continue_Button")!.WorldPosition;
        Game.Tap(button);
        Game.Step(stepsBetween);
        Game.Tap(button);
        Game.Press(Key.Back);
        WaitFor(ShopPages.Endless2);
        // From index 3 one claim leads to 4, 5, 6. A second claim would show 5, 6, 7.
        Assert.Equal([4, 5, 6], Steps);
    }

    [Fact]
    public void A_bought_step_is_passed_although_the_game_is_closed_over_the_thanks()
    {
        Open(Wednesday, ShopPages.Endless2);
        Record.curClaimIndex = 3;
        PopupManager.CurrentPage!.ShowMe();
        ClickBuy();
        Kit.Buy();
        WaitFor(ShopPages.Complete);
        // The purchase has already been granted when the thanks appear, so a restart may pass the
        // step but must not add coins. The second restart shows that passing it happens once.
        int coins = Coins;
        for (int restart = 0; restart < 2; restart++)
        {
            Player.Restart();
            Player.CloseAllPopups();
            Assert.Equal((coins, 4), (Coins, Record.curClaimIndex));
        }
    }

    [Fact]
    public void A_locked_gift_only_shakes_and_a_box_shows_its_contents()
    {
        Open(Saturday, ShopPages.Endless1);
        Game.Tap("$0.99");
        Assert.Contains(Game.Stage.Texts.Get("Endless_LockTip"), Game.Texts);
        // Tapping the price of a locked step shows the tip and does not start a payment.
        Assert.False(BillingSdk.bIsPaying);
        Game.Seconds(0.3f);
        Game.Tap("Box");
        Game.Seconds(0.3f);
        Assert.Contains("100", Game.Texts);
    }

    [Fact]
    public void A_claim_survives_the_closing_of_the_game_and_a_new_phase_starts_anew()
    {
        Open(Wednesday, ShopPages.Endless2);
        ClickBuy();
        // Restarting right after the click shows that the claim is stored at once: 2000 + 50 coins
        // and index 1.
        Player.Restart();
        Assert.Empty(Player.CloseAllPopups());
        Assert.Equal((2050, 1), (Coins, Record.curClaimIndex));

        Player.Restart(daysLater: 1);
        Assert.Empty(Player.CloseAllPopups());
        Player.Lose();
        Assert.Equal([ShopPages.Endless2], Player.CloseAllPopups());

        // One day and then two more lead from Wednesday to Saturday, where the other page takes
        // over with a new phase and the claim index returns to 0.
        Player.SkipDays(2);
        Player.Lose();
        Assert.Equal([ShopPages.Endless1], Player.CloseAllPopups());
        Assert.Equal((0, 2, 1), (Record.curClaimIndex, Record.openCount, Record.startCount));
        // A further loss on the same day does not open the page again.
        Player.Lose();
        Assert.Empty(Player.CloseAllPopups());
    }

    [Fact]
    public void A_refresh_after_a_claim_moves_the_boxes_on()
    {
        Open(Wednesday, ShopPages.Endless2);
        // Claims through the event alone, without a click, so the page still shows the old steps
        // until its refresh is called.
        EndlessPackEvent.Instance!.ClaimReward();
        ((EndlessPackPopup)PopupManager.CurrentPage!).OnClaimSuccessRefresh();
        Assert.Equal([1, 2, 3], Steps);
    }

    [Fact]
    public void A_local_time_is_read_from_its_text()
    {
        Open(Wednesday, ShopPages.Endless2);
        Assert.Equal(Record.startTime, EndlessPackEvent.stringConvertToDateTime("2030_3_4_6_0_0"));
    }

    private void Open(string day, string page)
    {
        Arrive(level: 64, day, events: EventType.EndlessPack);
        Player.WaitFor(ShopPages.Starter);
        Game.Press(Key.Back);
        Player.WaitFor(page);
    }
}
