/*
 * Spoils level files in one place each and checks that LevelValidator.EnsurePlayable refuses them.
 * The level number picks a file from the Driver's assets, the damage word picks a branch of the
 * switch, and the exception's message must contain the given text. The exception's type is left
 * open.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles.Tests;

/// <summary>Level files whose boxes, mailboxes, hats or drop items could not be played.</summary>
public class ObstacleValidationTests
{
    [Theory]
    [InlineData(27, "yields only 18", "goal")]
    [InlineData(27, "6 at most", "hits")]
    [InlineData(42, "needs a mail goal", "no goal")]
    [InlineData(51, "yields only 6", "goal")]
    [InlineData(66, "one colour for each", "no colours")]
    [InlineData(74, "starts in a bottom cell", "spawner below")]
    [InlineData(96, "needs a colour", "no colours")]
    [InlineData(122, "needs a purple goal", "no goal")]
    [InlineData(212, "needs 8 fuses", "no colours")]
    public void A_damaged_level_is_refused(int number, string error, string damage)
    {
        var driver = new Driver();
        var level = Json.Read<GameLevel>(driver.Stage.Platform.Assets.ReadText($"levels/u_level{number}.json")!);
        // The row with the highest value in column 2 is the obstacle to spoil. It is the level's
        // own array, so piece[3]++ below changes the level directly.
        int[] piece = level.pieceInfo!.Where(row => row[2] != 0).MaxBy(row => row[2])!;
        switch (damage)
        {
            case "goal":
                level.targetInfo!.Last(goal => goal[0] != 0)[1]++;
                break;
            case "no goal":
                level.targetInfo =
                [
                    [Constants.PieceRedId, 5],
                ];
                break;
            case "hits":
                piece[3]++;
                break;
            case "no colours":
                // A range of an array is a new array, so the shortened row has to be put back in
                // place of the old one.
                level.pieceInfo![Array.IndexOf(level.pieceInfo, piece)] = piece[..6];
                break;
            default:
                // Single throws unless exactly one slot lies at y + 1, so a new case needs a level
                // with a slot there.
                level.slotInfo!.Single(row => row[0] == piece[0] && row[1] == piece[1] + 1)[3] = 1;
                level.spawnerRuleAllocation = [.. level.spawnerRuleAllocation!, [piece[0], piece[1] + 1, 0]];
                break;
        }
        Assert.Contains(
            error,
            Assert.ThrowsAny<Exception>(() => LevelValidator.EnsurePlayable(level, Configs.Get<PieceConfigSO>())).Message
        );
    }
}
