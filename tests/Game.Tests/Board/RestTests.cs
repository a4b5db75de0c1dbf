namespace Gemvault.Board.Tests;

public class RestTests
{
    public static TheoryData<int> Levels => [22, .. LevelPlayer.ObstacleLevels];

    [Theory, MemberData(nameof(Levels))]
    public void A_board_at_rest_makes_no_garbage_while_it_shows_hints(int level)
    {
        var driver = new Driver();
        LevelPlayer.Enter(driver, level).Wait();
        var board = GameBoardManager.instance;
        // Each move is hinted once first, and each picture loaded: what that makes is kept.
        driver.Until(() => board.PossibleSwaps.Count > 0);
        int moves = board.PossibleSwaps.Count;
        driver.Seconds(40 + moves * (board.gameBoardHintEntity.InactivityBeforeHint + 3));
        int hintedSteps = 0;
        for (int i = 0; i < 1200 || hintedSteps < moves * 120 && i < 20_000; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            driver.Step();
            long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            Assert.True(bytes == 0, $"step {i}: {bytes} bytes");
            hintedSteps += board.gameBoardHintEntity.IsHinting ? 1 : 0;
        }
        Assert.NotEqual(0, hintedSteps);
    }
}
