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
    private GridDamage? rainbowDamage;
    private bool isWindingUp;
    private bool holdsBoard;

    private void WindUp()
    {
        State = RainbowActionState.IdleWaiting;
        waveStage = WaveStage.WindingUp;
        wave = null;
        Play(passesLeft == Passes ? "double_spin" : "double_spin_again")
            .On("boom_start", () => waveStage = WaveStage.Spreading)
            .On("bomb_end", () => waveStage = WaveStage.Spread)
            .OnEnd(() => waveStage = WaveStage.Over);
        if (thunder is null)
            ShowThunder(Passes * Board.ActiveGrids, 0.6f * Passes);
        AudioManager.PlayLoopAudio(WindUpSound);
        Board.InfVibrate(false);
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
        if (waveStage == WaveStage.Spreading)
            wave.Spread(Vector2.Distance(Board.ToLocal(Part("explodeEdge").WorldPosition), Position));
        else
            wave.Finish();
        if (holdsBoard && wave.HasReachedAll)
            HoldBoard(false);
        if (waveStage != WaveStage.Over)
            return;
        passesLeft--;
        if (passesLeft > 0)
        {
            WindUp();
            return;
        }
        HideThunder();
        if (rainbowDamage!.collectEventCount > 0)
            Board.ShowCollectEventVFX(rainbowPos, rainbowDamage.collectEventCount, TokenKind.RedPiece);
        State = RainbowActionState.Completed;
    }

    private WaveBlast StartWave()
    {
        var damage = GridDamage.NewDamage(true, true, GridDamageType.Powerup, blast: WorldPosition);
        damage.collectEventCount = rainbowDamage?.collectEventCount ?? 0;
        rainbowDamage = damage;
        HoldBoard(true);
        LeaveBoard();
        StopWindingUp();
        Board.CancelInfVibrate(false);
        AudioManager.PlayAudio("g_RAINBOW_wave");
        Board.ShakeBoard(ShakeSeconds);
        return new WaveBlast(Board, Position, damage);
    }

    /// <summary>Enter-locks all cells, so that no piece falls behind the wave and escapes it.</summary>
    private void HoldBoard(bool hold)
    {
        holdsBoard = hold;
        foreach (var slot in Board.slotGrid)
            if (hold)
                slot.IncreaseEnterLock();
            else
                slot.DecreaseEnterLock();
    }
}
