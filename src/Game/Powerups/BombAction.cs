using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>One bomb blast: it winds up, hits its square at the event "boom", and burns out.</summary>
public sealed class BombAction() : BoardEffect("fx/bomb")
{
    private const string WindUpSound = "g_BOMB_combine",
        BlastSound = "g_BOMB_break";

    private readonly List<GridPosition> damagePositions = [];
    private GridDamage? bombDamage;
    private GridPosition pivot;
    private Action? destroyCallback;
    private int explodeDiameter;
    private bool isGreatBomb,
        independentActive,
        eventFlag,
        hasBlasted,
        completed;

    public void Initialize(
        GridPosition centerPosition,
        bool greatBomb,
        int explodeDiameter,
        Action? destroyCallback,
        bool independentActive
    )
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
        else
            Thunder();
    }

    /// <summary>Makes it one of several blasts that count as one: each cell belongs to the first that reaches it.</summary>
    public void Share(HashSet<GridPosition> preClearedPositions, GridDamage bombDamage)
    {
        this.bombDamage = bombDamage;
        int half = explodeDiameter / 2;
        for (int x = pivot.X - half; x <= pivot.X + half; x++)
        for (int y = pivot.Y - half; y <= pivot.Y + half; y++)
            if (GridMath.IsPositionOnGrid(Board.slotGrid, new(x, y)) && preClearedPositions.Add(new(x, y)))
                damagePositions.Add(new(x, y));
    }

    public override bool Tick()
    {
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
        (eventFlag, hasBlasted) = (false, true);
        AudioManager.StopLoopAudio(WindUpSound);
        destroyCallback?.Invoke();
        if (bombDamage is null)
            Board.BombExplode(pivot, explodeDiameter);
        else
            damagePositions.ForEach(cell => Board.DamageSlot(bombDamage, cell));
        Board.slotGrid[pivot].DecreaseEnterLock();
        if (isGreatBomb)
        {
            Board.CancelInfVibrate(false);
            Thunder();
        }
        if (independentActive)
            Board.DecLateMoveLock();
    }

    private static void Thunder()
    {
        AudioManager.PlayAudio(BlastSound);
        Board.LongVibrate(true, Vibration.Long_HF_Time);
    }

    /// <summary>The level was left while it still wound up.</summary>
    protected override void OnDestroyed()
    {
        if (isGreatBomb && !hasBlasted)
            AudioManager.StopLoopAudio(WindUpSound);
    }
}
