/*
 * Flies one rocket along a row or a column. Initialize sets up the LineFlight, calls
 * destroyCallback right away and starts the clip that moves the two heads. Each Tick passes the
 * cells between the heads to the LineFlight, until the clip's end sets completed; the next Tick
 * then releases the late move lock if needed, finishes the line and destroys the effect.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>A rocket in flight: its two heads fly apart and damage the cells they pass.</summary>
public sealed class RocketAction() : BoardEffect("fx/rocket")
{
    private static readonly string[] heads = ["rocket_0", "rocket_1"];

    private LineFlight line = null!;
    private bool independentActive;
    private bool completed;

    public void Initialize(GridPosition centerPosition, bool vertical, GridDamage damage, Action? destroyCallback, bool independentActive)
    {
        this.independentActive = independentActive;
        line = new LineFlight(Board, centerPosition, vertical, damage);
        Rotation = vertical ? 90 : 0;
        destroyCallback?.Invoke();
        foreach (string head in heads)
            Part(head).Children.Add([new Particles("rocketSmoke"), new Particles("rocketSparks")]);
        Play("fly").OnEnd(() => completed = true);
        AudioManager.PlayAudio("g_ROCKET_break");
        Board.LongVibrate(true, Vibration.Long_HF_Time);
    }

    public override bool Tick()
    {
        line.Tick();
        if (completed)
        {
            if (independentActive)
                Board.DecLateMoveLock();
            line.Finish();
            // Trails are detached before Destroy so that they don't vanish with the heads. Find
            // returns the next one left until none remains.
            foreach (string head in heads)
                while (Part(head).Find<Particles>() is { } trail)
                    trail.StopAndDetach();
            Destroy();
            return false;
        }
        HitBetweenHeads();
        return true;
    }

    /// <summary>Goes from the heads inwards, so that no cell is skipped when they move fast.</summary>
    private void HitBetweenHeads()
    {
        var (a, b) = (CellUnder(heads[0]), CellUnder(heads[1]));
        var (low, high) = line.Vertical ? (Math.Min(a.Y, b.Y), Math.Max(a.Y, b.Y)) : (Math.Min(a.X, b.X), Math.Max(a.X, b.X));
        // Heads at 2 and 7 give the order 2, 7, 3, 6, 4, 5. When they meet in one cell, it is
        // passed twice.
        for (; low <= high; low++, high--)
        {
            line.Pass(line.Vertical ? a with { Y = low } : a with { X = low });
            line.Pass(line.Vertical ? a with { Y = high } : a with { X = high });
        }
    }
}
