using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Home;

// Asking the service for its lists. Every answer goes into the cache, and the page always shows the cache.
public sealed partial class LeaderboardManager
{
    private const int PullPauseSeconds = 20;

    private long lastRequestTime;
    private bool bIsRequesting;

    /// <summary>The service has answered or failed. Until then an empty cache does not mean that there is no connection.</summary>
    private bool hasReply;

    private static UserDataManager Player => UserDataManager.Instance;
    private bool bIsLocalData => regionTabs.SelectedIndex == LocalTab;

    private void ShowLists()
    {
        if (Player.hasGetGlobalRank || bIsRequesting)
        {
            RefreshLeaderBoard();
            return;
        }
        Player.hasGetGlobalRank = true;
        bIsRequesting = true;
        Request(isLocal: false);
    }

    private void OnClickLeaderBoardToggle(int id)
    {
        if (id != LocalTab || Player.hasGetLocalRank || bIsRequesting)
        {
            RefreshLeaderBoard();
            return;
        }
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

    private void Request(bool isLocal)
    {
        bool isSent = DeviceBridge.Try(() => RemoteDataSdk.GetRankData(null, null, 1, LeaderboardTable.MaxRows, "ranking", isLocal));
        // Without a kit nobody will answer.
        if (!isSent || DeviceBridge.Kit is null)
            OnReply();
    }

    /// <summary>An answer says itself which list it is: the player may have changed the tab since the request.</summary>
    private void OnGetRankRemoteDataSuccess(string text)
    {
        if (LeaderboardPageData.Read(text) is { } page)
            Player.SaveLeaderboardData(page.location.Length == 0 ? new() { globalRankData = text } : new() { localRankData = text });
        OnReply();
    }

    private void OnGetRankRemoteDataFailed(int code) => OnReply();

    private void OnReply()
    {
        bIsRequesting = false;
        hasReply = true;
        RefreshLeaderBoard();
    }

    /// <summary>A reply that came while the list was out of view is shown when it returns.</summary>
    private void OnListShown()
    {
        if (hasReply)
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
