/*
 * A subclass calls Fly, which mutes board input, creates the flight and plays the clip that moves
 * the projectile. Each tick compares the projectile's cell with the target cells through the
 * subclass's HasPassed. When the clip has ended, End gives input back and finishes the flight. Fly
 * must run before the first Tick, which uses the flight without a null check.
 */
using Gemvault.Board;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Props;

/// <summary>A prop that sends a projectile along a row or column and damages the cells it passes.</summary>
public abstract class LineProp(string file) : BoardEffect(file)
{
    private const string Projectile = "rocket_0";

    private LineFlight line = null!;
    private bool completed;
    private bool hasHit;

    protected void Fly(GridPosition through, bool vertical)
    {
        GameManager.instance.MutePlayerInputOnGameBoard();
        line = new LineFlight(Board, through, vertical, GridDamage.NewDamage(true, true, GridDamageType.Powerup));
        foreach (string trail in (ReadOnlySpan<string>)["rocketSmoke", "rocketSparks"])
            Part(Projectile).Children.Insert(0, new Particles(trail));
        Play("fly").OnEnd(() => completed = true);
    }

    /// <summary>Whether the projectile has passed <paramref name="cell"/> when it is over <paramref name="now"/>.</summary>
    protected abstract bool HasPassed(GridPosition cell, GridPosition now);

    public override bool Tick()
    {
        line.Tick();
        if (completed)
        {
            End();
            return false;
        }
        var now = CellUnder(Projectile);
        // Pass stands before the hasHit test, so cells go on being passed after the first hit
        // while the long vibration happens once.
        foreach (var cell in line.TargetPositions)
            if (HasPassed(cell, now) && line.Pass(cell) && !hasHit)
            {
                hasHit = true;
                Board.LongVibrate(true, Vibration.Long_HF_Time);
            }
        return true;
    }

    protected virtual void End()
    {
        GameManager.instance.ReceivePlayerInputOnGameBoard();
        line.Finish();
        // Find returns one trail at a time, and the loop ends when detaching has left none under
        // the projectile.
        while (Part(Projectile).Find<Particles>() is { } trail)
            trail.StopAndDetach();
        Destroy();
    }
}
