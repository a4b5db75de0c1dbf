using Gemvault.App;
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Testing.Days;

/// <summary>Watches one run of the game at every step, and books the prizes that appear on its screen.</summary>
public sealed class Bookkeeper : Node, ILateStep
{
    private readonly Ledger ledger;
    private readonly LifeBook lives;
    private readonly List<Node> started = [];

    /// <summary>The views that may present a prize, each with the one that it has last presented.</summary>
    private readonly List<(CommonRewardCom View, CommonReward? Shown)> views = [];
    private PopupPage? lastPage;
    private bool isLevelRunning;

    public Bookkeeper(Stage stage, Ledger ledger, LifeBook lives)
    {
        this.ledger = ledger;
        this.lives = lives;
        stage.NodeStarted += node =>
        {
            if (
                node
                is CommonRewardCom
                    or LoadPopupDisplayer
                    or AnimateCard
                    or BattlePassBonusRewardDisplayer
                    or CollectEventBoxGetRewardDisplayer
            )
                started.Add(node);
        };
        stage.Root.Children.Add(this);
    }

    public event Action? LevelStarted;

    /// <summary>Raised with true for a win.</summary>
    public event Action<bool>? LevelEnded;
    public event Action<PopupPage>? PageShown;

    /// <summary>The rewards that appear next only show a purchase, which was booked at the store's card.</summary>
    public bool IsPurchaseBooked { get; set; }

    /// <summary>The number in a label, whatever separates its thousands.</summary>
    public static int NumberIn(Label label) => int.Parse([.. label.Text.Where(char.IsAsciiDigit)]);

    public void LateStep()
    {
        if (!UserDataManager.Instance.initialized)
            return;
        if (!ledger.IsClosing)
        {
            if (ledger.Checks == 0 && ledger[Account.Coins] == 0)
                ledger.Open();
            ledger.Holdings.Read();
            lives.Regenerate();
            WatchLevel();
        }
        WatchPage();
        started.ForEach(Notice);
        started.Clear();
        WatchViews();
    }

    private void WatchLevel()
    {
        if (isLevelRunning != UserDataManager.SafeFinishFlag)
            return;
        isLevelRunning = !isLevelRunning;
        if (isLevelRunning)
            LevelStarted?.Invoke();
        else
            LevelEnded?.Invoke(UserDataManager.WinFlag);
    }

    private void WatchPage()
    {
        var page = PopupManager.CurrentPage;
        if (page == lastPage || page is { IsShown: false })
            return;
        // The first tier of the pass is claimed as the page of its gifts leaves.
        if (lastPage is BattlePassRewardPopup gifts)
            Book(
                new(gifts.Name, Account.Coins, NumberIn(gifts.SelfAndDescendants().OfType<Label>().First(label => label.Key == "Number")))
            );
        lastPage = page;
        if (page is null)
            return;
        PageShown?.Invoke(page);
        if (page is PropUnlockPopupDisplayer)
            BookNewProp(page);
    }

    private void BookNewProp(PopupPage page)
    {
        string[] pictures = ["rewards/reward_hammer", "rewards/reward_gun", "rewards/reward_cannon", "rewards/reward_dice"];
        int prop = page.All<Sprite>().Max(sprite => Array.IndexOf(pictures, sprite.Picture));
        Book(new(page.Name, Account.Hammers + prop, NumberIn(page.All<Label>().First(label => label.Text.StartsWith('×')))));
    }

    private void Notice(Node node)
    {
        switch (node)
        {
            // The loading screen is never on the stack.
            case LoadPopupDisplayer cover:
                PageShown?.Invoke(cover);
                break;
            case AnimateCard:
                ledger.Book("pack", Account.Cards, 1);
                break;
            case BattlePassBonusRewardDisplayer bank:
                Book(new("bank of the pass", Account.Coins, NumberIn(bank.Find<Counter>()!.Text)));
                break;
            case CollectEventBoxGetRewardDisplayer:
                // A box with one reward jumps out of the bar; a chest lays its rewards out on the panel.
                if (Stage!.Root.Find<CollectEventHomeDisplayer>()!.All<CommonRewardCom>().FirstOrDefault() is { Reward: { } reward })
                    Book(Entry.Of(nameof(CollectEventBoxGetRewardDisplayer), reward));
                break;
            // The collect event's bar lets rewards rise too, and then presents them together.
            case BattlePassFlyRewardCom { Reward: { } claimed }
                when !IsPurchaseBooked && (PopupManager.IsOpen || node.Parent!.Parent is WeeklyPodium):
                ledger.Book(lives.Limit(Entry.Of(PopupManager.CurrentPage?.Name ?? nameof(WeeklyPodium), claimed)));
                break;
            case CommonRewardCom view when SourceOf(view) is not null:
                views.Add((view, null));
                break;
        }
    }

    private void WatchViews()
    {
        views.RemoveAll(watched => watched.View.IsDestroyed);
        for (int i = 0; i < views.Count; i++)
        {
            var (view, before) = views[i];
            if (!view.IsShown || view.Reward is not { } reward || reward == before)
                continue;
            views[i] = (view, reward);
            if (SourceOf(view) is { } source)
                Book(Entry.Of(source.GetType().Name, reward) with { PrizeSize = source.All<RewardUnit>().Count() });
        }
    }

    /// <summary>What presents the view as a prize; null for a preview, or for the flight of something that was booked before.</summary>
    private static Node? SourceOf(CommonRewardCom view)
    {
        bool isUnit = view.Parent is RewardUnit;
        for (var node = view.Parent; node is not null; node = node.Parent)
        {
            if (node is PurchasedRewardDisplayer or BuyLifeRewardDisplayer or RewardManager or GetFreeLifeTimePopup)
                return null;
            if (
                node is LifeGiftPopup or TrophyHuntHomeDisplayer
                || isUnit && node is (CommonRewardUnitBase or HomeRewardPanel or PopupPage)
            )
                return node;
        }
        return null;
    }

    private void Book(Entry prize) => ledger.BookOnce(lives.Limit(prize));
}
