/*
 * Composes whole pages from themed parts, with sample values written into the code. Each page is a
 * tree of nodes on a screen of 1080 by 1920, listed from back to front, so a header comes after
 * the content that it covers. Positions are mostly given from the top left corner and converted by
 * FromTopLeft.OfScreen. Reward lies over a darkened home area by way of OverHome, Shop takes its
 * cards from CoinCards, and Ranking fills its list through a callback.
 */
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Gallery.Shows;

/// <summary>Sample pages built from the themed parts.</summary>
public static class Pages
{
    /// <summary>A celebration: light behind a hero, a ribbon above, what was won around it.</summary>
    public static Node Reward() =>
        OverHome(
            new Node
            {
                Children =
                {
                    new Celebration { Position = FromTopLeft.OfScreen(540, 1190) },
                    new Ribbon(Hue.Purple)
                    {
                        Title = { Text = "Area restored!" },
                        Size = new(900, 174),
                        Position = FromTopLeft.OfScreen(540, 262),
                    },
                    new Sprite("chests/chest_royal_open") { Position = FromTopLeft.OfScreen(540, 1190) }.FitInto(620),
                    Won(RewardType.coin, 1000, FromTopLeft.OfScreen(168, 730)),
                    Won(RewardType.lightball, 3, FromTopLeft.OfScreen(414, 620)),
                    Won(RewardType.hammer, 2, FromTopLeft.OfScreen(664, 620)),
                    Won(RewardType.lifeTime, 60, FromTopLeft.OfScreen(914, 730)),
                    new LightText(60) { Text = "Click to collect", Position = FromTopLeft.OfScreen(540, 1690) },
                },
            },
            0.88f
        );

    /// <summary>
    /// Makes one of the prizes around the chest in Reward. The outer two sit at a height of 730 and
    /// the inner two at 620, which lays the four out as an arch.
    /// </summary>
    private static CommonRewardCom Won(RewardType type, int value, Vector2 position)
    {
        var view = new CommonRewardCom
        {
            HasAmountBelow = true,
            Position = position,
            UniformScale = 0.8f,
        };
        // The look is set first and the reward last, as the type and value go in through a call
        // and not through the initializer.
        view.SetRewardData(new(type, value));
        return view;
    }

    /// <summary>A full-screen page with a background, a header and cards.</summary>
    public static Node Shop() =>
        new()
        {
            Size = new(1080, 1920),
            Children =
            {
                new PageBackground(),
                CoinCards(),
                new PageHeader { Title = { Text = "Shop" } },
                new Counter("ui/coin", hasPlus: true)
                {
                    Value = 2450,
                    Size = new(300, 72),
                    Position = FromTopLeft.OfScreen(190, 56),
                },
            },
        };

    /// <summary>A page with a long list: only the visible rows are created.</summary>
    public static Node Ranking()
    {
        // The estimated length equals the height of a row, 144. Change both together, or the
        // estimate no longer fits the rows that the callback returns.
        var list = new ListView
        {
            Size = new(1000, 1090),
            Y = -30,
            Spacing = 12,
            EstimatedItemLength = 144,
        };
        // The callback gets an index from 0 to 199 and returns the row for it. The first is "1.
        // Player" with 2310 points, and the last is "200. Player" with 2310 - 199 * 7 = 917, so
        // the values fall but stay above zero.
        list.Init(
            200,
            i =>
            {
                // The factory runs only when there is no row to reuse. Whatever depends on the
                // index is therefore set after this call, or a reused row would keep the name and
                // value of its former place. The cast below holds because the factory puts a
                // Counter on the right.
                var row = list.GetOrCreateItem("row", () => new ListRow { Size = new(990, 144), Right = new Counter("ui/icon_flag") });
                row.Text.Text = $"{i + 1}. Player";
                ((Counter)row.Right!).Value = 2310 - i * 7;
                return row;
            }
        );
        // The player's own row is no part of the list. It stands still near the bottom, over a
        // dark band that separates it from the rows behind: the band reaches from 1510 to 1730 and
        // the row from 1540 to 1684.
        return new Node
        {
            Size = new(1080, 1920),
            Children =
            {
                new PageBackground(),
                list,
                new PageHeader { Title = { Text = "Ranking" } },
                new TabBar("SettingPopup_Music_Label", "SettingPopup_Sound_Label") { Position = FromTopLeft.OfScreen(540, 228) },
                new TabBar("SettingPopup_Privacy_Button", "SettingPopup_Terms_Button")
                {
                    Size = new(596, 76),
                    Position = FromTopLeft.OfScreen(540, 340),
                },
                new Sprite("")
                {
                    Size = new(1080, 220),
                    Position = FromTopLeft.OfScreen(540, 1620),
                    Tint = Theme.DarkNavy.WithAlpha(0.35f),
                },
                new ListRow
                {
                    Size = new(990, 144),
                    Text = { Text = "You" },
                    IsPlayer = true,
                    Right = new Counter("ui/icon_flag") { Value = 23 },
                    Position = FromTopLeft.OfScreen(540, 1612),
                },
            },
        };
    }

    /// <summary>
    /// Lays six cards out in two rows of three. The division is between integers, so index 4 gives
    /// column 4 % 3 = 1 and row 4 / 3 = 1, which is x = 540 and y = 1675. The cards are made when
    /// the sequence is enumerated, and a second enumeration would make new ones.
    /// </summary>
    private static IEnumerable<Node> CoinCards()
    {
        // The two arrays are read by the same index, so every amount needs a price. The index also
        // picks the picture of the pile, from 1 to 6, and the golden panel for the last card.
        int[] coins = [1000, 5000, 10000, 25000, 50000, 100000];
        string[] prices = ["$1.99", "$7.99", "$14.99", "$29.99", "$54.99", "$99.99"];
        return coins.Select(
            (amount, i) =>
                new Sprite(i == 5 ? "ui/panel_gold" : "ui/panel")
                {
                    Size = new(320, 400),
                    Position = FromTopLeft.OfScreen(200 + i % 3 * 340, 1255 + i / 3 * 420),
                    Children =
                    {
                        new Sprite("fx/glow")
                        {
                            Size = new(280, 280),
                            Y = 70,
                            Tint = Theme.GlowGold.WithAlpha(0.35f),
                        },
                        new Sprite($"ui/coin_pile_{i + 1}") { Y = 70 }.FitInto(190, 160),
                        new LightText(52) { Text = $"{amount:N0}", Y = -26 },
                        new TextButton(Hue.Green)
                        {
                            Text = prices[i],
                            Size = new(254, 98),
                            Y = -122,
                        },
                    },
                }
        );
    }

    /// <summary>
    /// Puts the page over a picture of the home area and a navy layer between them. The shade is
    /// the opacity of that layer: 0 would leave the area as it is and 1 would hide it. Reward asks
    /// for 0.88, darker than the default.
    /// </summary>
    private static Node OverHome(Node page, float shade = 0.68f) =>
        new()
        {
            Size = new(1080, 1920),
            Children =
            {
                new Sprite("areas/area_01_back"),
                new Sprite("") { Size = new(1080, 1920), Tint = Theme.DarkNavy.WithAlpha(shade) },
                page,
            },
        };
}
