/*
 * Plays one bomb explosion and applies its damage in step with the clip. Initialize locks the
 * centre cell and starts the clip, whose "boom" event only sets a flag; Tick sees the flag and
 * runs Blast, which deals the damage and releases the locks. Share may be called in between to
 * replace the full square with a list of claimed cells. Once the clip has ended, Tick destroys the
 * effect.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>One bomb blast. It damages its square at the clip event "boom".</summary>
public sealed class BombAction() : BoardEffect("fx/bomb")
{
    private const string WindUpSound = "g_BOMB_combine";
    private const string BlastSound = "g_BOMB_break";

    private readonly List<GridPosition> damagePositions = [];
    /// <summary>
    /// Null unless Share was called; Blast uses this to choose between the whole square and
    /// damagePositions.
    /// </summary>
    private GridDamage? bombDamage;
    private GridPosition pivot;
    private Action? destroyCallback;
    private int explodeDiameter;
    private bool isGreatBomb;
    private bool independentActive;
    private bool eventFlag;
    private bool hasBlasted;
    private bool completed;

    public void Initialize(
        GridPosition centerPosition,
        bool greatBomb,
        int explodeDiameter,
        Action? destroyCallback,
        bool independentActive
    )
    {
        pivot = centerPosition;
        isGreatBomb = greatBomb;
        this.explodeDiameter = explodeDiameter;
        this.destroyCallback = destroyCallback;
        this.independentActive = independentActive;
        // Paired with the DecreaseEnterLock in Blast, so the centre cell stays locked until the
        // damage is done.
        Board.slotGrid[pivot].IncreaseEnterLock();
        Play(greatBomb ? "explode_great" : "explode").On("boom", () => eventFlag = true).OnEnd(() => completed = true);
        // A great bomb winds up with a looping sound and vibration, and its blast feedback waits
        // for Blast. A normal bomb gives that feedback right away.
        if (greatBomb)
        {
            AudioManager.PlayLoopAudio(WindUpSound);
            Board.InfVibrate(false);
        }
        else
            PlayBlastFeedback();
    }

    /// <summary>Shares one damage with other blasts: each cell is hit only by the first blast that claims it.</summary>
    public void Share(HashSet<GridPosition> preClearedPositions, GridDamage bombDamage)
    {
        // Call this after Initialize and before the blast. A diameter of 5 gives half = 2, so x
        // and y run from pivot - 2 to pivot + 2. Cells off the grid are skipped before they can
        // enter the shared set, and the order of the Share calls decides which blast gets an
        // overlapping cell.
        this.bombDamage = bombDamage;
        int half = explodeDiameter / 2;
        for (int x = pivot.X - half; x <= pivot.X + half; x++)
        for (int y = pivot.Y - half; y <= pivot.Y + half; y++)
            if (GridMath.IsPositionOnGrid(Board.slotGrid, new(x, y)) && preClearedPositions.Add(new(x, y)))
                damagePositions.Add(new(x, y));
    }

    public override bool Tick()
    {
        // The flag is tested before completed, so if both are set by the same tick the blast still
        // happens and the effect is destroyed one tick later.
        if (eventFlag)
            Blast();
        else if (completed)
        {
            Destroy();
            return false;
        }
        return true;
    }

    private void Blast()
    {
        eventFlag = false;
        hasBlasted = true;
        AudioManager.StopLoopAudio(WindUpSound);
        // Runs before the damage is dealt; null when the piece is to stay.
        destroyCallback?.Invoke();
        if (bombDamage is null)
            Board.BombExplode(pivot, explodeDiameter);
        else
            foreach (var cell in damagePositions)
                Board.DamageSlot(bombDamage, cell);
        Board.slotGrid[pivot].DecreaseEnterLock();
        if (isGreatBomb)
        {
            Board.CancelInfVibrate(false);
            PlayBlastFeedback();
        }
        if (independentActive)
            Board.DecLateMoveLock();
    }

    private static void PlayBlastFeedback()
    {
        AudioManager.PlayAudio(BlastSound);
        Board.LongVibrate(true, Vibration.Long_HF_Time);
    }

    /// <summary>Stops the sound loop when the level is left before the blast.</summary>
    protected override void OnDestroyed()
    {
        // Only a great bomb starts the loop, and Blast has already stopped it if it ran.
        if (isGreatBomb && !hasBlasted)
            AudioManager.StopLoopAudio(WindUpSound);
    }
}
