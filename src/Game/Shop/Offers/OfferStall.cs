/*
 * Assembles an offer's whole scene once, in the constructor, from a stall name and a product. The
 * name picks the pictures and the look from the settings, and the product supplies the title, the
 * coin text and the reward tiles. Later children are drawn over earlier ones, so the order of the
 * list is the depth of the scene.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The market stall on which an offer is shown: its scene, the dog, the basket, the coins and the other rewards.</summary>
public sealed class OfferStall : Node
{
    /// <param name="name">The name that its pictures end with.</param>
    /// <param name="product">What it shows.</param>
    /// <param name="textKey">Its description.</param>
    public OfferStall(string name, Product product, string textKey)
    {
        // OfferPopup compares this name to decide whether the stall it already shows can stay.
        Name = name;
        // Throws for a name without an entry, so every stall name in use needs one in the
        // settings.
        var look = Configs.Get<OfferSettings>().stalls[name];
        Children.Add([
            new Sprite($"offers/scene_{name}") { Position = FromTopLeft.OfScreen(540, 630) },
            new Particles(look.weather) { Position = FromTopLeft.OfScreen(540, 300) },
            new Sprite($"offers/stall_{name}") { Position = FromTopLeft.OfScreen(540, 1360) },
            new CheeringDog(look.hasHat ? name : null) { Position = FromTopLeft.OfScreen(835, 1079), UniformScale = 1.4f },
            new Sprite("offers/basket") { Position = FromTopLeft.OfScreen(505, 890), UniformScale = 0.95f },
            new Sprite($"events/event_{name}") { Position = FromTopLeft.OfScreen(505, 975) }.FitInto(112),
            new Particles("twinkle") { Position = FromTopLeft.OfScreen(505, 790), UniformScale = 2 },
            new Sprite("offers/plaque")
            {
                Position = FromTopLeft.OfScreen(540, 1130),
                Children =
                {
                    new Sprite("ui/coin") { X = -128 }.FitInto(100),
                    new LightText(76, null, Hue.Yellow)
                    {
                        X = 52,
                        MaxWidth = 240,
                        Text = Purchase.CoinText(product),
                    },
                },
            },
            new LightText(36, textKey, look.front)
            {
                Position = FromTopLeft.OfScreen(540, 1262),
                Wraps = true,
                MaxWidth = 720,
                MaxHeight = 100,
            },
            Tiles(RewardGrid.Items(product)),
            new Ribbon(look.ribbon, product.nameLocalKey) { Position = FromTopLeft.OfScreen(540, 200), Size = new(860, 168) },
        ]);
    }

    private static Node Tiles(CommonReward[] rewards)
    {
        // Up to five tiles stand 168 apart; more are squeezed into 858, so six stand 143 apart.
        // Without rewards the float division gives infinity, the minimum is 168 and the row stays
        // empty.
        float step = MathF.Min(168, 858f / rewards.Length);
        var tiles = new Node { Position = FromTopLeft.OfScreen(540, 1420) };
        foreach (var (index, reward) in rewards.Index())
        {
            var view = new Rewards.CommonRewardCom(reward) { Y = 22, UniformScale = 0.39f };
            foreach (var amount in new[] { view.rewardNumType1, view.rewardNumType2 })
            {
                // Set large because the view is shrunk to 0.39, which leaves about 38 before the
                // tile's own scale.
                amount.FontSize = 98;
                amount.Position = new(0, -176);
            }
            // Centres the row on its node: three tiles stand at -168, 0 and 168. The scale follows
            // the spacing, so squeezed tiles shrink together with their contents.
            tiles.Children.Add(
                new Sprite("offers/tile")
                {
                    X = (index - (rewards.Length - 1) / 2f) * step,
                    UniformScale = step / 150,
                    Children = { view },
                }
            );
        }
        return tiles;
    }
}
