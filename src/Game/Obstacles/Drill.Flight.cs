/*
 * Flies the drill once it has collected enough. Complete plays "boom" and registers the drill as a
 * board action, but Tick does nothing until the clip's "takeOff" event runs StartFlyCallback. From
 * then on Tick calls Fly, which reads the tip's position from the animation, bores the cells up to
 * it and opens those behind. The queue lockedSlots holds the slots in the order of boring, each
 * with one enter lock to give back. When the timer runs out, the next Tick opens what is left and
 * disposes of the drill.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

// The flight. The "boom" clip moves the drill; the cells follow its tip.
public sealed partial class Drill
{
    /// <summary>The steps of a drill's life, in order.</summary>
    public enum DrillState
    {
        waiting,
        flying,
        complete,
    }

    /// <summary>The direction in which a drill flies.</summary>
    public enum DrillMode
    {
        up,
        down,
        side,
    }

    /// <summary>Seconds from the tip leaving the board until all cells open.</summary>
    private const float testDestroyTime = 2;
    private const float textFadeTime = 0.5f;

    /// <summary>Rows that stay closed behind a drill flying down, so that nothing falls onto it.</summary>
    private const int ClosedRows = 5;

    private readonly Queue<Slot> lockedSlots = new();
    private readonly Queue<Slot> spawnerQueue = new();
    /// <summary>
    /// Made once in Complete and used for each cell of the flight, so they share one damage and its
    /// blast origin.
    /// </summary>
    private GridDamage drillDamage = null!;
    private GridPosition lastHeadPos;
    private float testTimer;
    private double startFlyTime;

    public DrillState drillState { get; private set; }

    private DrillMode drillMode =>
        headDir.Y switch
        {
            < 0 => DrillMode.up,
            > 0 => DrillMode.down,
            _ => DrillMode.side,
        };

    protected override void Complete()
    {
        drillState = DrillState.waiting;
        drillDamage = GridDamage.NewDamage(true, true, GridDamageType.Powerup, blast: WorldPosition);
        Visual.Play("boom").On("takeOff", StartFlyCallback);
        AudioManager.PlayAudio("b_drill_break1");
        boardManager.AddAction(this);
    }

    private void StartFlyCallback()
    {
        Stage.Current.Log.Info("StartFly");
        // The drill leaves its cells before they are bored, so that AnnihilateSlot doesn't find it
        // there as the middle piece.
        foreach (var cell in Cells)
        {
            boardManager.slotGrid[cell].SetMiddlePiece(null);
            Bore(boardManager.slotGrid[cell]);
        }
        boardManager.OnFullyDamageUnMovablePieceUpdateGameBoard();
        // The head's own cell counts as passed; AdvanceTo bores from the next one on.
        lastHeadPos = headPos;
        testTimer = 0;
        startFlyTime = Stage.Current.Clock.Time;
        Layer = Engine.Layer.VFX;
        drillState = DrillState.flying;
    }

    public bool Tick()
    {
        if (drillState == DrillState.flying)
            Fly();
        else if (drillState == DrillState.complete)
        {
            // Locks still held must be given back before the drill goes, or nothing could enter
            // those slots.
            while (lockedSlots.Count > 0)
                OpenOldestCell();
            Dispose();
            Destroy();
            return false;
        }
        return true;
    }

    private void Fly()
    {
        countText.Alpha = Math.Clamp(1 - (float)(Stage.Current.Clock.Time - startFlyTime) / textFadeTime, 0, 1);
        var tip = boardManager.GetGridPositionByWorldPosition(Visual.Part("tip").WorldPosition);
        // The timer also starts if the clip ends while the last position is still on the grid, so
        // the flight ends either way.
        if (GridMath.IsPositionOnGrid(boardManager.slotGrid, lastHeadPos) && !Visual.HasEnded)
            AdvanceTo(tip);
        else
            testTimer += Stage.Current.Clock.Delta;
        OpenCellsBehind(tip);
        if (testTimer > testDestroyTime)
            drillState = DrillState.complete;
    }

    /// <summary>Only the distance ahead counts: a shaking board may put the tip behind or beside its line.</summary>
    private void AdvanceTo(GridPosition tip)
    {
        var ahead = tip - lastHeadPos;
        // The dot product with headDir drops any sideways offset. Flying up, headDir is (0, -1);
        // from (4, 6) with the tip at (5, 3), ahead is (1, -3) and steps is 3, which visits (4,
        // 5), (4, 4) and (4, 3). A tip behind gives a negative number and no step.
        for (int steps = ahead.X * headDir.X + ahead.Y * headDir.Y; steps > 0; steps--)
        {
            lastHeadPos += headDir;
            // A position without a board cell isn't bored, but lastHeadPos has moved on, so the
            // drill crosses gaps.
            if (!GridMath.IsPositionOnBoard(boardManager.slotGrid, lastHeadPos, out var slot))
                continue;
            Bore(slot);
            if (drillMode == DrillMode.up && slot.IsSpawner)
                spawnerQueue.Enqueue(slot);
        }
    }

    /// <summary>
    /// The lock comes first, so that the slot is already closed when its contents are destroyed.
    /// </summary>
    private void Bore(Slot slot)
    {
        slot.IncreaseEnterLock();
        boardManager.AnnihilateSlot(drillDamage, slot.GridPosition);
        lockedSlots.Enqueue(slot);
    }

    /// <summary>
    /// Flying sideways, only cells in the column of GridPosition open early; the others wait for
    /// the end. Flying down, a cell in row 2 opens when the tip reaches row 8, as 8 - 2 exceeds 5.
    /// Flying up, cells stay closed until the tip is two rows past a spawner; then the queue opens
    /// up to and including it.
    /// </summary>
    private void OpenCellsBehind(GridPosition tip)
    {
        if (!lockedSlots.TryPeek(out var oldest))
            return;
        var cell = oldest.GridPosition;
        switch (drillMode)
        {
            case DrillMode.side when cell.X == GridPosition.X && Math.Abs(tip.X - cell.X) > 1:
            case DrillMode.down when tip.Y - cell.Y > ClosedRows:
                OpenOldestCell();
                break;
            case DrillMode.up when spawnerQueue.TryPeek(out var spawner) && spawner.GridPosition.Y - tip.Y > 1:
                while (lockedSlots.TryPeek(out var below) && below.GridPosition.Y >= spawner.GridPosition.Y)
                    OpenOldestCell();
                spawnerQueue.Dequeue();
                break;
        }
    }

    private void OpenOldestCell() => lockedSlots.Dequeue().DecreaseEnterLock();
}
