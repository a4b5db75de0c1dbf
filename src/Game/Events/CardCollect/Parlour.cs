using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The conjurer's stage, which is the background of the album's full pages.</summary>
public sealed class Parlour : Node
{
    private readonly Sprite shade = new("") { Fill = Vector2.Zero, Tint = Theme.DarkNavy };

    /// <param name="darkness">The opacity of the shade over it.</param>
    public Parlour(float darkness = 0)
    {
        Fill = Vector2.Zero;
        ClipsChildren = true;
        shade.Alpha = darkness;
        Children.Add([new Backdrop("cards/parlour"), shade]);
    }

    /// <summary>The dog in his top hat, with his feet at a position. He breathes, and waves his wand with <see cref="Cast"/>.</summary>
    public static Puppet Conjurer(Vector2 position, float scale = 1) =>
        new Puppet("cards/conjurer") { Position = position, UniformScale = scale }.Idling();

    public static void Cast(Puppet conjurer)
    {
        conjurer.Play("cast");
        conjurer.Queue("idle", loop: true);
    }

    /// <summary>Rays, a glow and sparkles, for whatever floats above the stage.</summary>
    public static Node Spotlight(Vector2 position) =>
        new()
        {
            Position = position,
            Children =
            {
                new Rays(14, 900, Theme.RayBlue.WithAlpha(0.5f)),
                new Sprite("fx/glow")
                {
                    Size = new(1100, 1100),
                    Tint = Theme.GlowGold.WithAlpha(0.55f),
                    Blend = Blend.Screen,
                },
                new Particles("parlourTwinkle"),
            },
        };

    public static Ribbon Title(string key) => new(Hue.Purple, key) { Position = FromTopLeft.OfScreen(540, 230), Size = new(780, 168) };

    /// <summary>A hint at the foot of the stage, which moves down with the screen's lower edge.</summary>
    public static TapHint Hint(string key = "Common_TapToClaim") => new(key) { Anchor = new(0.5f, 0), Position = new(0, 110) };

    public void Darken(float darkness)
    {
        Stage!.Tweens.Kill(shade);
        shade.FadeTo(darkness, 0.3f);
    }
}
