using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Firing powerups, alone and in pairs.
public partial class GameBoardManager
{
    // The board shake: amplitude in world units, and vibrations per second.
    private const float ShakeStrength = 0.6f;
    private const int ShakeVibrations = 60;

    /// <summary>How far a blast throws its neighbours aside, in interface units.</summary>
    private const float ThrowLength = 26;

    /// <summary>Fires one powerup. Returns false, without changing any lock, when it can't fire.</summary>
    /// <param name="independentActive">
    /// True for a player's move: <see cref="MoveLock"/> is released here, <see cref="LateMoveLock"/> by the effect.
    /// </param>
    public bool HandlePowerupStandaloneActivate(Powerup powerup, bool independentActive)
    {
        if (powerup.StandaloneActivate(independentActive) is not { } effect)
            return false;
        AddAction(effect);
        // A rainbow releases the move lock itself, when it clears its colour.
        if (independentActive && powerup is not Rainbow)
            DecMoveLock();
        return true;
    }

    /// <summary>Fires a swapped powerup, alone or combined. Releases its move locks if it can no longer fire.</summary>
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
        if (!Start(StartCombo(main, minor, cell)))
            return false;
        DecMoveLock();
        Vibrate();
        return true;
    }

    /// <summary>Starts the combination of a dragged powerup with the one that it was dragged onto.</summary>
    private static IEnumerable<IGameBoardAction?>? StartCombo(Powerup main, Powerup minor, GridPosition cell) =>
        (main, minor) switch
        {
            (Rainbow a, Rainbow b) => [a.RainbowActivate(b, cell)],
            (Rainbow a, Bomb b) => [a.BombActivate(b, cell)],
            (Rainbow a, FlyBomb b) => [a.FlyBombActivate(b, cell)],
            (Rainbow a, Rocket b) => [a.RocketActivate(b, cell)],
            (FlyBomb a, Rainbow b) => [a.RainbowActivate(b, cell)],
            (FlyBomb a, FlyBomb b) => a.FlyBombActivate(b, cell),
            (FlyBomb a, Bomb b) => [a.BombActivate(b, cell)],
            (FlyBomb a, Rocket b) => [a.RocketActivate(b, cell)],
            (Rocket a, Rainbow b) => [a.RainbowActivate(b, cell)],
            (Rocket a, FlyBomb b) => [a.FlyBombActivate(b, cell)],
            (Rocket a, Rocket b) => a.RocketActivate(b, cell),
            (Rocket a, Bomb b) => [a.BombActivate(b, cell)],
            (Bomb a, Rainbow b) => [a.RainbowActivate(b, cell)],
            (Bomb a, FlyBomb b) => [a.FlyBombActivate(b, cell)],
            (Bomb a, Rocket b) => [a.RocketActivate(b, cell)],
            (Bomb a, Bomb b) => [a.BombActivate(b, cell)],
            _ => null,
        };

    /// <summary>Adds the non-null effects as actions; false when there are none.</summary>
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

    /// <summary>A rainbow must be swapped with a powerup or an allowed colour.</summary>
    public bool CheckCanRainbowActivate(Piece? main, Piece? minor) =>
        main is Rainbow && minor is not null && (minor.CanUse || IsAllowed(minor));

    /// <summary>Removes a fired powerup from the board and counts it for a goal of its kind.</summary>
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
            int count = counts.GetValueOrDefault(piece.id) + 1;
            counts[piece.id] = count;
            if (count > counts.GetValueOrDefault(best))
                best = piece.id;
        }
        return best;
    }

    /// <summary>Reserves a colour for a rainbow: its pieces start no match, and other rainbows choose another one.</summary>
    public void OnSelectMostBasicPieceId(int selectPieceId)
    {
        if (selectPieceId == 0)
            return;
        RainbowSelectBasicPieceIds.Add(selectPieceId);
        UpdateAllowedBasicPieceIds();
    }

    public void ReleaseSelectMostBasicPieceId(int selectPieceId) => RainbowSelectBasicPieceIds.Remove(selectPieceId);

    // Blasts

    /// <summary>Adds an effect at a cell. As a child of the board it stays aligned with the cells during a shake.</summary>
    public T PlaceEffect<T>(T effect, GridPosition cell)
        where T : BoardEffect
    {
        effect.Position = GetGridPositionLocalPosition(cell);
        Children.Add(effect);
        return effect;
    }

    public void ShakeBoard(float durationTime) => this.Shake(durationTime, ShakeStrength * WorldUnit, ShakeVibrations);

    public void DoubleRainbowExplode(GridPosition center) => DamageArea(new GridArea(0, 0, BoardWidth, BoardHeight), center);

    /// <summary>Damages every cell of a square around a cell and shakes the board.</summary>
    public void BombExplode(GridPosition pivot, int diameter)
    {
        DamageArea(new GridArea(pivot.X - diameter / 2, pivot.Y - diameter / 2, diameter, diameter), pivot);
        ShakeBoard(0.17f);
        ThrowAside(pivot, diameter / 2f);
    }

    /// <summary>Makes the pieces near the edge of a blast recoil; <paramref name="reach"/> is its radius in cells.</summary>
    private void ThrowAside(GridPosition center, float reach)
    {
        const float width = 2.5f;
        foreach (var slot in slotGrid)
        {
            var offset = new Vector2(slot.GridPosition.X - center.X, center.Y - slot.GridPosition.Y);
            float nearness = 1 - (offset.Length() - reach) / width;
            if (slot.currentPiece is { } piece && nearness is > 0 and < 2)
                piece.Recoil(Vector2.Normalize(offset) * MathF.Min(1, nearness) * ThrowLength);
        }
    }

    /// <summary>Creates the effect of a rocket that flies from a cell along its row or column.</summary>
    public RocketAction LaunchRocket(GridPosition cell, bool vertical, GridDamage damage, Action? destroyCallback, bool independentActive)
    {
        var rocket = PlaceEffect(new RocketAction(), cell);
        rocket.Initialize(cell, vertical, damage, destroyCallback, independentActive);
        return rocket;
    }
}
