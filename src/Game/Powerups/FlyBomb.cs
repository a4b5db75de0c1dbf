using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Powerups;

/// <summary>Flies to the most useful cell, carrying the rocket or bomb that it was swapped with.</summary>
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

    public override FlybombAction? StandaloneActivate(bool independentActive) => CanFire ? TakeOffAlone(2, independentActive) : null;

    /// <summary>Fired by the rainbow that created it; its take-off damages only its own cell.</summary>
    public FlybombAction? RainbowActionActivate() => Used ? null : TakeOffAlone(1, false);

    /// <summary>Starts where the piece is drawn, which in mid-fall is above its cell.</summary>
    private FlybombAction TakeOffAlone(int damageLevel, bool independentActive)
    {
        Fire();
        var flight = boardManager.PlaceEffect(new FlybombAction(), LogicPosition);
        flight.Position = Position;
        flight.Initialize(LogicPosition, 0, RemoveCallback, null, damageLevel, independentActive);
        return flight;
    }

    public FlybombAction? BombActivate(Bomb bomb, GridPosition swapCompletePosition) => Carry(bomb, swapCompletePosition);

    public FlybombAction? RocketActivate(Rocket rocket, GridPosition swapCompletePosition) => Carry(rocket, swapCompletePosition);

    public RainbowAction? RainbowActivate(Rainbow rainbow, GridPosition swapCompletePosition) =>
        rainbow.FlyBombActivate(this, swapCompletePosition);

    private FlybombAction? Carry(Powerup load, GridPosition cell) => CanFire ? TakeOff(cell, load.id, FireWith(load), 2, true) : null;

    /// <summary>Two fly-bombs become several, which take off in evenly spread directions.</summary>
    public IEnumerable<FlybombAction>? FlyBombActivate(FlyBomb minorFlyBomb, GridPosition swapCompletePosition)
    {
        if (!CanFire)
            return null;
        var remove = FireWith(minorFlyBomb);
        int count = Template.multiFlyBombCount;
        List<FlybombAction> flights = [];
        for (int i = 0; i < count; i++)
        {
            // The first one deals the take-off damage and holds the late move lock; the last one removes the pieces.
            bool isFirst = i == 0;
            bool isLast = i == count - 1;
            flights.Add(TakeOff(swapCompletePosition, 0, isLast ? remove : null, isFirst ? 2 : 0, isFirst, 360f * i / count));
        }
        return flights;
    }

    private FlybombAction TakeOff(
        GridPosition cell,
        int load,
        Action? remove,
        int damageLevel,
        bool independentActive,
        float? degree = null
    )
    {
        var flight = boardManager.PlaceEffect(new FlybombAction(), cell);
        flight.Initialize(cell, load, remove, degree, damageLevel, independentActive);
        return flight;
    }

    protected override (int WithLoad, int Alone) FlyBombScores => (-3, -150);
}
