using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The dog who sits behind the level button.</summary>
public sealed class HomeDog : Node
{
    private readonly Puppet dog = new("character/helper") { UniformScale = 0.72f };

    public HomeDog()
    {
        Anchor = new(0.5f, 0);
        Pivot = new(0.5f, 0);
        Position = new(0, 450);
        Size = new(150, 200);
        Children.Add(dog.Idling());
    }
}
