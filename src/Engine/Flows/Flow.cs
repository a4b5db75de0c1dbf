using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace Gemvault.Engine;

/// <summary>
/// A sequence of steps that takes time, written as an async method. It runs on its stage's thread only,
/// belongs to the scene that started it, and ends with it: its await throws and its finally blocks run.
/// </summary>
[AsyncMethodBuilder(typeof(FlowBuilder))]
public class Flow
{
    /// <summary>A flow that has already ended.</summary>
    public static readonly Flow Done = new() { IsDone = true };

    private Action? waiting;
    private List<Action>? alsoWaiting;
    private ExceptionDispatchInfo? error;

    internal FlowRunner? Runner { get; set; }
    internal bool IsObserved { get; private set; }
    internal Exception? Error => error?.SourceException;

    /// <summary>True from the moment it came to its end, in whatever way.</summary>
    public bool IsDone { get; private set; }

    public FlowAwaiter GetAwaiter() => new(this);

    /// <summary>Ends after so many game seconds, at once when there are none.</summary>
    public static Flow Delay(float seconds, CancellationToken cancel = default) => Stage.Current.Flows.Delay(seconds, cancel);

    /// <summary>Ends in the next step, or so many steps later.</summary>
    public static Flow Frame(int count = 1, CancellationToken cancel = default) => Stage.Current.Flows.Frames(count, cancel);

    /// <summary>Ends when everything else of the running step is done.</summary>
    public static Flow EndOfFrame() => Stage.Current.Flows.EndOfFrame();

    /// <summary>Ends as soon as the condition holds: at once, or tested once a step.</summary>
    public static Flow Until(Func<bool> condition, CancellationToken cancel = default) =>
        condition() ? Done : Stage.Current.Flows.Until(condition, cancel);

    /// <summary>Ends when all of them have ended.</summary>
    public static async Flow All(params IEnumerable<Flow> flows)
    {
        foreach (var flow in flows.ToArray())
            await flow;
    }

    /// <summary>Lets a flow go its way; whatever it throws is logged.</summary>
    public static void Run(Flow flow)
    {
        flow.IsObserved = true;
        var flows = Stage.Current.Flows;
        if (flow.IsDone)
            flows.Report(flow);
        else
            flow.Then(() => flows.Report(flow));
    }

    /// <summary>Starts a flow that belongs to the stage and outlives the running scene.</summary>
    public static Flow OnStage(Func<Flow> start)
    {
        var flows = Stage.Current.Flows;
        using (flows.Enter(flows.Lasting))
            return start();
    }

    internal void Then(Action action)
    {
        IsObserved = true;
        if (IsDone)
            action();
        else if (waiting is null)
            waiting = action;
        else
            (alsoWaiting ??= []).Add(action);
    }

    internal void Finish(Exception? problem)
    {
        if (IsDone)
            return;
        IsDone = true;
        if (problem is not null)
        {
            error = ExceptionDispatchInfo.Capture(problem);
            if (!IsObserved)
                Stage.Current.Flows.KeepInMind(this);
        }
        var (first, others) = (waiting, alsoWaiting);
        (waiting, alsoWaiting, Runner) = (null, null, null);
        first?.Invoke();
        if (others is null)
            return;
        foreach (var other in others)
            other();
    }

    internal void ThrowIfFailed()
    {
        IsObserved = true;
        error?.Throw();
    }
}

/// <summary>A flow that ends with a result.</summary>
[AsyncMethodBuilder(typeof(FlowBuilder<>))]
public class Flow<T> : Flow
{
    internal T? Value { get; set; }

    /// <summary>The result, once the flow has ended.</summary>
    public T Result
    {
        get
        {
            if (!IsDone)
                throw new InvalidOperationException("The flow has not ended yet.");
            ThrowIfFailed();
            return Value!;
        }
    }

    public new FlowAwaiter<T> GetAwaiter() => new(this);

    /// <summary>A flow that has already ended with this result.</summary>
    public static Flow<T> From(T result)
    {
        var flow = new Flow<T> { Value = result };
        flow.Finish(null);
        return flow;
    }
}

/// <summary>A flow that somebody ends by hand. Ending it twice does nothing.</summary>
public sealed class Signal : Flow
{
    public void Raise() => Finish(null);
}

/// <summary>A flow that somebody ends by hand, with a result.</summary>
public sealed class Signal<T> : Flow<T>
{
    public void Raise(T value)
    {
        if (IsDone)
            return;
        Value = value;
        Finish(null);
    }
}

/// <summary>Thrown by every await of a flow whose scene has ended.</summary>
public sealed class FlowEndedException() : OperationCanceledException("The scene of this flow has ended.");
