using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Level;

namespace Gemvault.Testing.Days;

/// <summary>Plays one run of the game with the mouse, a small action at a time, and books what that costs.</summary>
public sealed partial class Person
{
    private readonly Driver game;
    private readonly Habits habits;
    private readonly RandomSource random;
    private readonly Ledger ledger;
    private readonly LifeBook lives;
    private readonly Sights sights;
    private readonly Bookkeeper bookkeeper;

    /// <summary>The clicks that are left for looking around without an aim.</summary>
    private int curiosity;

    public Person(Driver game, Habits habits, RandomSource random, Ledger ledger, LifeBook lives, Sights sights)
    {
        this.game = game;
        this.habits = habits;
        this.random = random;
        this.ledger = ledger;
        this.lives = lives;
        this.sights = sights;
        levelPlayer = new LevelPlayer(game, (ulong)random.Int(int.MaxValue));
        greedyPlayer = new LevelPlayer(game, (ulong)random.Int(int.MaxValue)) { IsGreedy = true };
        bookkeeper = new Bookkeeper(game.Stage, ledger, lives);
        bookkeeper.LevelStarted += OnLevelStarted;
        bookkeeper.LevelEnded += OnLevelEnded;
        bookkeeper.PageShown += OnPageShown;
    }

    /// <summary>The tries left in this sitting. Without any, the player goes home and stays there.</summary>
    public int TriesLeft { get; set; }

    private Node Screen => game.Stage.Root;

    private static bool CanClick => ButtonBase.CanClick() && !PopupManager.IsBusy && HomeSceneUIManager.Instance?.CanClick() != false;

    /// <summary>Does the next thing, or waits a moment. Returns false if there was nothing to click.</summary>
    public bool Act()
    {
        bool hasActed = DeviceBridge.IsKitInFront ? AnswerKit() : ActInGame();
        game.Step(hasActed ? 1 : random.Int(2, 12));
        return hasActed;
    }

    private bool ActInGame()
    {
        if (!PopupManager.IsOpen && game.Stage.Find<GameManager>() is not null)
            return PlayLevel();
        if (!CanClick)
            return false;
        if (GuideManager.IsGuiding && FollowGuide())
            return true;
        if (PopupManager.CurrentPage is { } page)
            return Answer(page);
        return HomeSceneUIManager.Instance is { } home && ActAtHome(home);
    }

    /// <summary>Clicks what the tutorial has lifted above its mask.</summary>
    private bool FollowGuide()
    {
        var lifted = Screen.All<Node>().Where(node => node.Layer == Layer.GuideLayer && node != GuideManager.GuideRoot);
        return Click(lifted.SelectMany(node => node.All<ButtonBase>()).FirstOrDefault(NodeSearch.IsInReach));
    }

    /// <summary>Clicks any button in reach.</summary>
    private bool LookAround(Node root)
    {
        curiosity--;
        var buttons = root.All<ButtonBase>();
        random.Shuffle(buttons);
        return Click(buttons.Find(button => button.Caption() != "Quit_Button" && button.IsInReach()));
    }

    /// <summary>Moves the mouse to a button, and clicks if it still takes a click then.</summary>
    private bool Click(Node? button)
    {
        if (button is null)
            return false;
        // Any sooner, it would be the second half of a double click.
        game.Seconds(0.4f);
        if (button.IsDestroyed || !button.IsShown || !CanClick || !button.IsInReach())
            return false;
        string page = PopupManager.CurrentPage?.Name ?? "Home";
        var pay = PaymentFor(button);
        game.Tap(button);
        pay?.Invoke();
        sights.Click(page, button.Caption());
        return true;
    }
}
