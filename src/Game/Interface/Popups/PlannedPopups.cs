namespace Gemvault.Interface;

// Stub: whoever registers one of these popups deletes its line. This file goes with the last one.
/// <summary>Popups that the game already asks for but that are not built yet. Asking for any other unregistered id logs an error.</summary>
public static class PlannedPopups
{
    public static IReadOnlyList<string> Ids { get; } =
    ["ChampionsLeagueAreaPopup", "ChampionsLeagueEnterPopup", "ChampionsLeagueMainPopup"];

    public static bool Contains(string id) => Ids.Contains(id) && !PopupPages.Instance.Ids.Contains(id);
}
