namespace Gemvault.Board;

// How powerups come into being.
public partial class GameBoardManager
{
    public void SpawnPowerup(Match match) { }

    /// <summary>Puts a piece of another kind in the place of a cell's next piece.</summary>
    public Piece ReplacePiece(GridPosition replacePosition, int replacePieceId, SpawnTypeEnum replacePieceSpawnTypeEnum) => NewPieceAt(replacePosition, replacePieceId, replacePieceSpawnTypeEnum)!;
}
