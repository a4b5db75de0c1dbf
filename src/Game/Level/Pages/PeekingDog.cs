using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>The helper, who looks over the upper edge of a panel. He stands behind it.</summary>
public sealed class PeekingDog : Node
{
    private const float Tallness = 1.25f, HiddenPart = 78;

    private readonly Puppet dog = new("character/helper") { Zoom = Tallness };

    public PeekingDog() => Children.Add(dog);

    public void LookOver(PopupPanel panel, string mood)
    {
        _ = dog.Play(mood, loop: true);
        Y = panel.Height / 2 - HiddenPart;
    }
}
