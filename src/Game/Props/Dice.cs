using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Props;

/// <summary>Roll onto the board, wait until it is still, and mix its pieces.</summary>
public sealed class Dice : BoardEffect
{
    private const int maxShuffleAttempts = 25,
        TicksOfRest = 3;

    private int ticksAtRest;
    private bool shuffles,
        completed;

    public Dice()
        : base("fx/dice") => Order = 300;

    public void PropActivate()
    {
        GameManager.instance.MutePlayerInputOnGameBoard();
        Play("roll").On("shuffle", () => shuffles = true);
    }

    public override bool Tick()
    {
        ticksAtRest = Board.IsAtRestBeside(this) ? ticksAtRest + 1 : 0;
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
