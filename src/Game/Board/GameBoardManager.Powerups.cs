using Gemvault.Level;
using Gemvault.Powerups;

namespace Gemvault.Board;

// How powerups go off, alone and in pairs.
public partial class GameBoardManager
{
    public void HandlePowerupStandaloneActivate(Powerup powerup, bool independentActive)
    {
        if (powerup is { CanUse: true, Used: false, SelectedToReplace: false }) Fire(powerup, LogicArea(powerup));
        if (!independentActive) return;
        DecMoveLock();
        DecLateMoveLock();
    }

    public bool HandlePowerupSwapActivate(Powerup main, Piece? minor, GridPosition swapCompletePosition)
    {
        if (minor is Powerup other)
        {
            other.Used = true;
            ReleasePiece(other, other.GridPosition, true);
        }
        HandlePowerupStandaloneActivate(main, true);
        return true;
    }

    public bool CheckCanRainbowActivate(Piece? main, Piece? minor) => main is Rainbow && minor is not null && (minor.CanUse || IsAllowed(minor));

    public void UsingPropClickPiece(GridPosition clickPosition, UsingProp usingProp) { }

    private void Fire(Powerup powerup, GridArea area)
    {
        powerup.Used = true;
        var cell = powerup.LogicPosition;
        ReleasePiece(powerup, powerup.GridPosition, true);
        DamageArea(area, cell);
    }

    private GridArea LogicArea(Powerup powerup)
    {
        var (x, y) = (powerup.LogicPosition.X, powerup.LogicPosition.Y);
        return powerup switch
        {
            Rocket when powerup.id == Foundation.Constants.PieceHRocketId => new GridArea(0, y, BoardWidth, 1),
            Rocket => new GridArea(x, 0, 1, BoardHeight),
            FlyBomb => new GridArea(x - 1, y - 1, 3, 3),
            _ => new GridArea(x - 2, y - 2, 5, 5),
        };
    }
}
