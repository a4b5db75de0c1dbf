/*
 * Keeps a list of waits, each with a Signal that the awaiting code gets as its flow. Step tests
 * them against the clock or their condition and raises the signals that are due, which runs the
 * waiting methods on the spot. StepLate raises the end-of-frame signals, then logs failures that
 * nothing has observed. Scope, switched by Enter, decides where new waits and suspended methods
 * belong.
 */
namespace Gemvault.Engine;

/// <summary>The scheduler of a stage's flows: resumes those that wait for a time, a step or a condition.</summary>
public sealed class Flows
{
    private readonly Clock clock;
    private readonly Log log;
    private readonly List<Wait> waits = [];
    private readonly List<Signal> endOfFrame = [];
    /// <summary>
    /// Flow.Finish adds a flow here if nothing observes it yet; code has until StepLate to await
    /// it.
    /// </summary>
    private readonly List<Flow> failed = [];

    internal Flows(Clock clock, Log log)
    {
        this.clock = clock;
        this.log = log;
        Scope = StageScope;
    }

    /// <summary>The scope of flows that outlive every scene.</summary>
    public FlowScope StageScope { get; } = new();

    /// <summary>The scope that the running code belongs to; flows started now end with it.</summary>
    public FlowScope Scope { get; private set; }

    /// <summary>Makes a scope current until the result is disposed.</summary>
    internal ScopeSwitch Enter(FlowScope scope) => new(this, scope);

    internal Flow Delay(float seconds, CancellationToken cancel) =>
        seconds <= 0 ? Flow.Done : Add(new Wait(Scope, cancel) { Due = clock.Time + seconds });

    internal Flow Frames(int count, CancellationToken cancel) =>
        count <= 0 ? Flow.Done : Add(new Wait(Scope, cancel) { Frame = clock.Frame + count });

    internal Flow Until(Func<bool> condition, CancellationToken cancel) => Add(new Wait(Scope, cancel) { Condition = condition });

    internal Flow EndOfFrame()
    {
        var signal = new Signal();
        endOfFrame.Add(signal);
        return signal;
    }

    private Signal Add(Wait wait)
    {
        waits.Add(wait);
        return wait.End;
    }

    internal void Step()
    {
        // Waits that stay move down over finished ones, in order. If the second of three ends, the
        // third moves to index 1 and RemoveRange(2, 1) drops the leftover.
        int kept = 0;
        int count = waits.Count;
        for (int i = 0; i < count; i++)
        {
            var wait = waits[i];
            if (!TryFinish(wait))
                waits[kept++] = wait;
        }
        // Waits added during the loop are first tested in the next step.
        waits.RemoveRange(kept, count - kept);
    }

    internal void StepLate()
    {
        // Signals added by the code that these resume stay for the next call.
        int count = endOfFrame.Count;
        for (int i = 0; i < count; i++)
            endOfFrame[i].Raise();
        endOfFrame.RemoveRange(0, count);
        foreach (var flow in failed)
            if (!flow.IsObserved)
                LogFailure(flow);
        failed.Clear();
    }

    internal void AddUnobservedFailure(Flow flow) => failed.Add(flow);

    internal void LogFailure(Flow flow)
    {
        // Cancellation, which includes FlowEndedException, is a normal way to end.
        if (flow.Error is { } error and not OperationCanceledException)
            log.Error(error);
    }

    private bool TryFinish(in Wait wait)
    {
        if (wait.Scope.HasEnded)
            return true;
        if (wait.Cancel.IsCancellationRequested)
        {
            wait.End.Finish(new OperationCanceledException(wait.Cancel));
            return true;
        }
        try
        {
            // Only the test is in the try: an exception from the caller's condition goes to the
            // awaiting method instead of stopping the step.
            if (!IsDue(wait))
                return false;
        }
        catch (Exception error)
        {
            wait.End.Finish(error);
            return true;
        }
        wait.End.Raise();
        return true;
    }

    private bool IsDue(in Wait wait)
    {
        if (wait.Condition is { } condition)
            return condition();
        if (wait.Frame > 0)
            return clock.Frame >= wait.Frame;
        // The tolerance absorbs rounding: a wait due at 10.5 ends at 10.499995 rather than a step
        // later.
        return clock.Time >= wait.Due - 1e-5;
    }

    internal readonly ref struct ScopeSwitch
    {
        private readonly Flows flows;
        private readonly FlowScope before;

        public ScopeSwitch(Flows flows, FlowScope scope)
        {
            this.flows = flows;
            // Kept so that switches can nest, as when scene code resumes a stage flow.
            before = flows.Scope;
            flows.Scope = scope;
        }

        public void Dispose() => flows.Scope = before;
    }

    /// <summary>
    /// One of Due, Frame and Condition is set; IsDue skips a null Condition and a Frame of 0.
    /// Copies share the same End.
    /// </summary>
    private readonly struct Wait(FlowScope scope, CancellationToken cancel)
    {
        public readonly Signal End = new();
        public readonly FlowScope Scope = scope;
        public readonly CancellationToken Cancel = cancel;
        public double Due { get; init; }
        public long Frame { get; init; }
        public Func<bool>? Condition { get; init; }
    }
}
