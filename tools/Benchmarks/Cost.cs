using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gemvault.Benchmarks;

/// <summary>What an action costs. Processor time, in milliseconds, depends far less on other programs than real time does.</summary>
public static class Cost
{
    private const int ThreadClock = 3;

    /// <summary>The processor time of the calling thread since it began. Outside Linux it is real time.</summary>
    public static double ThreadTime =>
        OperatingSystem.IsLinux() && clock_gettime(ThreadClock, out var time) == 0
            ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
            : (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;

    public static double OnThread(Action action)
    {
        double start = ThreadTime;
        action();
        return ThreadTime - start;
    }

    /// <summary>Includes the threads that rasterize pictures, and those of a software renderer.</summary>
    public static double OnAllThreads(Action action)
    {
        var start = Environment.CpuUsage.TotalTime;
        action();
        return (Environment.CpuUsage.TotalTime - start).TotalMilliseconds;
    }

    /// <summary>The bytes that the calling thread allocates.</summary>
    public static long Garbage(Action action)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    public static double Median(this IEnumerable<double> values)
    {
        double[] sorted = [.. values.Order()];
        return sorted[sorted.Length / 2];
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out TimeSpec time);

    private readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
