using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>What was collected or bought for a season must stay until the next one begins, or the player's clock has passed its end.</summary>
public sealed class SeasonGoods
{
    private (int Season, long End, int Cards) album;
    private long paidPassEnd;

    /// <summary>The seasons of a kind that have passed, with the part of the running one. They follow each other without a gap.</summary>
    public static double SeasonsPassed(DesktopKitConfig.Schedule schedule) =>
        (Stage.Current.Clock.Now - Configs.Get<DesktopKitConfig>().firstSeasonStart.ToUnixTimeSeconds())
        / (double)(schedule.days * TimeSpan.SecondsPerDay);

    /// <summary>Returns what is missing since the last call.</summary>
    /// <param name="latestTime">The latest time that the player's clock has shown, rightly or wrongly.</param>
    public List<string> Check(long latestTime)
    {
        List<string> missing = [];
        if (!UserDataManager.Instance.initialized)
            return missing;
        var record = CardCollectDataMgr.Instance.eventData;
        var pass = BattlePassDataMgr.Instance;
        int cards = CardCollectDataMgr.EventActive ? record.ownedCards.Sum(deck => deck.Sum()) : 0;
        int season = (int)SeasonsPassed(Configs.Get<DesktopKitConfig>().cardSeasons);
        bool mustStay = season == album.Season && latestTime < album.End;
        // The second round begins with an empty album.
        if (mustStay && cards < album.Cards && record.state != ECardCollectEventState.Round2)
            missing.Add($"The album has lost cards before the season's end.\n  {album.Cards} cards before, {cards} now");
        if (latestTime < paidPassEnd && !pass.IsAdvanced)
            missing.Add("The paid pass is gone before the season's end.");
        album = (season, record.eventEndTime, cards);
        paidPassEnd = pass.IsAdvanced ? pass.eventData.endTime : 0;
        return missing;
    }
}
