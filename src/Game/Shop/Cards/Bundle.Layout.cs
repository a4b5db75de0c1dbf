/*
 * Builds a shop card as a coin pack, a wide row or a banner. The constructor picks the method from
 * the ShopCard; that method sizes the card, fills Tweener with its parts and wires the button to
 * BuyMe. The constructor then adds the coin text and the button as the last children. Tweener must
 * exist before a layout runs, and InitData supplies the product's texts and rewards later.
 */
using Gemvault.Interface;

namespace Gemvault.Shop;

// The three looks of a card. Each returns its buy button.
public partial class Bundle
{
    private readonly LightText coinCountTex = new(50) { MaxWidth = 240 };

    /// <summary>The panel, or the picture that fills a banner.</summary>
    protected Sprite bundleBg { get; } = new();

    /// <summary>The coin beside the amount.</summary>
    protected Sprite coinIcon { get; } = new("ui/coin");

    protected Label bundleName { get; } = new LightText(44);

    protected RewardGrid commonRewardComs { get; } = new();

    /// <summary>
    /// Assigned from the result of the layout method, so it is still null while that method runs.
    /// </summary>
    protected PriceButton price { get; }

    /// <summary>
    /// Keeps the background as large as the card, so a layout only has to set the card's own Size.
    /// </summary>
    protected override void OnResized() => bundleBg.Size = Size;

    /// <summary>
    /// Does not add bundleName, commonRewardComs or coinIcon, although InitData and ShowProduct
    /// still fill the first two.
    /// </summary>
    private PriceButton LayOutCoinPack(ShopCard card)
    {
        Size = new(320, 400);
        bundleBg.Picture = card.panel;
        bundleBg.CornerScale = 0.86f;
        coinCountTex.Y = -34;
        Tweener.Children.Add([bundleBg, new Sprite(card.picture) { Y = 84 }.FitInto(205)]);
        return new PriceButton(new(264, 100), BuyMe) { Y = -120 };
    }

    private PriceButton LayOutRow(ShopCard card)
    {
        Size = new(1000, 310);
        bundleBg.Picture = card.panel;
        bundleBg.CornerScale = 0.86f;
        coinCountTex.Position = new(-318, -88);
        coinCountTex.FontSize = 46;
        coinCountTex.MaxWidth = 164;
        bundleName.Style = Theme.Plain(Theme.Navy);
        bundleName.Pivot = new(0, 0.5f);
        bundleName.Position = new(-210, 68);
        bundleName.MaxWidth = 400;
        commonRewardComs.Position = new(116, -56);
        int items = RewardGrid.Items(Kit.GameSDKConfig.Instance.GetProductInfoByKey(card.productKey)).Length;
        // Cells shrink to share a width of 658: five items keep the full 122, while seven get 94
        // each. With no items the float division gives infinity, so 122 is used.
        commonRewardComs.CellSize = new(MathF.Min(122, 658f / items));
        commonRewardComs.Columns = 7;
        Tweener.Children.Add([
            bundleBg,
            new Sprite(card.picture) { Position = new(-352, 36) }.FitInto(200, 180),
            new Sprite("ui/panel_inner") { Position = new(122, -56), Size = new(684, 132) },
            bundleName,
            commonRewardComs,
            coinIcon,
        ]);
        coinIcon.FitInto(52).Position = new(-432, -88);
        return new PriceButton(new(250, 102), BuyMe) { Position = new(336, 68) };
    }

    private PriceButton LayOutBanner(ShopCard card)
    {
        // The centre of the right-hand column; the panel, name, coins, rewards and button are
        // placed from it and move together when it changes.
        const float x = 288;
        Size = new(1000, 600);
        bundleBg.Picture = card.picture;
        coinCountTex.Position = new(x + 36, 132);
        coinCountTex.FontSize = 56;
        bundleName.Position = new(x, 228);
        bundleName.FontSize = 40;
        bundleName.MaxWidth = 326;
        commonRewardComs.Position = new(x - 4, -22);
        commonRewardComs.CellSize = new(100, 104);
        commonRewardComs.Columns = 3;
        Tweener.Children.Add([
            bundleBg,
            new Particles("twinkle") { Position = new(-210, -30), UniformScale = 2.4f },
            new Sprite("ui/panel_navy") { Position = new(x, 28), Size = new(340, 332) },
            bundleName,
            commonRewardComs,
            coinIcon,
        ]);
        coinIcon.FitInto(76).Position = new(x - 96, 132);
        return new PriceButton(new(340, 108), BuyMe) { Position = new(x, -198) };
    }
}
