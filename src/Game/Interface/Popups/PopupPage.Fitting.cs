using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>How a page makes room for a banner below it, and for an upper edge that is covered.</summary>
public enum BannerFit
{
    /// <summary>It doesn't.</summary>
    None,

    /// <summary>Only for a banner.</summary>
    Banner,

    /// <summary>It moves down below a covered edge, after it has made room for the banner.</summary>
    BannerAndEdge,

    /// <summary>It becomes shorter at a covered edge, at once.</summary>
    BannerAndShorter,
}

// Making room at the edges of the screen.
public partial class PopupPage
{
    private const float BannerHeight = 167,
        EdgeHeight = 84;

    /// <summary>What this page does for a banner and a covered edge.</summary>
    public BannerFit Fit { get; init; }

    /// <summary>Makes room at the edges of the screen. Runs once, when the page is made.</summary>
    protected virtual void FitterBanner() => Flow.Run(MakeRoom());

    private async Flow MakeRoom()
    {
        bool hasBanner = Fit != BannerFit.None && GameSDK_Utils.IsNeedShowBanner(),
            hasEdge = UserDataManager.TopMargin;
        if (hasBanner)
            Shorten(BannerHeight);
        if (hasEdge && Fit == BannerFit.BannerAndShorter)
        {
            Shorten(EdgeHeight);
            Y -= EdgeHeight / 2;
        }
        bool movesDown = hasEdge && Fit == BannerFit.BannerAndEdge;
        if (!hasBanner && !movesDown)
            return;
        await Flow.Frame();
        if (IsDestroyed)
            return;
        if (hasBanner)
            Y += BannerHeight / 2;
        if (movesDown)
            Y -= EdgeHeight;
    }

    private void Shorten(float by)
    {
        Fill = null;
        Height -= by;
    }
}
