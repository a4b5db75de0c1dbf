using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The popups of the home screen.</summary>
public static class HomePages
{
    public static void Register() => PopupPages.Instance.Register("GetFreeLifeTimePopup", () => new GetFreeLifeTimePopup());
}
