using System.Collections.Concurrent;

namespace Gemvault.Desktop;

/// <summary>A request to rasterize a picture at a size in pixels.</summary>
public readonly record struct RasterJob(Picture Picture, int Width, int Height, bool IsUrgent);

/// <summary>Rasterizes pictures on background threads, urgent jobs before preloading, and that before parsing ahead.</summary>
public sealed class RasterWorkers : IDisposable
{
    private readonly ConcurrentQueue<RasterJob> urgent = new();
    private readonly ConcurrentQueue<RasterJob> later = new();
    private readonly ConcurrentQueue<Picture> unparsed = new();
    private readonly SemaphoreSlim waiting = new(0);
    private readonly Queue<(RasterJob, Raster?)> finished = [];
    private readonly Thread[] workers = new Thread[Math.Clamp(Environment.ProcessorCount - 1, 1, 4)];
    private volatile bool isClosed;

    public RasterWorkers()
    {
        for (int i = 0; i < workers.Length; i++)
        {
            workers[i] = new Thread(Work)
            {
                IsBackground = true,
                Name = "Pictures",
                Priority = ThreadPriority.BelowNormal,
            };
            workers[i].Start();
        }
    }

    public void Add(RasterJob job)
    {
        (job.IsUrgent ? urgent : later).Enqueue(job);
        waiting.Release();
    }

    public void ParseLater(Picture picture)
    {
        unparsed.Enqueue(picture);
        waiting.Release();
    }

    /// <summary>Takes one finished job, waiting up to <paramref name="timeout"/>. A failed job has no raster.</summary>
    public bool TryTake(TimeSpan timeout, out (RasterJob Job, Raster? Raster) done)
    {
        // A monitor sleeps where a blocking collection would spin, and so leaves its core to the workers.
        lock (finished)
        {
            if (finished.Count == 0 && timeout != TimeSpan.Zero)
                Monitor.Wait(finished, timeout);
            return finished.TryDequeue(out done);
        }
    }

    public void Dispose()
    {
        isClosed = true;
        waiting.Release(workers.Length);
        foreach (var worker in workers)
            worker.Join();
    }

    private void Work()
    {
        while (true)
        {
            waiting.Wait();
            if (isClosed)
                return;
            if (urgent.TryDequeue(out var job) || later.TryDequeue(out job))
                Finish(job, Draw(job));
            else if (unparsed.TryDequeue(out var picture))
                Parse(picture);
        }
    }

    private void Finish(RasterJob job, Raster? raster)
    {
        lock (finished)
        {
            finished.Enqueue((job, raster));
            // Waking the game's thread for each of a page's pictures would cost it more than uploading them.
            if (urgent.IsEmpty)
                Monitor.Pulse(finished);
        }
    }

    private static void Parse(Picture picture)
    {
        try
        {
            picture.Parse();
        }
        catch (Exception)
        {
            // It fails again when it is drawn, and is reported then.
        }
    }

    private static Raster? Draw(RasterJob job)
    {
        try
        {
            return job.Picture.Draw(job.Width, job.Height);
        }
        catch (Exception)
        {
            return null;
        }
    }
}
