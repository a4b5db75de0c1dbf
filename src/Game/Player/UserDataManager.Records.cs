using Gemvault.Foundation;
using Gemvault.Home;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private const int RobotListsDealt = 5;

    /// <summary>Whether the leaderboard was fetched in this session.</summary>
    public bool hasGetGlobalRank;
    public bool hasGetLocalRank;

    public static LeaderboardManager.LeaderBoardRankData CurrentLocalRankDataCache => Instance.userData.leaderBoardRankData;

    /// <summary>The saved state of an event or offer; empty when it never had one.</summary>
    public static string LoadEventData(int eventID) => Instance.userData.eventDataDict.GetValueOrDefault(eventID, "");

    public static void SaveEventData(int eventID, string eventData)
    {
        Instance.userData.eventDataDict[eventID] = eventData;
        Instance.SaveMe();
    }

    public void SaveGuideStep(GuideModelKey key, int step)
    {
        userData.guideModelData[key] = step;
        SaveMe();
    }

    public bool IsGuideComplete(GuideModelKey key, int step) =>
        userData.guideModelData.TryGetValue(key, out int reached) && reached >= step;

    public int GetCurGuideStep(GuideModelKey key) => userData.guideModelData.GetValueOrDefault(key, -1);

    /// <summary>The price that the store shows for a product; empty while it is not known.</summary>
    public string GetLocalPriceByKeyId(string keyId) => userData.shopLocalPriceDic.GetValueOrDefault(keyId, "");

    public void SaveLocalPrice(Dictionary<string, string> prices)
    {
        userData.shopLocalPriceDic = prices;
        SaveMe();
    }

    /// <summary>Caches the leaderboard pages; an empty page does not overwrite the cached one.</summary>
    public void SaveLeaderboardData(LeaderboardManager.LeaderBoardRankData rankData)
    {
        ref var kept = ref userData.leaderBoardRankData;
        kept.globalRankData = Newer(rankData.globalRankData, kept.globalRankData);
        kept.localRankData = Newer(rankData.localRankData, kept.localRankData);
        SaveMe();

        static string Newer(string? page, string? kept) => string.IsNullOrEmpty(page) ? kept ?? "" : page;
    }

    /// <summary>The next list of opponents' names; successive events draw successive lists.</summary>
    public List<string> GetRobotWareHouse()
    {
        string[] lists = Configs.Get<RobotInfoConfigSO>().robotNameAsset;
        int index = userData.robotWareHouseIndex;
        userData.robotWareHouseIndex = index >= RobotListsDealt - 1 ? 0 : index + 1;
        SaveMe();
        return lists.Length > 0 ? [.. Configs.Get<RobotNames>(lists[index % lists.Length])] : [];
    }
}
