using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Powerups;

namespace Gemvault.Board;

// How powerups go off, alone and in pairs.
public partial class GameBoardManager
{
    /// <summary>Fires a powerup alone. One that the player set off gives back its shares of the move locks.</summary>
    public void HandlePowerupStandaloneActivate(Powerup powerup, bool independentActive)
    {
        if (powerup is { CanUse: true, Used: false, SelectedToReplace: false }) Fire(powerup, null);
        if (!independentActive) return;
        DecMoveLock();
        DecLateMoveLock();
    }

    /// <summary>Fires a swapped powerup: together with another one, or on the plain piece that it changed places with.</summary>
    public bool HandlePowerupSwapActivate(Powerup main, Piece? minor, GridPosition swapCompletePosition)
    {
        if (!main.Used) Fire(main, minor);
        if (minor is Powerup { Used: false } other) Fire(other, main);
        DecMoveLock();
        DecLateMoveLock();
        return true;
    }

    /// <summary>A rainbow needs a powerup or a free colour to go with.</summary>
    public bool CheckCanRainbowActivate(Piece? main, Piece? minor) => main is Rainbow && minor is not null && (minor.CanUse || IsAllowed(minor));

    public void UsingPropClickPiece(GridPosition clickPosition, UsingProp usingProp) =>
        DamageSlot(GridDamage.NewDamage(true, true, GridDamageType.Powerup), clickPosition);

    private void Fire(Powerup powerup, Piece? minor)
    {
        var (x, y) = (powerup.LogicPosition.X, powerup.LogicPosition.Y);
        // It leaves the cell that it is falling to, so it must not count as used before.
        ReleasePiece(powerup, powerup.GridPosition, true);
        powerup.Used = true;
        switch (powerup.id)
        {
            case Constants.PieceHRocketId:
                DamageArea(new GridArea(0, y, BoardWidth, 1), new(x, y));
                break;
            case Constants.PieceVRocketId:
                DamageArea(new GridArea(x, 0, 1, BoardHeight), new(x, y));
                break;
            case Constants.PieceRainbowId:
                DamageColor(minor is { CanUse: false } ? minor.id : 1 + Stage!.Random.Int(5));
                break;
            default:
                int reach = powerup is Bomb ? 2 : 1;
                DamageArea(new GridArea(x - reach, y - reach, 2 * reach + 1, 2 * reach + 1), new(x, y));
                break;
        }
    }

    private void DamageColor(int id)
    {
        var damage = GridDamage.NewDamage(true, true, GridDamageType.Powerup);
        foreach (var slot in slotGrid)
            if (slot.currentPiece?.id == id) DamageSlot(damage, slot.GridPosition);
    }
}
