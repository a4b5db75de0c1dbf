using Gemvault.Board;

namespace Gemvault.Benchmarks;

/// <summary>Measures the processor time of the steps between a move and the board's rest, in whole levels with obstacles.</summary>
public static class BusyLevels
{
    private const int Games = 6;

    public static void MeasureAll()
    {
        // Compiles the code and loads the assets.
        foreach (int level in LevelPlayer.ObstacleLevels)
            MicrosecondsPerStep(level);
        foreach (int level in LevelPlayer.ObstacleLevels)
            Console.WriteLine($"{$"a busy step of level {level}", -34} {MicrosecondsPerStep(level) / 1000, 8:0.000} ms");
    }

    private static double MicrosecondsPerStep(int level)
    {
        var time = TimeSpan.Zero;
        int steps = 0;
        for (ulong seed = 1; seed <= Games; seed++)
        {
            var driver = new Driver(seed);
            var player = LevelPlayer.Enter(driver, level);
            while (player.Wait())
            {
                player.Move();
                var start = Environment.CpuUsage.TotalTime;
                for (; !GameBoardManager.instance.GameBoardInactivity; steps++)
                    driver.Step();
                time += Environment.CpuUsage.TotalTime - start;
            }
        }
        return time.TotalMicroseconds / steps;
    }
}
