namespace Gemvault.Interface;

/// <summary>The helper, who looks over the upper edge of a panel from behind.</summary>
public sealed class PeekingDog : Node
{
    private const float Tallness = 1.25f,
        HiddenPart = 78;

    private readonly Puppet dog = new("character/helper") { UniformScale = Tallness };

    public PeekingDog(PopupPanel panel)
    {
        (Anchor, Y) = (new(0.5f, 1), -HiddenPart);
        Children.Add(dog);
        panel.Children.Insert(0, this);
    }

    public void Feel(string mood) => dog.Play(mood, loop: true);
}
