using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The offer below the refill popup that fills the lives, which it shows beside the product's rewards.</summary>
public sealed class BundleGameRelife : BundleBottom
{
    protected override void ShowProduct()
    {
        var maxLifeText = new LightText(60, null, Hue.Red) { Y = 4, Text = $"{UserDataManager.MaxLife}" };
        Goods.Children.Add(new Node { Size = new(150, 140), Children = { new Sprite("ui/heart").FitInto(126), maxLifeText } });
        base.ShowProduct();
    }
}
