namespace Gemvault.Interface;

/// <summary>The helper dog, looking over the top edge of a panel. It adds itself to that panel.</summary>
public sealed class PeekingDog : Node
{
    private const float DogScale = 1.25f;
    private const float HiddenHeight = 78;

    private readonly Puppet dog = new("character/helper") { UniformScale = DogScale };

    public PeekingDog(PopupPanel panel)
    {
        Anchor = new(0.5f, 1);
        Y = -HiddenHeight;
        Children.Add(dog);
        panel.Children.Insert(0, this);
    }

    public void SetMood(string mood) => dog.Play(mood, loop: true);
}
