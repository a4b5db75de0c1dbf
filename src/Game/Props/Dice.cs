/*
 * PropActivate mutes board input and plays the roll, whose shuffle event only sets a flag. Tick
 * waits for that flag and a settled board, shuffles once and plays the mix clip. When that clip
 * ends, the next tick gives input back and destroys the effect.
 */
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Props;

/// <summary>The dice prop: waits until the board is at rest, then shuffles it.</summary>
public sealed class Dice : BoardEffect
{
    private const int maxShuffleAttempts = 25;
    private const int TicksOfRest = 3;

    private int ticksAtRest;
    private bool shuffles;
    private bool completed;

    public Dice()
        : base("fx/dice") => Order = 300;

    public void PropActivate()
    {
        GameManager.instance.MutePlayerInputOnGameBoard();
        Play("roll").On("shuffle", () => shuffles = true);
    }

    public override bool Tick()
    {
        // One tick of other movement resets the count to 0, so the board must rest for three ticks
        // in a row.
        ticksAtRest = Board.IsAtRestExceptFor(this) ? ticksAtRest + 1 : 0;
        if (shuffles && ticksAtRest >= TicksOfRest)
        {
            shuffles = false;
            Board.HandleDiceShuffle(maxShuffleAttempts);
            Play("mix").OnEnd(() => completed = true);
        }
        if (!completed)
            return true;
        GameManager.instance.ReceivePlayerInputOnGameBoard();
        Destroy();
        return false;
    }
}
