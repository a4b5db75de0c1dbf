using Gemvault.Interface;

namespace Gemvault.App;

/// <summary>The idle dog that is shown while something loads.</summary>
public sealed class WaitingDog : Node
{
    public WaitingDog() =>
        Children.Add([
            new Sprite("fx/glow")
            {
                Size = new(330, 90),
                Tint = Color.Hex("#0d3a1e", 0.45f),
                Y = 8,
            },
            new Puppet("character/helper").Idling(),
        ]);
}
