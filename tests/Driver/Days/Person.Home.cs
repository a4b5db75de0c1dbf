using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Testing.Days;

// At home: building, stories, the events' buttons, and on to the next level.
public sealed partial class Person
{
    private const int LevelButtonTries = 6;

    /// <summary>What has been looked at since this arrival.</summary>
    private readonly HashSet<Node> visited = [];
    private HomeSceneUIManager? visitedHome;
    private bool isInAHurry;
    private int levelButtonClicks;
    private int calmMoments;

    /// <summary>Raised at home whenever nothing is under way.</summary>
    public event Action? Rested;

    /// <summary>The sitting is over: no try is left, and nothing at home asks for a click.</summary>
    public bool IsDone { get; private set; }

    private bool IsPuttingOffBuilding =>
        habits.PutsOffBuilding
        && UserDataManager.CurrentSceneID >= UserDataManager.SceneCount - 1
        && !sights.Popups.ContainsKey(ChampionsLeaguePages.AreasFirst);

    /// <summary>Comes back to a game that was left running.</summary>
    public void SitDown(int tries)
    {
        TriesLeft = tries;
        IsDone = false;
        visitedHome = null;
    }

    private bool ActAtHome(HomeSceneUIManager home)
    {
        if (home != visitedHome)
            Arrive(home);
        if (home.Children.OfType<HomeRewardPanel>().FirstOrDefault() is { } panel)
            return Click(panel.Button(nameof(TapArea)));
        if (home.Children.OfType<BuildUIManager>().First() is { IsShown: true } site)
            return Build(site);
        if (home.Pages.IsDraging)
            return false;
        if (!home.Pages.IsAtHome)
            return BrowseTab(home);
        if (!HomeSceneManager.HasArrived)
            return isInAHurry && TriesLeft > 0 && Click(HomeSceneUIManager.LevelBtn);
        // A page that follows another may take a few steps to open.
        if (++calmMoments < 3 || ledger.IsClosing)
            return false;
        calmMoments = 0;
        Rested?.Invoke();
        return curiosity > 0 && LookAround(home) || RunErrand(home) || Play(home);
    }

    private void Arrive(HomeSceneUIManager home)
    {
        visitedHome = home;
        visited.Clear();
        levelButtonClicks = 0;
        isInAHurry = random.Chance(0.1f);
        curiosity = random.Chance(0.08f) ? random.Int(2, 9) : 0;
    }

    /// <summary>Clicks the next button that has a badge or says that something is ready.</summary>
    private bool RunErrand(HomeSceneUIManager home)
    {
        var buttons = home.Find<HomeButtons>()!;
        if (buttons.Build is { IsShown: true, CountBadge.IsShown: true } && !IsPuttingOffBuilding && visited.Add(buttons.Build))
            return Click(buttons.Build);
        if (buttons.All<HomeButton>().Find(button => button.Shows("ui/icon_areas")) is { } newArea && visited.Add(newArea))
            return Click(newArea);
        foreach (var button in home.All<EventButton>().Where(visited.Add))
        {
            bool hasNews = button.RedDot.IsShown || button.Badge.IsShown;
            if (button.Shows("events/home_plate_ready") || random.Chance(hasNews ? 0.5f : 0.015f))
                return Click(button);
        }
        bool hasLeagueNews = home.Tabs.Shows("ui/badge_red") || home.Tabs.Shows("ui/badge_green");
        if (visited.Add(buttons.Ranking) && random.Chance(hasLeagueNews ? 0.4f : 0.01f))
            return Click(buttons.Ranking);
        if (!visited.Add(home.Tabs.CardTab) || !random.Chance(0.03f))
            return false;
        curiosity = random.Int(5);
        return Click(home.Tabs.CardTab);
    }

    private bool Play(HomeSceneUIManager home)
    {
        // Between two seasons of the champions league there is nothing to play.
        IsDone = TriesLeft <= 0 || levelButtonClicks++ >= LevelButtonTries && home.Find<HomeButtons>()!.Champions.IsShown;
        return IsDone || Click(HomeSceneUIManager.LevelBtn is { IsShown: true } level ? level : home.Find<HomeButtons>()!.Champions);
    }

    private bool Build(BuildUIManager site)
    {
        if (BuildUIManager.BuildingCount > 0)
            return false;
        if (curiosity > 0 && !ledger.IsClosing && LookAround(site))
            return true;
        return Click(PayablePin(site) ?? site.Button("Close"));
    }

    private static ButtonBase? PayablePin(Node root) =>
        root.All<ButtonBase>().Find(pin => pin is BuildButton or BuildButton2 && pin.All<PayableGlow>().Count > 0 && pin.IsInReach());

    /// <summary>Reads the story, buys its stages or claims the league's prize, and goes back to the home page.</summary>
    private bool BrowseTab(HomeSceneUIManager home)
    {
        if (curiosity > 0 && !ledger.IsClosing && LookAround(home.Pages))
            return true;
        return Click(PayablePin(home.Pages) ?? home.Pages.Button(Invitations))
            || Click(home.Button("Home_Home_Tab") ?? home.Button(nameof(IconButton)));
    }
}
