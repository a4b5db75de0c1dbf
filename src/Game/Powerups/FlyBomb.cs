using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Powerups;

/// <summary>Flies to the most useful cell, and takes along what it was swapped with.</summary>
public sealed class FlyBomb : Powerup
{
    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        if (!spawn.WithinBoard || spawn.Reason is not (SpawnTypeEnum.NormalSpawn or SpawnTypeEnum.RainbowSpawn))
            return;
        boardManager.ShowCollectEventVFX(spawn.GridPosition, 1, TokenKind.FlyBomb);
        UserDataManager.Instance.OnReleasePieceRecordData(Constants.PieceGenerateFlyBomb, 1);
    }

    public override FlybombAction? StandaloneActivate(bool independentActive)
    {
        if (!CanFire)
            return null;
        Fire();
        return TakeOff(LogicPosition, 0, Removal, 2, independentActive);
    }

    /// <summary>A rainbow that made it fires it: it hits only its own cell when it leaves.</summary>
    public FlybombAction? RainbowActionActivate()
    {
        if (Used)
            return null;
        Fire();
        return TakeOff(LogicPosition, 0, Removal, 1, false);
    }

    public FlybombAction? BombActivate(Bomb bomb, GridPosition swapCompletePosition) => Carry(bomb, swapCompletePosition);

    public FlybombAction? RocketActivate(Rocket rocket, GridPosition swapCompletePosition) => Carry(rocket, swapCompletePosition);

    private FlybombAction? Carry(Powerup load, GridPosition cell) => CanFire ? TakeOff(cell, load.id, FireWith(load), 2, true) : null;

    /// <summary>Two fly-bombs become a swarm that leaves to all sides.</summary>
    public IEnumerable<FlybombAction>? FlyBombActivate(FlyBomb minorFlyBomb, GridPosition swapCompletePosition)
    {
        if (!CanFire)
            return null;
        var (removal, count) = (FireWith(minorFlyBomb), Template.multiFlyBombCount);
        return
        [
            .. Enumerable
                .Range(0, count)
                .Select(i => TakeOff(swapCompletePosition, 0, i == count - 1 ? removal : null, i == 0 ? 2 : 0, i == 0, 360f * i / count)),
        ];
    }

    private FlybombAction TakeOff(
        GridPosition cell,
        int load,
        Action? removal,
        int damageLevel,
        bool independentActive,
        float? degree = null
    )
    {
        var flight = boardManager.PlaceEffect(new FlybombAction(), cell);
        flight.Initialize(cell, load, removal, degree, damageLevel, independentActive);
        return flight;
    }

    protected override (int WithLoad, int Alone) FlyBombWorth => (-3, -150);
}
