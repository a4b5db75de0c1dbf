using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

// How powerups go off, alone and in pairs.
public partial class GameBoardManager
{
    // A jolt of the board: how far in world units, and how often in a second.
    private const float ShakeStrength = 0.6f;
    private const int ShakeVibrations = 60;

    /// <summary>How far a blast throws its neighbours aside, in interface units.</summary>
    private const float ThrowLength = 26;

    /// <summary>Sets off one powerup alone; false when it can't fire, and then no lock is touched.</summary>
    /// <param name="independentActive">The player did it: the early move lock is free again, and the effect gives back the late one.</param>
    public bool HandlePowerupStandaloneActivate(Powerup powerup, bool independentActive)
    {
        if (powerup.StandaloneActivate(independentActive) is not { } effect)
            return false;
        AddAction(effect);
        // A rainbow frees the early lock itself, when it clears its colour.
        if (independentActive && powerup is not Rainbow)
            DecMoveLock();
        return true;
    }

    /// <summary>Sets off a swapped powerup, together with another one or alone. When it no longer can, its share of the move locks is given back.</summary>
    /// <param name="main">The dragged one of a pair, or the only powerup.</param>
    public bool HandlePowerupSwapActivate(Powerup? main, Piece? minor, GridPosition swapCompletePosition)
    {
        bool fires = (main, minor) switch
        {
            (null, _) => false,
            (_, Powerup other) => ActivatePair(main, other, swapCompletePosition),
            (Rainbow rainbow, not null) => IsAllowed(minor) && Start([rainbow.BasicPieceActivate(minor)]),
            (Rainbow, null) => false,
            _ => HandlePowerupStandaloneActivate(main, true),
        };
        if (fires)
            return true;
        DecMoveLock();
        DecLateMoveLock();
        return false;
    }

    private bool ActivatePair(Powerup main, Powerup minor, GridPosition cell)
    {
        if (main is Rainbow { CanFire: true } && main.GridPosition != cell)
            ExchangeSlots(main, minor);
        if (!Start(JoinPair(main, minor, cell)))
            return false;
        DecMoveLock();
        Vibrate();
        return true;
    }

    /// <summary>What two powerups do together. Of equal ones the dragged one leads; otherwise rainbow, fly-bomb, rocket and bomb lead in this order.</summary>
    private static IEnumerable<IGameBoardAction?>? JoinPair(Powerup main, Powerup minor, GridPosition cell) =>
        (main, minor) switch
        {
            (Rainbow a, Rainbow b) => [a.RainbowActivate(b, cell)],
            (Rainbow a, Bomb b) => [a.BombActivate(b, cell)],
            (Rainbow a, FlyBomb b) => [a.FlyBombActivate(b, cell)],
            (Rainbow a, Rocket b) => [a.RocketActivate(b, cell)],
            (FlyBomb a, FlyBomb b) => a.FlyBombActivate(b, cell),
            (FlyBomb a, Bomb b) => [a.BombActivate(b, cell)],
            (FlyBomb a, Rocket b) => [a.RocketActivate(b, cell)],
            (Rocket a, Rocket b) => a.RocketActivate(b, cell),
            (Rocket a, Bomb b) => [a.BombActivate(b, cell)],
            (Bomb a, Bomb b) => [a.BombActivate(b, cell)],
            _ => JoinPair(minor, main, cell),
        };

    /// <summary>Takes on the effects that have come about; false when there are none.</summary>
    private bool Start(IEnumerable<IGameBoardAction?>? effects)
    {
        IGameBoardAction[] started = [.. effects?.OfType<IGameBoardAction>() ?? []];
        AddAction(started);
        return started.Length > 0;
    }

    private static void ExchangeSlots(Piece a, Piece b)
    {
        if (a.Slot is not { } slotOfA || b.Slot is not { } slotOfB)
            return;
        a.ForceSetSlot(slotOfB);
        b.ForceSetSlot(slotOfA);
    }

    /// <summary>A rainbow needs a powerup or a free colour to go with.</summary>
    public bool CheckCanRainbowActivate(Piece? main, Piece? minor) =>
        main is Rainbow && minor is not null && (minor.CanUse || IsAllowed(minor));

