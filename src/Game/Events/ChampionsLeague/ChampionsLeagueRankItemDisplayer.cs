/*
 * Fills a ranking row from its entry and adds the prize, which it asks of the data manager.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>A row of the league's ranking, with the prize of a paid place.</summary>
public sealed class ChampionsLeagueRankItemDisplayer : RankingRow
{
    private readonly CommonRewardCom rewardCom = new() { UniformScale = 0.46f, Y = 4 };

    public ChampionsLeagueRankItemDisplayer()
        : base("ui/row_champions", ChampionsFlyToHomeIcon.Crown)
    {
        NameStyle = Theme.Light(Hue.Purple);
        Prize.Children.Add(rewardCom);
    }

    public override void UpdateDisplay(RankEntry entry)
    {
        base.UpdateDisplay(entry);
        // GetRewardByRank answers place 11 with the same prize as place 4, so this test alone
        // keeps unpaid places empty.
        Prize.IsActive = entry.Place <= ChampionsLeagueDataMgr.PaidPlaces;
        if (Prize.IsActive)
            rewardCom.SetRewardData(ChampionsLeagueDataMgr.Instance.GetRewardByRank(entry.Place));
    }
}
