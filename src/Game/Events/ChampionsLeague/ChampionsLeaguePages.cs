/*
 * Ties the league's home event and popups to factories, so that each object is made only when its
 * registry asks for it. The constants are the names to open the pages by, once Register has run.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Registers the champions league with its popups.</summary>
public static class ChampionsLeaguePages
{
    public const string Entry = "ChampionsLeagueEnterPopup";
    public const string Ranking = "ChampionsLeagueMainPopup";
    public const string AreasFirst = "ChampionsLeagueAreaPopup";

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.ChampionsLeague, () => new ChampionsLeagueEvent());
        PopupPages.Instance.Register(Entry, () => new ChampionsLeagueEnterPopup());
        PopupPages.Instance.Register(Ranking, () => new ChampionsLeagueMainPopup());
        PopupPages.Instance.Register(AreasFirst, () => new ChampionsLeagueAreaPopup());
    }
}