    /// <summary>Takes a powerup that has fired off the board; it counts for a goal of its kind.</summary>
    public void DestroyPowerup(Powerup powerup)
    {
        if (!powerup.CanUse || powerup.CurrentState == Piece.State.Disposed)
            return;
        CollectPiece(powerup.id, powerup.WorldPosition, 0);
        var cell = powerup.GridPosition;
        if (powerup.Slot is not { } slot)
            Stage!.Log.Error($"Powerup At {powerup.Position} Slot is NULL");
        else if (slot.currentPiece == powerup)
            slot.currentPiece = null;
        else
            Stage!.Log.Error($"Slot {cell} current Piece ERROR {slot.currentPiece}/{powerup}");
        if (powerup.MovingToSlot is { } target && target.nextPiece == powerup)
            target.nextPiece = null;
        piecePool.ReleasePiece(powerup);
        AddToEmptyPositionsWithDelay(cell, pieceAnimationSetting.addToEmptyPositionsDelay);
    }

    // Colours for rainbows

    /// <summary>The allowed colour with the most free pieces; 0 when there is none.</summary>
    public int GetMostFreeBasicPieceId()
    {
        var counts = new Dictionary<int, int>();
        int best = 0;
        foreach (var slot in slotGrid)
        {
            if (
                slot is not { IsActive: true, upperPiece: null, HasMoveConstrain: false, nextPiece: { CurrentMatch: null } piece }
                || !IsAllowed(piece)
            )
                continue;
            int count = counts[piece.id] = counts.GetValueOrDefault(piece.id) + 1;
            if (count > counts.GetValueOrDefault(best))
                best = piece.id;
        }
        return best;
    }

    /// <summary>A rainbow keeps a colour for itself: its pieces start no match, and other rainbows choose another one.</summary>
    public void OnSelectMostBasicPieceId(int selectPieceId)
    {
        if (selectPieceId == 0)
            return;
        RainbowSelectBasicPieceIds.Add(selectPieceId);
        UpdateAllowedBasicPieceIds();
    }

    public void ReleaseSelectMostBasicPieceId(int selectPieceId) => RainbowSelectBasicPieceIds.Remove(selectPieceId);

    // Blasts

    /// <summary>Puts an effect over a cell. It shakes with the board, so that it always finds its cells.</summary>
    public T PlaceEffect<T>(T effect, GridPosition cell)
        where T : BoardEffect
    {
        effect.Position = GetGridPositionLocalPosition(cell);
        Children.Add(effect);
        return effect;
    }

    public void ShakeBoard(float durationTime) => this.Shake(durationTime, ShakeStrength * WorldUnit, ShakeVibrations);

    public void DoubleRainbowExplode(GridPosition center) => DamageArea(new GridArea(0, 0, BoardWidth, BoardHeight), center);

    /// <summary>One hit on every cell of a square around a cell.</summary>
    public void BombExplode(GridPosition pivot, int diameter)
    {
        DamageArea(new GridArea(pivot.X - diameter / 2, pivot.Y - diameter / 2, diameter, diameter), pivot);
        ShakeBoard(0.17f);
        ThrowAside(pivot, diameter / 2f);
    }

    /// <summary>The pieces around a blast of so many cells feel its wave.</summary>
    private void ThrowAside(GridPosition center, float reach)
    {
        const float width = 2.5f;
        foreach (var slot in slotGrid)
        {
            var way = new Vector2(slot.GridPosition.X - center.X, center.Y - slot.GridPosition.Y);
            float nearness = 1 - (way.Length() - reach) / width;
            if (slot.currentPiece is { } piece && nearness is > 0 and < 2)
                piece.Recoil(Vector2.Normalize(way) * MathF.Min(1, nearness) * ThrowLength);
        }
    }

    /// <summary>A rocket sets out from a cell along its row or column.</summary>
    public RocketAction LaunchRocket(GridPosition cell, bool vertical, GridDamage damage, Action? destroyCallback, bool independentActive)
    {
        var rocket = PlaceEffect(new RocketAction(), cell);
        rocket.Initialize(cell, vertical, damage, destroyCallback, independentActive);
        return rocket;
    }
}
