/*
 * Damages the cells around a group of bombs in one shared blast, or in two for a super rainbow.
 * Initialize counts in damageGrid how many bombs reach each cell, picks the bombs that get a
 * visible effect and starts the clips through InvokeBomb. The clip event "boom" sets the state
 * that makes Tick call Blast. A cool-down leads from the first blast of a super rainbow back to
 * InvokeBomb, while the last blast destroys the bombs and calls finishCallback. The action itself
 * stays until its clip has ended, then returns the pooled effects.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>Explodes all bombs that a rainbow created as one blast; twice for a super rainbow.</summary>
public sealed class RainbowBombAction() : BoardEffect("fx/rainbow_bomb")
{
    private enum RainbowBombActionState
    {
        BombWaiting,
        Damaging,
        CoolDown,
    }

    private const float superRainbowCoolDown = 0.2f;
    private const int BlastRadius = 2;

    private readonly List<Puppet> damageVFXList = [];
    private List<Bomb> bombList = [];
    private GridDamage bombDamage = null!;
    private Action finishCallback = null!;
    private RainbowBombActionState state;
    private ClipRun explosion = null!;
    private double reactiveTime;
    /// <summary>
    /// Blasts still to come. Zero also tells the BombWaiting after the last blast from the one that
    /// waits for a "boom".
    /// </summary>
    private int damageTime;

    /// <summary>How many bombs reach each cell.</summary>
    private int[,] damageGrid = new int[0, 0];

    public void Initialize(
        GridPosition centerPosition,
        List<Bomb> bombList,
        GridDamage bombDamage,
        Action finishCallback,
        bool isSuperRainbow
    )
    {
        this.bombList = bombList;
        this.bombDamage = bombDamage;
        this.finishCallback = finishCallback;
        damageTime = isSuperRainbow ? 2 : 1;
        damageGrid = new int[Board.BoardWidth, Board.BoardHeight];
        foreach (var bomb in bombList)
        {
            bomb.RainbowBombActionActivate();
            Cover(bomb, 1);
        }
        // Needs the complete counts from the loop above. A hidden bomb is taken out of the counts
        // at once: a cell reached by two bombs drops from 2 to 1, which forces the second bomb to
        // show. No cell drops to 0 this way, so the damaged area stays the same.
        foreach (var bomb in bombList)
        {
            if (!ShowsItsBlast(bomb))
                Cover(bomb, -1);
            else if (bomb.LogicPosition != centerPosition)
                damageVFXList.Add(Board.damageVFXPool.Take(bomb.WorldPosition, File!, 50));
        }
        InvokeBomb();
    }

    /// <summary>With many bombs, randomly skips the effect of some whose cells are all covered by others.</summary>
    private bool ShowsItsBlast(Bomb bomb)
    {
        // The chance to show for a bomb that is nowhere the only one: 20 bombs give 1, 30 give
        // 0.85 and 41 give 0.7.
        float testRate =
            bombList.Count <= 20 ? 1
            : bombList.Count <= 40 ? 0.85f
            : 0.7f;
        return CellsAround(bomb).Any(cell => damageGrid[cell.X, cell.Y] == 1) || Stage!.VisualRandom.Float() <= testRate;
    }

    private void Cover(Bomb bomb, int times)
    {
        foreach (var cell in CellsAround(bomb))
            damageGrid[cell.X, cell.Y] += times;
    }

    /// <summary>
    /// A bomb at (0, 0) reaches at most the 9 cells with x and y from 0 to 2, not 25. Without the
    /// board check, Cover would index outside damageGrid.
    /// </summary>
    private static IEnumerable<GridPosition> CellsAround(Bomb bomb) =>
        from x in Enumerable.Range(-BlastRadius, 2 * BlastRadius + 1)
        from y in Enumerable.Range(-BlastRadius, 2 * BlastRadius + 1)
        let cell = bomb.LogicPosition + new GridPosition(x, y)
        where GridMath.IsPositionOnBoard(Board.slotGrid, cell)
        select cell;

    private void InvokeBomb()
    {
        state = RainbowBombActionState.BombWaiting;
        explosion = Play("explode").On("boom", () => state = RainbowBombActionState.Damaging);
        foreach (var effect in damageVFXList)
            effect.Play("explode");
        AudioManager.PlayAudio("g_BOMB_break");
        Board.LongVibrate(true, Vibration.Long_HF_Time);
        Board.ShakeBoard(ShakeSeconds);
    }

    public override bool Tick()
    {
        switch (state)
        {
            case RainbowBombActionState.Damaging:
                Blast();
                break;
            case RainbowBombActionState.CoolDown when reactiveTime < Stage!.Clock.Time:
                InvokeBomb();
                break;
            case RainbowBombActionState.BombWaiting when damageTime == 0 && explosion.HasEnded:
                foreach (var effect in damageVFXList)
                    Board.damageVFXPool.Release(effect);
                Destroy();
                return false;
        }
        return true;
    }

    private void Blast()
    {
        damageTime--;
        bool isLast = damageTime == 0;
        // Only the last blast uses the caller's bombDamage. An earlier one has its own damage,
        // whose event count is carried over to bombDamage below.
        var damage = isLast ? bombDamage : GridDamage.NewDamage(true, true, GridDamageType.Powerup);
        if (!isLast)
            damage.collectEventCount = 0;
        for (int x = 0; x < Board.BoardWidth; x++)
        for (int y = 0; y < Board.BoardHeight; y++)
            if (damageGrid[x, y] > 0)
                Board.DamageSlot(damage, new(x, y));
        if (!isLast)
        {
            bombDamage.collectEventCount = damage.collectEventCount;
            state = RainbowBombActionState.CoolDown;
            reactiveTime = Stage!.Clock.Time + superRainbowCoolDown;
            return;
        }
        state = RainbowBombActionState.BombWaiting;
        foreach (var bomb in bombList)
            bomb.DestroySelf();
        finishCallback();
    }
}
