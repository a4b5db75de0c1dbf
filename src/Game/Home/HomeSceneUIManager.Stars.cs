using Gemvault.Events;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home;

// Repairs the player's star count and uploads the ranking data.
public sealed partial class HomeSceneUIManager
{
    private const int StagesOfBuilding = 3;

    /// <summary>Grants missing stars: every won level is worth one. Never takes any away.</summary>
    private static void CorrectionStarData()
    {
        var areas = BuildManager.AreaInfo.areaGameInfos;
        if (areas.Length == 0)
            return;
        int area = Math.Clamp(UserDataManager.CurrentSceneID, 1, areas.Length);
        int spent = area > 1 ? areas[area - 2].totalStar : 0;
        for (int building = 0; building < UserDataManager.BuildStage.Length; building++)
        {
            for (int stage = 0; stage < UserDataManager.BuildStage[building]; stage++)
                spent += Math.Max(0, areas[area - 1].buildCost[building * StagesOfBuilding + stage]);
        }

        // The star of the level that was just won is granted later.
        int won = UserDataManager.CurrentLevelID - (UserDataManager.WinFlag ? 2 : 1);
        int missing = won - spent - UserDataManager.Stars;
        if (missing >= 1)
            UserDataManager.CorrectionStarData(missing);
    }

    /// <summary>Uploads the player's ranking data.</summary>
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
                [ChampionsLeagueDataMgr.ChampTag] = league.IsRunning ? $"{league.WinPropCount}" : "0",
            }
        );
    }
}
