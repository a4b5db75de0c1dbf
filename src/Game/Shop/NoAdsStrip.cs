using Gemvault.Interface;

namespace Gemvault.Shop;

/// <summary>Tells a player who has never bought anything that any purchase ends the advertisements.</summary>
public sealed class NoAdsStrip : Node
{
    public NoAdsStrip()
    {
        Size = new(790, 110);
        Children.Add([
            new Sprite("ui/counter") { X = 20, Size = new(750, 76) },
            new Sprite("offers/no_ads") { X = -340 }.FitInto(110),
            new LightText(34, "Shop_NoAds_Text") { X = 50, MaxWidth = 620 },
        ]);
    }
}
