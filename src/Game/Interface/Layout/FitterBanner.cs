using Gemvault.Kit;

namespace Gemvault.Interface;

/// <summary>A container that keeps its content above the advertising banner. Pages use <see cref="PopupPage.Fit"/> instead.</summary>
public class FitterBanner : Node
{
    /// <summary>The height of the band along the bottom edge that the banner takes.</summary>
    public const float BannerHeight = 167;

    protected override void OnStart()
    {
        if (GameSDK_Utils.IsNeedShowBanner())
            Flow.Run(MakeRoom());
    }

    private async Flow MakeRoom()
    {
        Fill = null;
        Height -= BannerHeight;
        await Flow.Frame();
        if (!IsDestroyed)
            Position = new(0, BannerHeight / 2);
    }
}
