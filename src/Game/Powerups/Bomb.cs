/*
 * Turns a bomb piece into explosions on the board. The bomb's own activations end in Blast, which
 * places a BombAction; that effect, not this piece, deals the damage later, when its clip reaches
 * the blast. The piece is removed through the callback handed to the effect, so it stays until
 * then. A swap with a fly-bomb, rocket or rainbow is passed on to that partner's BombActivate,
 * which decides the result.
 */
using Gemvault.Board;

namespace Gemvault.Powerups;

/// <summary>Clears a square, or a larger one when combined with a second bomb.</summary>
public sealed class Bomb : Powerup
{
    protected override string? SpawnClipOf(SpawnTypeEnum reason) =>
        reason switch
        {
            SpawnTypeEnum.BoostSpawn => BoostSpawnClip,
            SpawnTypeEnum.StreakSpawn => StreakSpawnClip,
            _ => base.SpawnClipOf(reason),
        };

    public override BombAction? StandaloneActivate(bool independentActive)
    {
        if (!CanFire)
            return null;
        Fire();
        return Blast(LogicPosition, false, Template.bombExplodeDiameter, RemoveCallback, independentActive);
    }

    /// <summary>
    /// FireWith fires both bombs and returns the callback that removes them. The blast is centred
    /// on the cell where the swap ended, and with independentActive set it releases a late move
    /// lock when it explodes.
    /// </summary>
    public BombAction? BombActivate(Bomb minorBomb, GridPosition swapCompletePosition) =>
        CanFire ? Blast(swapCompletePosition, true, Template.greatBombExplodeDiameter, FireWith(minorBomb), true) : null;

    public FlybombAction? FlyBombActivate(FlyBomb flyBomb, GridPosition swapCompletePosition) =>
        flyBomb.BombActivate(this, swapCompletePosition);

    public RocketBombCombineAction? RocketActivate(Rocket rocket, GridPosition swapCompletePosition) =>
        rocket.BombActivate(this, swapCompletePosition);

    public RainbowAction? RainbowActivate(Rainbow rainbow, GridPosition swapCompletePosition) =>
        rainbow.BombActivate(this, swapCompletePosition);

    /// <summary>Scores and marks it as used; <see cref="RainbowBombAction"/> deals the damage.</summary>
    public void RainbowBombActionActivate()
    {
        Level.GameManager.instance.AddScore(StandAloneActivateScore, false);
        Used = true;
    }

    /// <summary>Explodes as one of several blasts that together hit each cell only once.</summary>
    public BombAction RainbowActionActivate(HashSet<GridPosition> preClearedPositions, GridDamage bombDamage)
    {
        Fire();
        var blast = Blast(LogicPosition, false, Template.bombExplodeDiameter, RemoveCallback, false);
        // Share reads the pivot and diameter that Blast has just set through Initialize, so it has
        // to come second.
        blast.Share(preClearedPositions, bombDamage);
        return blast;
    }

    /// <summary>Like <see cref="RainbowActionActivate"/>, but stays on the board for the second blast.</summary>
    public BombAction? SuperRainbowActionActivate(HashSet<GridPosition> preClearedPositions, GridDamage bombDamage)
    {
        // The call below sets Used, so a repeated call ends here with null.
        if (Used)
            return null;
        RainbowBombActionActivate();
        // A null callback means that this blast leaves the piece in place.
        var blast = Blast(LogicPosition, false, Template.bombExplodeDiameter, null, false);
        blast.Share(preClearedPositions, bombDamage);
        return blast;
    }

    /// <summary>
    /// Places the effect first, because Initialize at once locks the centre cell and starts the
    /// clip.
    /// </summary>
    private BombAction Blast(GridPosition center, bool greatBomb, int diameter, Action? remove, bool independentActive)
    {
        var blast = boardManager.PlaceEffect(new BombAction(), center);
        blast.Initialize(center, greatBomb, diameter, remove, independentActive);
        return blast;
    }

    protected override (int WithLoad, int Alone) FlyBombScores => (-8, -400);
}
