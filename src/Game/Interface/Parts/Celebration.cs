namespace Gemvault.Interface;

/// <summary>Rays, a warm glow and confetti. Centre it behind whatever is celebrated.</summary>
public class Celebration : Node
{
    public Celebration() =>
        Children.Add([
            new Rays(14, 1250, Theme.RayBlue.WithAlpha(0.62f)),
            new Sprite("fx/glow")
            {
                Size = new(1100, 1100),
                Tint = Theme.GlowGold.WithAlpha(0.78f),
                Blend = Blend.Screen,
            },
            new Confetti(),
        ]);
}
