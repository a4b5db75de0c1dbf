/*
 * Shows the league's state on the home screen and leads into it. RefreshDisplayer chooses between
 * the name and the place with the time left; it runs when the button is shown, when the ranking is
 * refreshed and when the texts change. Tick renews the time every second, and by asking the data
 * manager for it also settles a season that is over. A click opens the ranking or the gate,
 * depending on the state.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The league's button on the home screen: its name before a season, and then the player's place and the time left.</summary>
public sealed class ChampionsLeagueHomeBtn : PopupButton
{
    private static readonly Vector2 CountPosition = new(150, 560);
    private static readonly Vector2 CrownsPosition = new(150, 600);

    private readonly ChampionsLeagueDataMgr model = ChampionsLeagueDataMgr.Instance;
    private readonly LightText rankTex = new(32) { MaxWidth = 150 };
    private readonly LightText timeTex = new(32, null, Hue.Yellow) { Y = -54, MaxWidth = 160 };
    private readonly LightText champsNameRoot = new(30, "ChampionsLeagueMainPopup_Title", Hue.Yellow)
    {
        Y = -44,
        Wraps = true,
        MaxWidth = 166,
        MaxHeight = 84,
    };
    private readonly Rays openEffect = new(12, 250, Theme.GlowGold, Blend.Normal);
    /// <summary>
    /// The orders put the flying crowns above the button, and their count above the crowns.
    /// </summary>
    private readonly Node jumpKeyParent = new() { Order = 1 };
    private readonly Node doubleNumParent = new() { Order = 2 };
    private readonly Node inGameRoot;
    private readonly Node scaleRoot;

    public ChampionsLeagueHomeBtn()
    {
        Size = new(196, 196);
        inGameRoot = new Node
        {
            Children =
            {
                new Sprite("events/home_plate") { Y = 114, Children = { rankTex } },
                timeTex,
            },
        };
        scaleRoot = new Node
        {
            Children =
            {
                new Sprite("ui/button_yellow") { Size = Size },
                new Sprite("events/event_champions") { Y = 36 }.FitInto(112),
                new Particles("twinkle") { Y = 28 },
                champsNameRoot,
                inGameRoot,
            },
        };
        Children.Add([openEffect, scaleRoot, jumpKeyParent, doubleNumParent]);
        // Both handlers are attached only while the button is shown, so that the data manager and
        // the texts don't go on calling a button that is hidden.
        WhileShown(() => model.onChampRankRefresh += RefreshDisplayer, () => model.onChampRankRefresh -= RefreshDisplayer);
        WhileShown(() => Stage!.Texts.Changed += RefreshDisplayer, () => Stage!.Texts.Changed -= RefreshDisplayer);
        this.EverySecond(Tick);
    }

    public void RefreshDisplayer()
    {
        // Comes first because asking for the time can settle the season, which sorts the ranking
        // again; the place read below is then the final one. A settled season still counts as
        // entered, so the place stays visible.
        Tick();
        bool hasEntered = model.BIsInChampionState();
        inGameRoot.IsActive = hasEntered;
        champsNameRoot.IsActive = !hasEntered;
        openEffect.IsActive = !hasEntered;
        // UserRank counts from 0, so a rank of 0 is shown as 1. The text is put together here and
        // not bound to a key, which is why a change of the texts must call this method.
        rankTex.Text = $"{LocalizationUtil.GetTextTableString("TrophyHunt_Rank")}:{model.UserRank + 1}";
    }

    /// <summary>Flies the crowns of the last won round onto the button.</summary>
    public Flow CollectFlashTween(CancellationToken cancellation)
    {
        var count = new ChampionsDoubleJumpToHomeIcon();
        doubleNumParent.Children.Add(count);
        // The count and the punch run beside the crowns; the caller gets only the flow of the
        // crowns to wait for.
        Flow.Run(count.StartFly(CountPosition, Vector2.Zero, model.LastAddChampProp, cancellation));
        scaleRoot.PunchScale(0.1f, TokenFlights.LandingSeconds(model.LastAddChampProp), 8).Delay(1.5f);
        return TokenFlights.ShowFlash(model.LastAddChampProp, CrownsPosition, from => FlyCrown(from, cancellation), cancellation);
    }

    protected override void OnShown() => RefreshDisplayer();

    /// <summary>
    /// In the Normal state a click plays its feedback but opens nothing. A settled season still
    /// leads to the ranking, where it is claimed or closed.
    /// </summary>
    protected override void OnPointerClick(Pointer pointer)
    {
        ClearTween();
        PlayClick();
        if (model.BIsInChampionState())
            PopupManager.Show(ChampionsLeaguePages.Ranking);
        else if (model.activityState == EChampionsLeagueState.UnLock)
            OpenEntry();
    }

    /// <summary>
    /// Spares the player a gate that would refuse entry; the gate tests the time again, as it may
    /// pass while the page is open.
    /// </summary>
    private void OpenEntry()
    {
        if (model.IsTooLateToEnter)
            model.ShowChampOverTip();
        else
            PopupManager.Show(ChampionsLeaguePages.Entry);
    }

    private void Tick() => timeTex.Text = model.GetLeftTimeStr();

    private Flow FlyCrown(Vector2 from, CancellationToken cancellation)
    {
        // The effect takes a world position, while the crown flies within jumpKeyParent, from the
        // given point to the button's centre at zero.
        HomeSceneUIManager.ShowHomeEffect(jumpKeyParent.ToWorld(from), 0.6f, jumpKeyParent);
        var crown = new ChampionsFlyToHomeIcon();
        jumpKeyParent.Children.Add(crown);
        return crown.StartFly(from, Vector2.Zero, 0, cancellation, finishCall: ShowCollectKeyEffect);
    }

    private void ShowCollectKeyEffect() => HomeSceneUIManager.ShowHomeEffect(WorldPosition, parentRoot: jumpKeyParent);
}
