using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>How a page adapts to an advertising banner at the bottom and to a top edge outside the safe area.</summary>
public enum BannerFit
{
    /// <summary>It adapts to neither.</summary>
    None,

    /// <summary>It adapts to the banner only.</summary>
    Banner,

    /// <summary>It adapts to the banner, and a step later moves down by the top margin.</summary>
    BannerAndEdge,

    /// <summary>It adapts to the banner, and is shortened by the top margin at once.</summary>
    BannerAndShorter,
}

// Fitting a page between the banner and the top margin.
public partial class PopupPage
{
    private const float BannerHeight = Interface.FitterBanner.BannerHeight;
    private const float TopMarginHeight = 84;

    public BannerFit Fit { get; init; }

    /// <summary>The fit of a full page, which leaves room for the banner only on a screen at least twice as tall as wide.</summary>
    protected static BannerFit FullPageFit =>
        Stage.Current.Screen.Size is var size && size.Y >= 2 * size.X ? BannerFit.Banner : BannerFit.None;

    /// <summary>How far a full page's header lies below the top edge, to stay inside the safe area.</summary>
    protected static float TopInset => UserDataManager.TopMargin ? TopMarginHeight : 0;

    /// <summary>Applies <see cref="Fit"/>. Runs once, when the page is created.</summary>
    protected virtual void FitterBanner() => Flow.Run(ApplyFit());

    private async Flow ApplyFit()
    {
        bool hasBanner = Fit != BannerFit.None && GameSDK_Utils.IsNeedShowBanner();
        bool hasTopMargin = UserDataManager.TopMargin;
        if (hasBanner)
            Shorten(BannerHeight);
        if (hasTopMargin && Fit == BannerFit.BannerAndShorter)
        {
            Shorten(TopMarginHeight);
            Y -= TopMarginHeight / 2;
        }
        bool movesDown = hasTopMargin && Fit == BannerFit.BannerAndEdge;
        if (!hasBanner && !movesDown)
            return;
        await Flow.Frame();
        if (IsDestroyed)
            return;
        if (hasBanner)
            Y += BannerHeight / 2;
        if (movesDown)
            Y -= TopMarginHeight;
    }

    private void Shorten(float by)
    {
        Fill = null;
        Height -= by;
    }
}
