using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

// Playing a level.
public sealed partial class Person
{
    private const int FewMoves = 6;
    private static readonly TimeSpan ThinkingTime = TimeSpan.FromSeconds(5);

    private readonly LevelPlayer levelPlayer;
    private readonly LevelPlayer greedyPlayer;
    private LevelEntryPage? entryPage;

    /// <summary>The boosters that were ticked when the entry page was last clicked.</summary>
    private Account[] tickedBoosters = [];
    private bool isWinUnread;
    private bool isRound;
    private bool skipsCelebration;
    private int watchedCoins;

    public event Action? LevelStarted;

    private static int GoalsLeft => GameManager.LevelTarget.TargetDic.Values.Sum(count => Math.Max(0, count));

    /// <summary>Books a win whose popup the game was closed before. It has promised no sum yet, so the saved one counts.</summary>
    public void BookUnreadWin()
    {
        if (isWinUnread)
            BookWin(UserDataManager.NewCoinToAdd, hasStar: !isRound);
    }

    private void OnLevelStarted()
    {
        // At a restart, the level that was running is found without an entry page, and then lost.
        if (entryPage is null && UserDataManager.NextLevelID > 1)
            return;
        entryPage = null;
        TriesLeft--;
        isRound = UserDataManager.NextLevelID > UserDataManager.GameConfigSO.maxLevel;
        skipsCelebration = random.Chance(0.5f);
        foreach (var booster in tickedBoosters)
            ledger.Book("booster", booster, -1);
        tickedBoosters = [];
        LevelStarted?.Invoke();
    }

    private void OnLevelEnded(bool isWon)
    {
        sights.Count(isWon ? Sights.Wins : "losses");
        isWinUnread = isWon;
        wantedRevive = null;
        if (!isWon)
            lives.Lose();
    }

    private void BookWin(int coins, bool hasStar)
    {
        isWinUnread = false;
        ledger.Book(hasStar ? Sights.WonLevel : "won round", Account.Coins, coins);
        ledger.Book(Sights.WonLevel, Account.Stars, hasStar ? 1 : 0);
    }

    private bool PlayLevel()
    {
        if (LevelPlayer.IsTutorialOrPropActive)
            return UsePropOrFollowTutorial();
        if (isWinUnread)
            return skipsCelebration ? SkipCelebration() : WatchCelebration();
        if (!levelPlayer.CanMove)
            return false;
        game.Clock.Skip(ThinkingTime);
        if (random.Chance(0.0005f))
            game.Press(Key.Back);
        else if (random.Chance(0.0005f))
            Click(Screen.All<Game_SettingButton>().Find(NodeSearch.IsInReach));
        else if (!(GameManager.Moves <= FewMoves && TakeProp()))
            (random.Chance(habits.Skill) ? greedyPlayer : levelPlayer).Move();
        return true;
    }

    /// <summary>A chain of super rainbows can take a minute; it is not stuck while the coins go up.</summary>
    private bool WatchCelebration()
    {
        int before = watchedCoins;
        watchedCoins = UserDataManager.NewCoin;
        return watchedCoins != before;
    }

    private bool SkipCelebration()
    {
        if (game.Find("Level_Skip_Label") is not { } skip)
            return false;
        skipsCelebration = false;
        game.Seconds(0.5f);
        game.Tap(skip.Middle());
        return true;
    }

    /// <summary>The chance of taking an item: the more its badge counts, the sooner. One that has run out is seldom bought.</summary>
    private static float WishFor(Node item) =>
        item.Shows("ui/plus") ? 0.02f : MathF.Min(0.7f, 0.03f * item.All<Badge>().Sum(badge => badge.Number));

    private bool TakeProp() => random.Pick(Screen.All<PropButton>()) is var prop && random.Chance(WishFor(prop)) && Click(prop);

    private bool UsePropOrFollowTutorial()
    {
        var prop = GameManager.CurrentProp;
        bool isFree = GuideManagerInGame.IsGuiding;
        levelPlayer.FollowTutorial();
        game.Step(2);
        if (!isFree && prop != GameManager.CurrentProp)
            ledger.Book("prop", Account.Hammers + (prop - UsingProp.Hammer), -1);
        return true;
    }

    private bool EnterLevel(LevelEntryPage page)
    {
        if (TriesLeft <= 0 || page is RetryPopupDisplayer && random.Chance(0.2f))
            return Leave(page);
        var boosters = page.All<StartPopupItemSelectButton>();
        var wanted = boosters.Find(booster => !booster.Selected && random.Chance(WishFor(booster)));
        if (wanted?.IsInReach() == true)
            return Click(wanted);
        return Click(
            random.Chance(0.05f) ? page.Button("StartPopup_Watch_Button") : page.Button("Common_Play_Button", "RetryPopup_Retry_Button")
        );
    }

    /// <summary>Goes on when the goal is near, which a rich player judges generously: for a video, or for coins.</summary>
    private bool ConsiderRevive(PopupPage page)
    {
        if (!isReviveWanted)
            return Click(page.Button("RevivePopup_GiveUp_Button", "Close"));
        isReviveWanted = false;
        var forCoins = page.Button("RevivePopup_Keep_Button");
        if (random.Chance(0.25f) && page.Button("Free") is { } video)
            return Click(video);
        return (forCoins?.CoinPrice() <= UserDataManager.Coin || random.Chance(0.2f)) && Click(forCoins);
    }

    private bool ReadSuccess(PopupPage page)
    {
        if (isWinUnread)
        {
            // The coins are counted up as they arrive.
            game.Seconds(2.2f);
            var labels = page.Find<LevelGains>()!.All<Label>();
            BookWin(Bookkeeper.NumberIn(labels[0]), hasStar: labels.Count > 1);
        }
        return Click(page.Button("Continue_Button"));
    }
}
