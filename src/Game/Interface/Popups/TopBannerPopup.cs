using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>A page with a banner along its top, which stays clear of a top edge outside the safe area.</summary>
public class TopBannerPopup : PopupPage
{
    private const float MarginOffset = -42;

    public override void ShowMe()
    {
        Position = new(0, UserDataManager.TopMargin ? MarginOffset : 0);
        base.ShowMe();
    }
}
