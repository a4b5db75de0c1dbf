using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The upper half of the paid track's offer and of its confirmation: the ticket above the captain and a gift.</summary>
internal sealed class BattlePassOfferScene : Node
{
    public BattlePassOfferScene(string titleKey, Node gift) =>
        Children.Add([
            BattlePassScenery.Ticket(FromTopLeft.OfScreen(600, 462), 620),
            BattlePassScenery
                .GoldIsle(FromTopLeft.OfScreen(250, 886), 1.2f, BattlePassScenery.Captain(new(0, 44), 0.88f))
                .Floating(8, 1.9f),
            BattlePassScenery.GoldIsle(FromTopLeft.OfScreen(830, 886), 1.2f, gift).Floating(10, 1.5f),
            new Ribbon(Hue.Yellow, titleKey) { Position = FromTopLeft.OfScreen(540, 100), Size = new(700, 160) },
            new CloseButton { Position = FromTopLeft.OfScreen(1000, 84) },
        ]);

    /// <summary>A cream row with a picture and a text.</summary>
    public static Sprite Row(float y, string textKey, params Node[] picture) =>
        new("ui/panel_gold")
        {
            Position = FromTopLeft.OfScreen(540, y),
            Size = new(960, 192),
            CornerScale = 0.5f,
            Children =
            {
                new Node { X = -350, Children = { picture } },
                new DarkText(38, textKey)
                {
                    X = -220,
                    Pivot = new(0, 0.5f),
                    Align = Align.Left,
                    Wraps = true,
                    MaxWidth = 650,
                    MaxHeight = 140,
                },
            },
        };
}
