/*
 * Tries one random cell after each break while the board is inactive, and plays a glint there if
 * it holds an uncovered basic piece.
 */
using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>While the board rests, now and then a gem catches the light.</summary>
public sealed class Glints : Node, IStep
{
    private const float ShortestBreak = 0.4f, LongestBreak = 1.5f;

    private double next;

    public void Step()
    {
        var (board, random) = (GameBoardManager.instance, Stage!.ShowRandom);
        if (!board.GameBoardInactivity || Stage.Clock.Time < next) return;
        // Set before the cell is looked at, so a miss also costs a break of 0.4 to 1.5 seconds.
        next = Stage.Clock.Time + random.Float(ShortestBreak, LongestBreak);
        var slot = board.slotGrid[random.Int(board.BoardWidth), random.Int(board.BoardHeight)];
        if (slot is { currentPiece: BasicPiece gem, upperPiece: null }) board.damageVFXPool.Play(gem.WorldPosition, "fx/glint");
    }
}
