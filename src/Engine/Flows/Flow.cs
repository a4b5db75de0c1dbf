using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace Gemvault.Engine;

/// <summary>
/// A coroutine, written as an async method. It runs on its stage's thread and belongs to the scene that started it. When that scene
/// ends, the pending await throws <see cref="FlowEndedException"/> and the finally blocks run.
/// </summary>
[AsyncMethodBuilder(typeof(FlowBuilder))]
public class Flow
{
    /// <summary>A flow that has already ended.</summary>
    public static readonly Flow Done = new() { IsDone = true };

    private Action? continuation;
    private List<Action>? moreContinuations;
    private ExceptionDispatchInfo? error;

    internal FlowRunner? Runner { get; set; }
    internal bool IsObserved { get; private set; }
    internal Exception? Error => error?.SourceException;

    /// <summary>True once it has completed, failed or been cancelled.</summary>
    public bool IsDone { get; private set; }

    public FlowAwaiter GetAwaiter() => new(this);

    /// <summary>Waits for game seconds; ends immediately for 0 or less.</summary>
    public static Flow Delay(float seconds, CancellationToken cancel = default) => Stage.Current.Flows.Delay(seconds, cancel);

    /// <summary>Waits for a number of steps.</summary>
    public static Flow Frame(int count = 1, CancellationToken cancel = default) => Stage.Current.Flows.Frames(count, cancel);

    /// <summary>Waits for the end of the current step.</summary>
    public static Flow EndOfFrame() => Stage.Current.Flows.EndOfFrame();

    /// <summary>Waits until a condition holds. It is tested immediately and then once per step.</summary>
    public static Flow Until(Func<bool> condition, CancellationToken cancel = default) =>
        condition() ? Done : Stage.Current.Flows.Until(condition, cancel);

    /// <summary>Waits for all of the flows.</summary>
    public static async Flow All(params IEnumerable<Flow> flows)
    {
        foreach (var flow in flows.ToArray())
            await flow;
    }

    /// <summary>Runs a flow without awaiting it, and logs its exception if it fails.</summary>
    public static void Run(Flow flow)
    {
        flow.IsObserved = true;
        var flows = Stage.Current.Flows;
        if (flow.IsDone)
            flows.LogFailure(flow);
        else
            flow.Then(() => flows.LogFailure(flow));
    }

    /// <summary>Starts a flow that belongs to the stage and outlives the running scene.</summary>
    public static Flow OnStage(Func<Flow> start)
    {
        var flows = Stage.Current.Flows;
        using (flows.Enter(flows.StageScope))
            return start();
    }

    internal void Then(Action action)
    {
        IsObserved = true;
        if (IsDone)
            action();
        else if (continuation is null)
            continuation = action;
        else
            (moreContinuations ??= []).Add(action);
    }

    internal void Finish(Exception? exception)
    {
        if (IsDone)
            return;
        IsDone = true;
        if (exception is not null)
        {
            error = ExceptionDispatchInfo.Capture(exception);
            if (!IsObserved)
                Stage.Current.Flows.AddUnobservedFailure(this);
        }
        var first = continuation;
        var others = moreContinuations;
        continuation = null;
        moreContinuations = null;
        Runner = null;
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

/// <summary>A flow that ends when <see cref="Raise"/> is called. Further calls do nothing.</summary>
public sealed class Signal : Flow
{
    public void Raise() => Finish(null);
}

/// <summary>A flow that ends with the result passed to <see cref="Raise"/>.</summary>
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
