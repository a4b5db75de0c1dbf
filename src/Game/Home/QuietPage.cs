using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>A page that has nothing to show yet: its title, its picture, and a word about what will come.</summary>
public sealed class QuietPage : Node
{
    private readonly Sprite picture;

    public QuietPage(string title, string picture, Hue hue = Hue.Blue)
    {
        Fill = Vector2.Zero;
        this.picture = new Sprite(picture).FitInto(420);
        Children.Add([
            new Ground(hue),
            new Sprite("fx/glow") { Size = new(900, 900), Y = 120, Blend = Blend.Screen, Alpha = 0.4f },
            new Node { Y = 120, Children = { this.picture } },
            new LightText(52, "ComingSoon", hue) { Y = -240, MaxWidth = 860, Wraps = true },
            new Sprite("ui/header_bar") { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) },
            new LightText(74, title) { Anchor = new(0.5f, 1), Y = -56, MaxWidth = 700 },
        ]);
    }

    protected override void OnShown() => picture.PlayMotion(Motion.Breathe, 2).Loop();
}
