namespace Gemvault.Board.Tests;

public class RestTests
{
#if DEBUG
    private const string? Skip = "Only the unoptimised build allocates for a constant span: run this with -c Release.";
#else
    private const string? Skip = null;
#endif

    public static TheoryData<int> Levels => [22, .. LevelPlayer.ObstacleLevels];

    [Theory(Skip = Skip), MemberData(nameof(Levels))]
    public void A_board_at_rest_makes_no_garbage_while_it_shows_hints(int level)
    {
        var driver = new Driver();
        LevelPlayer.Enter(driver, level).Wait();
        var board = GameBoardManager.instance;
        // Each move is hinted once first, and each picture loaded: what that makes is kept.
        driver.Until(() => board.PossibleSwaps.Count > 0);
        int moves = board.PossibleSwaps.Count;
        driver.Seconds(40 + moves * (board.gameBoardHintEntity.InactivityBeforeHint + 3));
        // The counter can jump while other tests run beside this one. Real garbage comes in every round.
        Assert.Equal(0, Enumerable.Range(0, 3).Min(_ => BytesWhileHinting(driver, moves)));
    }

    private static long BytesWhileHinting(Driver driver, int moves)
    {
        var hint = GameBoardManager.instance.gameBoardHintEntity;
        int hintedSteps = 0;
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1200 || hintedSteps < moves * 120 && i < 20_000; i++)
        {
            driver.Step();
            hintedSteps += hint.IsHinting ? 1 : 0;
        }
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Assert.NotEqual(0, hintedSteps);
        return bytes;
    }
}
