/*
 * Feeds a StepPacer a hundred seconds of uneven frame times and checks both the average step rate
 * and the largest burst in one frame.
 */
namespace Gemvault.Desktop.Tests;

public class StepPacerTests
{
    [Theory]
    [InlineData(60, 60, 1)]
    [InlineData(59.94, 59.94, 1)]
    [InlineData(75, 60, 1)]
    [InlineData(144, 60, 1)]
    [InlineData(1000, 60, 1)]
    [InlineData(30, 60, 3)]
    [InlineData(10, 30, 3)]
    public void A_second_has_sixty_steps_whatever_the_screen_does(double framesPerSecond, double stepsPerSecond, int mostInAFrame)
    {
        var pacer = new StepPacer();
        var random = new Random(1);
        int steps = 0;
        int most = 0;
        for (int i = 0; i < framesPerSecond * 100; i++)
        {
            // Each frame lasts between 0.9 and 1.1 times its nominal length.
            int now = pacer.StepsAfter((1 + (random.NextDouble() - 0.5) * 0.2) / framesPerSecond);
            steps += now;
            // The first five seconds may have larger bursts while the pacer settles.
            if (i > framesPerSecond * 5)
                most = Math.Max(most, now);
        }
        Assert.InRange(steps / 100.0, stepsPerSecond * 0.99, stepsPerSecond * 1.01);
        Assert.InRange(most, 1, mostInAFrame);
    }
}
