using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Restoration;

/// <summary>The closed chest at the end of a progress bar, which previews the reward.</summary>
public sealed class RewardChestButton : SimpleButton
{
    public RewardChestButton(string chest, float size)
    {
        Size = new(size, size);
        Children.Add([new ClosedChest(size, chest), new Particles("glint")]);
    }
}
