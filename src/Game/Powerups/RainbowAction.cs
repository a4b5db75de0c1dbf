using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>What a rainbow does: clears all pieces of a colour, or turns them into the powerup that it was swapped with.</summary>
public class RainbowAction() : BoardEffect("powerups/rainbow")
{
    private Rainbow rainbow = null!;
    private Action? destroyCallback;
    private int swappedPieceId;
    private bool independentActive;

    /// <param name="swappedPieceId">0 alone, or the id of the piece that it was swapped with.</param>
    /// <param name="destroyCallback">Takes the fired pieces off the board.</param>
    public virtual void Initialize(Rainbow rainbow, int swappedPieceId, Action? destroyCallback, bool independentActive) =>
        (this.rainbow, this.swappedPieceId, this.destroyCallback, this.independentActive) = (rainbow, swappedPieceId, destroyCallback, independentActive);

    /// <summary>A powerup that it has prepared was hit before its turn.</summary>
    public void OnPowerupActive(Powerup powerup) { }

    public override bool Tick()
    {
        var (board, center) = (Board, rainbow.LogicPosition);
        int color = board.AllowedBasicPieceIds.Contains(swappedPieceId) ? swappedPieceId : board.GetMostFreeBasicPieceId();
        destroyCallback?.Invoke();
        if (swappedPieceId == Foundation.Constants.PieceRainbowId) board.DoubleRainbowExplode(center);
        else
        {
            var damage = GridDamage.NewDamage(true, true, GridDamageType.Powerup);
            foreach (var slot in board.slotGrid)
                if (slot.currentPiece is { } piece && piece.id == color) board.DamageSlot(damage, slot.GridPosition);
        }
        GameManager.instance.ReceivePlayerInputOnGameBoard();
        if (independentActive && swappedPieceId is >= 0 and <= 5) board.DecMoveLock();
        if (independentActive) board.DecLateMoveLock();
        Destroy();
        return false;
    }
}
