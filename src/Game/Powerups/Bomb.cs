using Gemvault.Board;

namespace Gemvault.Powerups;

/// <summary>Clears a square, and with a second bomb a great one.</summary>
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
        return Blast(LogicPosition, false, Template.bombExplodeDiameter, Removal, independentActive);
    }

    public BombAction? BombActivate(Bomb minorBomb, GridPosition swapCompletePosition) =>
        CanFire ? Blast(swapCompletePosition, true, Template.greatBombExplodeDiameter, FireWith(minorBomb), true) : null;

    /// <summary>A rainbow blows it up together with others.</summary>
    public void RainbowBombActionActivate()
    {
        Level.GameManager.instance.AddScore(StandAloneActivateScore, false);
        Used = true;
    }

    /// <summary>Goes off as one of several blasts that hit each cell only once.</summary>
    public BombAction RainbowActionActivate(HashSet<GridPosition> preClearedPositions, GridDamage bombDamage)
    {
        Fire();
        var blast = Blast(LogicPosition, false, Template.bombExplodeDiameter, Removal, false);
        blast.Share(preClearedPositions, bombDamage);
        return blast;
    }

    /// <summary>The same, but it stays where it is for the next blast.</summary>
    public BombAction? SuperRainbowActionActivate(HashSet<GridPosition> preClearedPositions, GridDamage bombDamage)
    {
        if (Used)
            return null;
        RainbowBombActionActivate();
        var blast = Blast(LogicPosition, false, Template.bombExplodeDiameter, null, false);
        blast.Share(preClearedPositions, bombDamage);
        return blast;
    }

    private BombAction Blast(GridPosition center, bool greatBomb, int diameter, Action? removal, bool independentActive)
    {
        var blast = boardManager.PlaceEffect(new BombAction(), center);
        blast.Initialize(center, greatBomb, diameter, removal, independentActive);
        return blast;
    }

    protected override (int WithLoad, int Alone) FlyBombWorth => (-8, -400);
}
