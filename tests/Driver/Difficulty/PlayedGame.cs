using Gemvault.Board;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Testing;

/// <summary>The result of one game without boosters.</summary>
/// <param name="Moves">The moves that the level gave.</param>
/// <param name="Needed">The moves made until the win, those of a revive included; null when it was not won.</param>
/// <param name="Failure">Why the game got stuck, or the first error that it logged.</param>
public sealed record PlayedGame(int Moves, int? Needed, bool WasShuffled = false, string? Failure = null)
{
    public const int ReviveMoves = 5;

    public bool IsWon => Needed <= Moves;

    /// <param name="revives">A lost game goes on for <see cref="ReviveMoves"/> more moves.</param>
    public static PlayedGame Play(int level, int moves, int seed, bool isGreedy, bool revives)
    {
        try
        {
            var driver = new Driver((ulong)seed, hasDisplay: false);
            var player = new LevelPlayer(driver, (ulong)seed) { IsGreedy = isGreedy };
            Enter(driver, level, moves);
            int given = moves;
            bool isWon = player.PlayToEnd();
            bool wasShuffled = GameBoardManager.instance.AutoShuffleCount > 0;
            if (!isWon && revives)
            {
                Revive(driver);
                given += ReviveMoves;
                isWon = player.PlayToEnd();
            }
            if (driver.Errors.FirstOrDefault() is { } error)
                throw new InvalidOperationException(error);
            return new(moves, isWon ? given - GameManager.Moves : null, wasShuffled);
        }
        catch (Exception problem)
        {
            string who = isGreedy ? "greedy" : "hints";
            return new(moves, null, Failure: $"{who}, seed {seed}, {moves} moves: {problem.Message.Split('\n')[0]}");
        }
    }

    private static void Enter(Driver driver, int level, int moves)
    {
        LevelPlayer.Enter(driver, level, record => record.steps = moves);
        // The late levels help only a player who has been losing, and are measured without that help.
        UserDataManager.RecentlyWeight = 0;
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.PowerupClickGuide, 1);
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.PowerupSwapGuide, 1);
    }

    private static void Revive(Driver driver)
    {
        driver.Until(() => PopupManager.IsOpen && !PopupManager.IsBusy && !GameManager.instance.IsEnding);
        driver.Await(PopupManager.CloseCurrentPageAsync());
        GameManager.instance.Revive(ReviveMoves, null);
    }
}
