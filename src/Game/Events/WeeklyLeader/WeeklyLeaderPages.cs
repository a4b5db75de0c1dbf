using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Registers the weekly league's rules page. The league itself is a tab of the home screen's rankings.</summary>
public static class WeeklyLeaderPages
{
    public const string Rules = "WeeklyLeaderDetailInfoPopup";

    public static void Register() => PopupPages.Instance.Register(Rules, () => new WeeklyLeaderDetailInfoPopup());
}
