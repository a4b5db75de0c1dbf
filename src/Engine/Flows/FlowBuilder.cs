/*
 * Lets async methods return a Flow. Create makes the flow that the caller gets, and Start runs the
 * method up to its first unfinished await. There FlowRunner.Suspend copies the state machine into
 * a runner, lists it in the current scope and hands its Resume to the awaiter. Resume, called by
 * the awaited flow or by FlowScope.End, re-enters that scope and runs to the next await, until
 * SetResult or SetException finishes the flow.
 */
using System.Runtime.CompilerServices;

namespace Gemvault.Engine;

/// <summary>Awaits a flow, and throws if the scope of the awaiting method has ended.</summary>
public readonly struct FlowAwaiter(Flow flow) : ICriticalNotifyCompletion
{
    /// <summary>
    /// An ended scope counts as completed, so the method does not suspend but goes on to GetResult,
    /// which throws.
    /// </summary>
    public bool IsCompleted => flow.IsDone || Stage.Current.Flows.Scope.HasEnded;

    public void GetResult()
    {
        Stage.Current.Flows.Scope.ThrowIfEnded();
        flow.ThrowIfFailed();
    }

    public void OnCompleted(Action continuation) => flow.Then(continuation);

    public void UnsafeOnCompleted(Action continuation) => flow.Then(continuation);
}

/// <inheritdoc cref="FlowAwaiter"/>
public readonly struct FlowAwaiter<T>(Flow<T> flow) : ICriticalNotifyCompletion
{
    public bool IsCompleted => flow.IsDone || Stage.Current.Flows.Scope.HasEnded;

    public T GetResult()
    {
        // Must come first: FlowScope.End resumes the method while the flow may still be pending,
        // and Result would then throw InvalidOperationException instead of FlowEndedException.
        Stage.Current.Flows.Scope.ThrowIfEnded();
        return flow.Result;
    }

    public void OnCompleted(Action continuation) => flow.Then(continuation);

    public void UnsafeOnCompleted(Action continuation) => flow.Then(continuation);
}

/// <summary>Lets the compiler build flows from async methods.</summary>
public readonly struct FlowBuilder
{
    private FlowBuilder(Flow flow) => Task = flow;

    public Flow Task { get; }

    public static FlowBuilder Create() => new(new Flow());

    public void Start<T>(ref T machine)
        where T : IAsyncStateMachine => machine.MoveNext();

    public void SetStateMachine(IAsyncStateMachine machine) { }

    public void SetResult() => Task.Finish(null);

    public void SetException(Exception error) => Task.Finish(error);

    /// <summary>
    /// Suspend runs before OnCompleted, so the runner is already waiting if a finished flow calls
    /// the continuation at once.
    /// </summary>
    public void AwaitOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : INotifyCompletion
        where TMachine : IAsyncStateMachine => awaiter.OnCompleted(FlowRunner.Suspend(Task, ref machine));

    public void AwaitUnsafeOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : ICriticalNotifyCompletion
        where TMachine : IAsyncStateMachine => awaiter.UnsafeOnCompleted(FlowRunner.Suspend(Task, ref machine));
}

/// <inheritdoc cref="FlowBuilder"/>
public readonly struct FlowBuilder<T>
{
    private FlowBuilder(Flow<T> flow) => Task = flow;

    public Flow<T> Task { get; }

    public static FlowBuilder<T> Create() => new(new Flow<T>());

    public void Start<TMachine>(ref TMachine machine)
        where TMachine : IAsyncStateMachine => machine.MoveNext();

    public void SetStateMachine(IAsyncStateMachine machine) { }

    public void SetException(Exception error) => Task.Finish(error);

    public void SetResult(T result)
    {
        // Set first, because Finish runs the continuations, which read it.
        Task.Value = result;
        Task.Finish(null);
    }

    public void AwaitOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : INotifyCompletion
        where TMachine : IAsyncStateMachine => awaiter.OnCompleted(FlowRunner.Suspend(Task, ref machine));

    public void AwaitUnsafeOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : ICriticalNotifyCompletion
        where TMachine : IAsyncStateMachine => awaiter.UnsafeOnCompleted(FlowRunner.Suspend(Task, ref machine));
}

/// <summary>Holds a suspended async method and continues it in the scope that it was started in.</summary>
internal abstract class FlowRunner
{
    private readonly Flows flows = Stage.Current.Flows;
    /// <summary>
    /// Taken at the first suspension, which happens inside the call that started the method, so it
    /// is the scope current at the start.
    /// </summary>
    private readonly FlowScope scope;
    private bool isWaiting;

    protected FlowRunner()
    {
        scope = flows.Scope;
        Resume = Continue;
    }

    internal FlowRunner? Previous { get; set; }
    internal FlowRunner? Next { get; set; }
    internal Action Resume { get; }

    public static Action Suspend<TMachine>(Flow flow, ref TMachine machine)
        where TMachine : IAsyncStateMachine
    {
        // Only the first suspension copies the machine; later ones come from the runner's own
        // copy, which is already up to date.
        if (flow.Runner is not FlowRunner<TMachine> runner)
        {
            // The state machine refers to the flow through its builder, so the copy made below finds this runner too.
            runner = new FlowRunner<TMachine>();
            flow.Runner = runner;
            runner.Machine = machine;
        }
        runner.isWaiting = true;
        runner.scope.Add(runner);
        return runner.Resume;
    }

    protected abstract void MoveNext();

    private void Continue()
    {
        // The awaited flow may complete after the scope has ended and already resumed this method.
        if (!isWaiting)
            return;
        // Both steps precede MoveNext, which may suspend again: clearing the flag afterwards would
        // lose the new wait, and adding a runner that is still listed would break the links.
        isWaiting = false;
        scope.Remove(this);
        using (flows.Enter(scope))
            MoveNext();
    }
}

internal sealed class FlowRunner<TMachine> : FlowRunner
    where TMachine : IAsyncStateMachine
{
    /// <summary>
    /// A field, since MoveNext must change a struct machine in place; a property would return a
    /// copy.
    /// </summary>
    public TMachine Machine = default!;

    protected override void MoveNext() => Machine.MoveNext();
}
