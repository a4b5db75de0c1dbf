using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>A banner at the top that reaches a little higher where the edge of the screen is free.</summary>
public class TopBannerResizer : Node
{
    private const float Reach = 84;

    private float added;

    public void Resize()
    {
        float reach = UserDataManager.TopMargin ? 0 : Reach;
        Height += reach - added;
        Y += (reach - added) * Pivot.Y;
        added = reach;
    }
}
