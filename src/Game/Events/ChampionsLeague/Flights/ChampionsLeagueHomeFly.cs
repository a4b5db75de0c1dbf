using Gemvault.Home;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Gathers the crowns of the last won round at its own position, with the flights that all events' tokens have.</summary>
public sealed class ChampionsLeagueHomeFly : Node
{
    public Flow CollectFlashTween(CancellationToken cancellation)
    {
        int crowns = ChampionsLeagueDataMgr.Instance.LastAddChampProp;
        var count = new DoubleJumpToHomeIcon { Order = 1 };
        Children.Add(count);
        Flow.Run(count.StartFly(new(0, 400), Vector2.Zero, crowns, cancellation));
        return TokenFlights.ShowFlash(crowns, new(-150, 400), from => FlyCrown(from, cancellation), cancellation);
    }

    private Flow FlyCrown(Vector2 from, CancellationToken cancellation)
    {
        var crown = new TempFlyToHomeIcon(ChampionsFlyToHomeIcon.Crown);
        Children.Add(crown);
        return crown.StartFly(from, Vector2.Zero, 0, cancellation, finishCall: ShowCollectKeyEffect);
    }

    private void ShowCollectKeyEffect() => HomeSceneUIManager.ShowHomeEffect(WorldPosition, parentRoot: this);
}
