/*
 * Lets tests on different threads share one Studio, which is created, used and disposed on a
 * single worker thread. Run queues an action and blocks until the worker has finished it.
 */
using System.Collections.Concurrent;
using Gemvault.Gallery;

namespace Gemvault.Desktop.Tests;

[CollectionDefinition(nameof(StudioThread))]
public sealed class StudioCollection : ICollectionFixture<StudioThread>;

/// <summary>Runs all graphics work on one thread, as OpenGL requires. Where there is no OpenGL, each <see cref="Run"/> says so.</summary>
public sealed class StudioThread : IDisposable
{
    private readonly BlockingCollection<Action<Lazy<Studio>>> work = [];
    private readonly Thread thread;

    public StudioThread()
    {
        thread = new Thread(Work);
        thread.Start();
    }

    public T Run<T>(Func<Studio, T> action)
    {
        var done = new TaskCompletionSource<T>();
        work.Add(studio =>
        {
            // An error goes to the caller of Run and leaves the worker alive for the next action.
            // Lazy keeps a failed creation's exception, so later calls get it too.
            try
            {
                done.SetResult(action(studio.Value));
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        return done.Task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        // Ends the worker's loop once the queue is empty; Join then waits for the Studio's
        // disposal.
        work.CompleteAdding();
        thread.Join();
    }

    private void Work()
    {
        var studio = new Lazy<Studio>(() => new Studio());
        foreach (var action in work.GetConsumingEnumerable())
            action(studio);
        // Asking for Value unchecked would create a Studio just to dispose it.
        if (studio.IsValueCreated)
            studio.Value.Dispose();
    }
}
