using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Props;

/// <summary>Roll over the board and mix its pieces.</summary>
public sealed class Dice : BoardEffect
{
    private const int maxShuffleAttempts = 25;

    private bool shuffles, completed;

    public Dice() : base("fx/dice") => Order = 300;

    public void PropActivate()
    {
        GameManager.instance.MutePlayerInputOnGameBoard();
        Play("roll").On("shuffle", () => shuffles = true).OnEnd(() => completed = true);
    }

    public override bool Tick()
    {
        if (shuffles) Board.HandleDiceShuffle(maxShuffleAttempts);
        shuffles = false;
        if (!completed) return true;
        GameManager.instance.ReceivePlayerInputOnGameBoard();
        Destroy();
        return false;
    }
}
