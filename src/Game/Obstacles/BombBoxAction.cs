/*
 * Runs the blast as a board action driven by markers in its own clip. Initialize mutes the
 * player's input, prepares the wave and plays the clip, whose markers raise the two flags. While
 * the first flag is up, Tick widens the wave to match the picture; after the second it finishes
 * the wave. Tick then waits for the end of the clip, gives the input back and destroys the effect.
 */
using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>The blast of a <see cref="BombBox"/>: a wave that hits every cell of the board once.</summary>
public sealed class BombBoxAction() : BoardEffect("fx/bombbox_blast")
{
    private const int SortingOrder = 198;
    private const float BlastShakeSeconds = 0.34f;

    private enum RainbowActionState
    {
        Completed,
        IdleWaiting,
    }

    private RainbowActionState State;
    private WaveBlast wave = null!;

    /// <summary>True while the wave spreads.</summary>
    private bool doubleExplodeFlag;

    /// <summary>True once its front has stopped.</summary>
    private bool doubleExplodeFinishFlag;

    public void Initialize(Action? destroyCallback)
    {
        GameManager.instance.MutePlayerInputOnGameBoard();
        State = RainbowActionState.IdleWaiting;
        wave = new WaveBlast(Board, Position, GridDamage.NewDamage(true, true, GridDamageType.Powerup, blast: WorldPosition));
        Order = SortingOrder;
        Board.InfVibrate(false);
        Play("blast")
            .On("boom_start", StartSpreading)
            .On("bomb_end", () => StopSpreading(destroyCallback))
            .OnEnd(() => State = RainbowActionState.Completed);
    }

    private void StartSpreading()
    {
        doubleExplodeFlag = true;
        Board.CancelInfVibrate(false);
        Board.ShakeBoard(BlastShakeSeconds);
    }

    private void StopSpreading(Action? destroyCallback)
    {
        doubleExplodeFinishFlag = true;
        destroyCallback?.Invoke();
    }

    public override bool Tick()
    {
        // Spreading goes before the test for completion, so even if the clip has ended, the wave
        // is finished in one step and the effect destroyed in a later one.
        if (doubleExplodeFlag)
        {
            Spread();
            return true;
        }
        if (State != RainbowActionState.Completed)
            return true;
        GameManager.instance.ReceivePlayerInputOnGameBoard();
        Destroy();
        return false;
    }

    private void Spread()
    {
        // The radius is the distance from the centre to the clip's edge part, in board
        // coordinates, so cells are hit as the drawn front reaches them. It is applied once more
        // after the end marker, before the wave is finished.
        wave.Spread(Vector2.Distance(Board.ToLocal(Part("explodeEdge").WorldPosition), Position));
        if (!doubleExplodeFinishFlag)
            return;
        doubleExplodeFlag = false;
        wave.Finish();
    }
}
