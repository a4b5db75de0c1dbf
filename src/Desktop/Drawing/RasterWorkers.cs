using System.Collections.Concurrent;

namespace Gemvault.Desktop;

/// <summary>A picture in a size, in pixels.</summary>
public readonly record struct Order(Picture Picture, int Width, int Height);

/// <summary>Draws pictures on threads of its own. What the player is waiting for comes before what he may see later.</summary>
public sealed class RasterWorkers : IDisposable
{
    private readonly ConcurrentQueue<Order> urgent = new(),
        later = new();
    private readonly SemaphoreSlim waiting = new(0);
    private readonly BlockingCollection<(Order, Raster?)> finished = [];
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

    public void Add(Order order, bool isUrgent = true)
    {
        (isUrgent ? urgent : later).Enqueue(order);
        waiting.Release();
    }

    /// <summary>Takes one finished picture, waiting for it as long as told. One that could not be drawn has no raster.</summary>
    public bool TryTake(TimeSpan patience, out (Order Order, Raster? Raster) done) => finished.TryTake(out done, patience);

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
            if (urgent.TryDequeue(out var order) || later.TryDequeue(out order))
                finished.Add((order, Draw(order)));
        }
    }

    private static Raster? Draw(Order order)
    {
        try
        {
            return order.Picture.Draw(order.Width, order.Height);
        }
        catch (Exception)
        {
            return null;
        }
    }
}
