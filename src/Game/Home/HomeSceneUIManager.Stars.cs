using Gemvault.Events;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home;

// What the record of the player must say, and what others may know of it.
public sealed partial class HomeSceneUIManager
{
    private const int StagesOfBuilding = 3;

    /// <summary>
    /// Every won level brings one star. A player who has had fewer than that gets the missing ones; nobody loses any.
    /// </summary>
    private static void CorrectionStarData()
    {
        var areas = BuildManager.Instance.areaInfo2.areaGameInfos;
        if (areas.Length == 0)
            return;
        int area = Math.Clamp(UserDataManager.CurrentSceneID, 1, areas.Length);
        int spent = area > 1 ? areas[area - 2].totalStar : 0;
        for (int building = 0; building < UserDataManager.BuildStage.Length; building++)
        for (int stage = 0; stage < UserDataManager.BuildStage[building]; stage++)
            spent += Math.Max(0, areas[area - 1].buildCost[building * StagesOfBuilding + stage]);

        // The star of the level that was just won is still to come.
        int won = UserDataManager.CurrentLevelID - (UserDataManager.WinFlag ? 2 : 1);
        int missing = won - spent - UserDataManager.Stars;
        if (missing >= 1)
            UserDataManager.CorrectionStarData(missing);
    }

    /// <summary>Sends what the rankings compare.</summary>
    private static void PostUserData()
    {
        var league = ChampionsLeagueDataMgr.Instance;
        RemoteDataSdk.PostUserData(
            null,
            UserDataManager.Uid,
            "",
            "{}",
            UserDataManager.UserName,
            $"{UserDataManager.UserAvatarID}|{UserDataManager.UserAvatarFrameID}",
            new()
            {
                ["level"] = $"{UserDataManager.NextLevelID - 1}",
                ["levelTime"] = $"{UserDataManager.LastLevelFinishTime}",
                ["cup"] = league.activityState == EChampionsLeagueState.InActivity ? $"{league.WinPropCount}" : "0",
            }
        );
    }
}
