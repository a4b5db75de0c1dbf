// Stub: shows nothing yet.

namespace Gemvault.Events;

/// <summary>The league's button on the home screen.</summary>
public sealed class ChampionsLeagueHomeBtn : Node
{
    public void RefreshDisplayer() { }

    public Flow CollectFlashTween(CancellationToken cancellation) => Flow.Done;
}
