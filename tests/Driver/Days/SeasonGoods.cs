using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>What was collected or bought for a season must stay until the player's clock has passed the season's end.</summary>
public sealed class SeasonGoods
{
    private (long End, int Cards) album;
    private long paidPassEnd;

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
        // The second round begins with an empty album.
        if (latestTime < album.End && cards < album.Cards && record.state != ECardCollectEventState.Round2)
            missing.Add($"The album has lost cards before the season's end.\n  {album.Cards} cards before, {cards} now");
        if (latestTime < paidPassEnd && !pass.IsAdvanced)
            missing.Add("The paid pass is gone before the season's end.");
        // A season that has begun while the clock was ahead gives way to the true one.
        album = (record.eventStartTime <= Stage.Current.Clock.Now ? record.eventEndTime : 0, cards);
        paidPassEnd = pass.IsAdvanced ? pass.eventData.endTime : 0;
        return missing;
    }
}
