/*
 * Takes a snapshot of a run when it is constructed: the initializers read the game's global player
 * data and the run's counters once, and later play does not change them. Construct it at the very
 * moment to be recorded, while that run's game is the loaded one.
 */
using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>How far a player has come at one moment, and where the coins have come from and gone.</summary>
public sealed class Standing(DaysRun run)
{
    public const int StagesOfArea = 15;

    public int Day { get; } = run.Day;
    public int NextLevel { get; } = UserDataManager.NextLevelID;
    public int Tries { get; } = run.Sights.Counts.GetValueOrDefault(Sights.Tries);
    public int Wins { get; } = run.Sights.Counts.GetValueOrDefault(Sights.Wins);
    public int Coins { get; } = UserDataManager.Coin;
    public int Boosters { get; } = Enumerable.Range(0, 3).Sum(UserDataManager.StartItemCount);
    public int Props { get; } = Enumerable.Range(0, 4).Sum(UserDataManager.PropCount);
    /// <summary>
    /// Finished areas count in full: in scene 3 with 4 stages built, this is 2 * 15 + 4 = 34.
    /// </summary>
    public int AreaStages { get; } = (UserDataManager.CurrentSceneID - 1) * StagesOfArea + UserDataManager.TotalBuildStage;
    public int ChapterStages { get; } = run.Sights.AnalyticsEvents.GetValueOrDefault("SAVE_build_finish");
    public int PassTier { get; } = BattlePassDataMgr.Instance.CurrentStage.curIndex;
    public bool HasAllTiers { get; } = BattlePassDataMgr.Instance.CurrentStage.isCompleteAllNormal;
    /// <summary>
    /// Counts different cards, as further copies of an owned card add nothing.
    /// </summary>
    public int Cards { get; } = CardCollectDataMgr.Instance.eventData.ownedCards.Sum(deck => deck.Count(copies => copies > 0));
    public int Revives { get; } = run.Sights.Counts.GetValueOrDefault(Sights.Revives);

    /// <summary>The coins so far by their source; those that were spent are below 0.</summary>
    public Dictionary<string, int> CoinsBySource { get; } =
        run.Ledger.Totals.Where(total => total.Key.Account == Account.Coins).ToDictionary(total => total.Key.Source, total => total.Value);

    /// <summary>
    /// A source whose total is negative is left out, not subtracted.
    /// </summary>
    public int Earned => CoinsBySource.Values.Where(coins => coins > 0).Sum();
}
