using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>A top banner that grows upwards when the screen needs no top margin.</summary>
public class TopBannerResizer : Node
{
    private const float ExtraHeight = 84;

    private float added;

    public void Resize()
    {
        float extra = UserDataManager.TopMargin ? 0 : ExtraHeight;
        Height += extra - added;
        Y += (extra - added) * Pivot.Y;
        added = extra;
    }
}
