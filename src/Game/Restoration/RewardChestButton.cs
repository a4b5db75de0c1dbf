using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>The closed chest at the end of a progress bar, which previews the reward.</summary>
public sealed class RewardChestButton : SimpleButton
{
    public RewardChestButton(string chest, float size)
    {
        Size = new(size, size);
        Children.Add([new Sprite(chest).FitInto(size), new Sprite($"{chest}_lid").FitInto(size), new Particles("glint")]);
    }
}
