using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The figures that the season pass's pages share.</summary>
internal static class BattlePassScenery
{
    public static Puppet Airship(Vector2 position, float scale) =>
        new Puppet("pass/airship") { Position = position, UniformScale = scale }.Idling();

    /// <summary>The captain; the position is that of his feet.</summary>
    public static Puppet Captain(Vector2 position, float scale) =>
        new Puppet("pass/captain") { Position = position, UniformScale = scale }.Idling();

    public static Sprite Ticket(Vector2 position, float width)
    {
        var ticket = new Sprite("pass/ticket") { Position = position, Rotation = 6 }.FitInto(width);
        ticket.Children.Add(new Particles("twinkle") { UniformScale = width / 260, Y = width * 0.3f });
        ticket.RotateTo(10, 1.8f).Oscillate();
        return ticket;
    }

    /// <summary>The panel of a season's start or end: a figure in the sky, the time left, a text and a button.</summary>
    public static PopupPanel SeasonPanel(string titleKey, Node figure, Label text, Action goOn) =>
        new(titleKey, Hue.Purple)
        {
            Body = { Picture = "ui/panel_gold" },
            Spacing = 30,
            Rows =
            {
                new Node
                {
                    Size = new(800, 700),
                    Children =
                    {
                        new Sprite("pass/scene") { Y = 28 },
                        figure,
                        new TimeLeft(BattlePassDataMgr.Instance.GetLeftTimeStr) { Y = -314 },
                    },
                },
                new Node { Size = new(800, 200), Children = { text } },
                new TextButton(Hue.Green, "Continue_Button") { Size = TextButton.MainSize, clickEvent = goOn },
            },
        };

    /// <summary>The evening sky behind the pages of the paid track, as tall as the screen.</summary>
    public static Node GoldenSky() =>
        new Sprite("pass/sky_gold") { Fill = Vector2.Zero, Children = { new Rays(12, 900, Theme.GlowGold.WithAlpha(0.16f)) { Y = 500 } } };

    /// <summary>A floating isle of the paid track with something on it.</summary>
    public static Sprite GoldIsle(Vector2 position, float scale, params Node[] things) =>
        new("pass/isle_gold")
        {
            Position = position,
            UniformScale = scale,
            Children = { things },
        };

    /// <summary>A heart with the lives that an owner of the paid track can hold.</summary>
    public static Sprite Heart(float size) =>
        new Sprite("ui/heart")
        {
            Children = { new LightText(size * 0.5f, null, Hue.Red) { Text = $"{UserDataManager.MaxLifeWithPass}" } },
        }.FitInto(size);
}

/// <summary>The player's picture and name in the gold of the paid track, 240 x 240.</summary>
internal sealed class GoldenAvatar : Node
{
    private readonly AvatarDisplayer avatarIcon = new();
    private readonly LightText nameTex = new(58) { Y = -112, MaxWidth = 290 };

    public GoldenAvatar()
    {
        Children.Add([avatarIcon, nameTex]);
        new ProfileNameColorController(nameTex).ShowBattlePassColor(true);
    }

    protected override void OnShown()
    {
        avatarIcon.UpdateDisplay(UserDataManager.UserAvatarID, UserDataManager.BattlePassFrame);
        nameTex.Text = UserDataManager.UserName;
    }
}
