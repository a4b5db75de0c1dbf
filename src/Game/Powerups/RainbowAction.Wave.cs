/*
 * Runs the wave of a rainbow pair, once per pass. WindUp starts the clip, whose events move
 * waveStage on, and TickWave reads that stage to create the blast, widen it and finish it. When
 * the clip is over, TickWave winds up again or completes the action.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

// Two rainbows merge and send a wave over the whole board.
public partial class RainbowAction
{
    private const string WindUpSound = "g_RAINBOW_combine";

    private enum WaveStage
    {
        WindingUp,
        Spreading,
        Spread,
        Over,
    }

    private WaveStage waveStage;
    private WaveBlast? wave;
    /// <summary>
    /// True from the start of the loop sound until it is stopped, so a repeated StopWindingUp does
    /// nothing.
    /// </summary>
    private bool isWindingUp;

    private void WindUp()
    {
        State = RainbowActionState.IdleWaiting;
        waveStage = WaveStage.WindingUp;
        // Makes TickWave create a new blast, with its own damage, for this pass.
        wave = null;
        Play(passesLeft == Passes ? "double_spin" : "double_spin_again")
            .On("boom_start", () => waveStage = WaveStage.Spreading)
            .On("bomb_end", () => waveStage = WaveStage.Spread)
            .OnEnd(() => waveStage = WaveStage.Over);
        Board.InfVibrate(false);
        if (passesLeft < Passes)
            return;
        // The count covers all passes at once: 2 passes over 60 active cells count up to 120
        // within one second.
        ShowThunder(Passes * Board.ActiveGrids, Passes == 1 ? 0.6f : 1);
        AudioManager.PlayLoopAudio(WindUpSound);
        isWindingUp = true;
    }

    private void StopWindingUp()
    {
        if (isWindingUp)
            AudioManager.StopLoopAudio(WindUpSound);
        isWindingUp = false;
    }

    private void TickWave()
    {
        if (!IsPair || waveStage == WaveStage.WindingUp)
            return;
        wave ??= StartWave();
        // The radius is read from a part of the playing clip, so the damage keeps pace with the
        // picture.
        if (waveStage == WaveStage.Spreading)
            wave.Spread(Vector2.Distance(Board.ToLocal(Part("explodeEdge").WorldPosition), Position));
        else
            wave.Finish();
        if (waveStage != WaveStage.Spreading && passesLeft == 1)
            HideThunder();
        if (waveStage != WaveStage.Over)
            return;
        // With two passes, the first leaves 1 and winds up again; the second leaves 0 and
        // completes.
        passesLeft--;
        if (passesLeft > 0)
        {
            WindUp();
            return;
        }
        State = RainbowActionState.Completed;
    }

    private WaveBlast StartWave()
    {
        var damage = GridDamage.NewDamage(true, true, GridDamageType.Powerup, blast: WorldPosition);
        // The red pieces show no tokens of their own, and the wave none for them.
        damage.collectEventCount = 0;
        LeaveBoard();
        StopWindingUp();
        Board.CancelInfVibrate(false);
        AudioManager.PlayAudio("g_RAINBOW_wave");
        Board.ShakeBoard(ShakeSeconds);
        return new WaveBlast(Board, Position, damage);
    }
}
