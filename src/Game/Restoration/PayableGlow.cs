using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>The glow and sparks behind a build button whose price the player can pay. It starts hidden.</summary>
public sealed class PayableGlow : Node
{
    public PayableGlow()
    {
        IsActive = false;
        Children.Add([
            new Sprite("fx/glow")
            {
                Size = new(420, 420),
                Tint = Theme.GlowGold,
                Blend = Blend.Screen,
            },
            new Particles("twinkle") { UniformScale = 1.9f },
        ]);
    }
}
