/*
 * Checks which damage wears down a pot, and how many flower-field cells a broken pot adds to a
 * goal that starts at zero.
 */
using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Obstacles.Tests;

public class PotFlowerTests
{
    private const int PotId = 122;

    [Theory]
    [InlineData("Ssp", 1)]
    [InlineData("SSSS", 0)]
    public void Only_some_damage_counts(string script, int left) => ObstacleAssert.HitsLeft(new(nameof(PotFlower)), script, left);

    [Theory]
    [InlineData("RYB\nYpG\nBGR", 1, 9)]
    [InlineData("pYB\nY#G\nBGR", 0, 3)]
    public void The_field_is_a_goal_before_the_pot_is_counted(string rows, int place, int flowers)
    {
        var board = new BoardFixture(
            rows,
            goals:
            [
                [PotId, 1],
                [Constants.PieceFlowerFieldId, 0],
            ],
            legend: new() { ['p'] = new(PotId) }
        );
        // A remaining count of 0 must not pass for a finished goal while the pot still stands.
        Assert.False(MainGameUIManager.TargetComplete(Constants.PieceFlowerFieldId));
        board.Board.AnnihilateSlot(ObstacleAssert.NewDamage('P'), new(place, place));
        board.Settle();
        // The field covers the pot's cell and its neighbours: 9 in the middle; in the corner 4
        // cells less the one marked #, so 3.
        Assert.Equal([0, flowers], GameManager.LevelTarget.TargetDic.Values);
        Assert.False(board.Game.IsEnding);
    }
}
