using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>One bomb blast: it winds up, hits its square at the event "boom", and burns out.</summary>
public sealed class BombAction() : BoardEffect("fx/bomb")
{
    private const string WindUpSound = "g_BOMB_combine", BlastSound = "g_BOMB_break";

    private GridPosition pivot;
    private Action? destroyCallback;
    private int explodeDiameter;
    private bool isGreatBomb, independentActive, eventFlag, hasBlasted, completed;

    public void Initialize(GridPosition centerPosition, bool greatBomb, int explodeDiameter, Action? destroyCallback, bool independentActive)
    {
        (pivot, isGreatBomb, this.explodeDiameter) = (centerPosition, greatBomb, explodeDiameter);
        (this.destroyCallback, this.independentActive) = (destroyCallback, independentActive);
        Board.slotGrid[pivot].IncreaseEnterLock();
        Play(greatBomb ? "explode_great" : "explode").On("boom", () => eventFlag = true).OnEnd(() => completed = true);
        if (greatBomb)
        {
            AudioManager.PlayLoopAudio(WindUpSound);
            Board.InfVibrate(false);
        }
        else Thunder();
    }

    public override bool Tick()
    {
        if (eventFlag) Blast();
        else if (completed)
        {
            Destroy();
            return false;
        }
        return true;
    }

    private void Blast()
    {
        (eventFlag, hasBlasted) = (false, true);
        AudioManager.StopLoopAudio(WindUpSound);
        destroyCallback?.Invoke();
        Board.BombExplode(pivot, explodeDiameter);
        Board.slotGrid[pivot].DecreaseEnterLock();
        if (isGreatBomb)
        {
            Board.CancelInfVibrate(false);
            Thunder();
        }
        if (independentActive) Board.DecLateMoveLock();
    }

    private static void Thunder()
    {
        AudioManager.PlayAudio(BlastSound);
        Board.LongVibrate(true, Vibration.Long_HF_Time);
    }

    /// <summary>The level was left while it still wound up.</summary>
    protected override void OnDestroyed()
    {
        if (isGreatBomb && !hasBlasted) AudioManager.StopLoopAudio(WindUpSound);
    }
}
