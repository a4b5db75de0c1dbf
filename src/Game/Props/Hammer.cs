/*
 * PropActivate mutes board input, starts the flight and queues the hit clip, whose callbacks only
 * set flags. Tick reads those flags, first to damage the cell and later to finish. Input comes
 * back in the same tick that destroys the effect.
 */
using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Props;

/// <summary>The hammer prop: flies from its button to a cell and damages it.</summary>
public sealed class Hammer : BoardEffect
{
    private const float moveDuration = 0.3f;

    private readonly GridDamage damage = GridDamage.NewDamage(true, true, GridDamageType.Powerup);
    private GridPosition hitPosition;
    private bool strikes;
    private bool completed;

    public Hammer()
        : base("fx/hammer")
    {
        Layer = Engine.Layer.ForegroundUICanvas;
        Order = 500;
    }

    public void PropActivate(GridPosition hitPosition)
    {
        this.hitPosition = hitPosition;
        GameManager.instance.MutePlayerInputOnGameBoard();
        Play("move");
        Queue("hit").On("hit", () => strikes = true).OnEnd(() => completed = true);
        this.MoveWorldTo(Board.GetGridPositionWorldPosition(hitPosition), moveDuration).Ease(Ease.OutSine);
    }

    public override bool Tick()
    {
        // Striking comes before the completion test, so a hit and a clip end that arrive between
        // the same two ticks still damage the cell.
        if (strikes)
            Strike();
        if (!completed)
            return true;
        GameManager.instance.ReceivePlayerInputOnGameBoard();
        Destroy();
        return false;
    }

    private void Strike()
    {
        // Tick goes on running until the clip ends, so the flag is cleared to deal the damage once
        // per hit event.
        strikes = false;
        Board.DamageSlot(damage, hitPosition);
        Board.Vibrate();
        Board.ShakeBoard(ShakeSeconds);
    }
}
