using Gemvault.Level;

namespace Gemvault.Board.Tests;

public class RestTests
{
    public static TheoryData<int> Levels => [22, .. LevelPlayer.ObstacleLevels];

    [Theory, MemberData(nameof(Levels))]
    public void A_board_at_rest_makes_no_garbage_until_a_hint_or_a_gesture_begins_or_ends(int level)
    {
        var driver = new Driver();
        LevelPlayer.Enter(driver, level).Wait();
        GameBoardManager.instance.gameBoardHintEntity.HintOn = false;
        var helper = driver.Find<ExpressionController>()!.Find<Puppet>()!;
        // Long enough for each of the helper's pictures to have been loaded.
        driver.Seconds(40);
        for (int i = 0; i < 1200; i++)
        {
            var gesture = helper.CurrentOn(1);
            long before = GC.GetAllocatedBytesForCurrentThread();
            driver.Step();
            long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            Assert.True(bytes == 0 || gesture != helper.CurrentOn(1), $"step {i}: {bytes} bytes");
        }
    }
}
