using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

// How a level becomes a board.
public partial class GameBoardManager
{
    public void SetGameBoardEssentials(PieceAnimationSetting pieceAnimationSetting, PowerupSetting powerupSetting, Action<int, int>? onReleasePieceRecordCallback)
    {
        (this.pieceAnimationSetting, this.powerupSetting) = (pieceAnimationSetting, powerupSetting);
        piecePool.InitializePool(pieceConfigSO, onReleasePieceRecordCallback);
    }

    public void SetGridAndTargetGrid(GameLevel gameLevel) { }

    /// <summary>From where each cell is filled.</summary>
    public void SimpleUpdateAllSlotsFillType() { }

    /// <summary>The middle of a cell on the stage, wherever the board is at the moment.</summary>
    public Vector2 GetGridPositionWorldPosition(GridPosition position) => ToWorld(GetGridPositionLocalPosition(position));

    /// <summary>The middle of a cell as seen from the board; pieces are its children and lie there.</summary>
    public Vector2 GetGridPositionLocalPosition(GridPosition position) =>
        new(slotOriginalInterval * (position.X - (BoardWidth - 1) / 2f), slotOriginalInterval * ((BoardHeight - 1) / 2f - position.Y));
}
