using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Home;

// Asking the service for its lists. Every answer goes into the cache, and the page always shows the cache.
public sealed partial class LeaderboardManager
{
    private const int PullPauseSeconds = 20;

    private long lastRequestTime;
    private bool bIsRequesting;

    private static UserDataManager Player => UserDataManager.Instance;
    private bool bIsLocalData => regionTabs.SelectedIndex == LocalTab;

    private void RequestGlobalOnce()
    {
        if (Player.hasGetGlobalRank || bIsRequesting)
            return;
        Player.hasGetGlobalRank = true;
        bIsRequesting = Request(isLocal: false);
    }

    private void RequestLocalOnce()
    {
        if (Player.hasGetLocalRank || bIsRequesting)
            return;
        Player.hasGetLocalRank = true;
        Request(isLocal: true);
    }

    private void RequestAfterPull()
    {
        long now = Stage.Current.Clock.Now;
        if (now - lastRequestTime <= PullPauseSeconds || bIsRequesting)
            return;
        lastRequestTime = now;
        Request(bIsLocalData);
    }

    private static bool Request(bool isLocal) =>
        DeviceBridge.Try(() => RemoteDataSdk.GetRankData(null, null, 1, LeaderboardTable.MaxRows, "ranking", isLocal));

    /// <summary>An answer says itself which list it is: the player may have changed the tab since the request.</summary>
    private void OnGetRankRemoteDataSuccess(string text)
    {
        bIsRequesting = false;
        if (LeaderboardPageData.Read(text) is { } page)
            Player.SaveLeaderboardData(page.location.Length == 0 ? new() { globalRankData = text } : new() { localRankData = text });
        RefreshLeaderBoard();
    }

    private void OnGetRankRemoteDataFailed(int code)
    {
        bIsRequesting = false;
        RefreshLeaderBoard();
    }

    private void RefreshLeaderBoard()
    {
        if (!normalLeader.IsShown)
            return;
        var cache = UserDataManager.CurrentLocalRankDataCache;
        var pageData = LeaderboardPageData.Read(bIsLocalData ? cache.localRankData : cache.globalRankData);
        list.Show(pageData is null ? null : LeaderboardTable.Build(pageData, bIsLocalData));
    }
}
