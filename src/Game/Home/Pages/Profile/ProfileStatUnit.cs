/*
 * Draws one profile statistic as a row with an icon, a number and a name. The constructor builds
 * the fixed layout once, and RefreshData fills it from a ProfileStaticsInfo, so the same row can
 * be refilled later. The number is not carried in that record: GetStatNumByType reads it from the
 * player and event managers at each refresh, so a row keeps showing its old value until
 * RefreshData runs again.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home;

/// <summary>One statistic on the profile, with its icon and name.</summary>
public sealed class ProfileStatUnit : Node
{
    private readonly Sprite icon = new() { X = -128 };
    private readonly DarkText statNum = new(50) { MaxWidth = 240, Position = new(58, 38) };
    private readonly Note nameDes = new(size: 28)
    {
        MaxWidth = 244,
        MaxHeight = 74,
        Position = new(58, -24),
    };

    public ProfileStatUnit()
    {
        Size = new(390, 156);
        Children.Add([new Sprite("ui/panel_row") { Fill = Vector2.Zero }, icon, statNum, nameDes]);
    }

    public void RefreshData(ProfileStaticsInfo info)
    {
        icon.Picture = info.icon;
        icon.FitInto(88);
        nameDes.Key = info.nameKey;
        statNum.SetKey("Number", GetStatNumByType(info.type));
    }

    /// <summary>
    /// Maps a statistic to its live value, with 0 for a type that has no arm here. AreaCompleted
    /// leaves out the current area while it is unfinished: with CurrentSceneID 5 it gives 4, and 5
    /// once BuildSceneComplete is true.
    /// </summary>
    public static int GetStatNumByType(ProfileStaticsType type) =>
        type switch
        {
            ProfileStaticsType.FirstWinTimes => UserDataManager.FirstTryWinNum,
            ProfileStaticsType.LongestWinStreaks => UserDataManager.WinStreakReal,
            ProfileStaticsType.AreaCompleted => UserDataManager.CurrentSceneID - (BuildManager.BuildSceneComplete ? 0 : 1),
            ProfileStaticsType.WinStreaks_1V1 => OneToOneDataMgr.WinStreakReal,
            ProfileStaticsType.WinTotal_CaveVenture => CaveVentureDataMgr.Instance.TotalWinCount,
            ProfileStaticsType.WinTotal_ChampionsLeague => ChampionsLeagueDataMgr.Instance.TotalWinCount,
            ProfileStaticsType.HighestStar_ChampionsLeague => ChampionsLeagueDataMgr.Instance.HighestWinCount,
            ProfileStaticsType.TotalStar_ChampionsLeague => ChampionsLeagueDataMgr.Instance.TotalStarCount,
            ProfileStaticsType.RescueCompleted => BuildEventDataMgr.Instance.CompletedChapters,
            ProfileStaticsType.SetsCompleted => CardCollectDataMgr.SetsCompleted,
            ProfileStaticsType.CollectionCompleted => CardCollectDataMgr.CollectionCompleted,
            _ => 0,
        };
}
