namespace Gemvault.Engine;

/// <summary>
/// One playback of a <see cref="Engine.Clip"/>. A handler waiting for an event is called once: at the event, or else when the clip ends
/// or is replaced.
/// </summary>
public sealed class ClipRun
{
    // Tolerance, so that a rounding error does not delay an event by a whole step.
    private const double Tolerance = 1e-4;

    private readonly List<(string Event, Action? Action, Signal? Signal)> waiting = [];
    private Action<string>? onEvent;
    private Action? onEnd;
    private Signal? end;
    private double elapsed;
    private float loopSeconds = float.PositiveInfinity;
    private int nextEvent;
    private int loopIndex;
    private bool isReplaced;

    // A queued run starts at this time of the previous run or, without a delay, when that one finishes its current loop.
    private readonly float? delay;
    private readonly int previousLoopIndex;
    private readonly Action<int, string> burst;

    internal ClipRun(Clip clip, bool loops, float start, float? delay, ClipRun? previous, Action<int, string> burst)
    {
        this.burst = burst;
        Clip = clip;
        Loops = loops;
        this.delay = delay;
        previousLoopIndex = previous?.loopIndex ?? 0;
        elapsed = loops && Length > 0 ? start % Length : start;
        while (nextEvent < clip.Events.Count && clip.Events[nextEvent].Time < elapsed - Tolerance)
            nextEvent++;
    }

    public Clip Clip { get; private set; }
    public bool Loops { get; private set; }
    public string Name => Clip.Name;
    public float Length => Clip.Length;

    /// <summary>The position in the clip, in seconds.</summary>
    public float Time => (float)Math.Min(LoopTime, Length);

    /// <summary>True once it has played to the end, even if it goes on looping.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>True once it will neither move nor raise events any more.</summary>
    internal bool IsFinished => isReplaced || HasEnded && (!Loops || Length <= 0);
    private double LoopTime => elapsed - loopIndex * (double)Length;

    /// <summary>Adds a handler for every event of the clip, in every loop.</summary>
    public ClipRun OnEvent(Action<string> action)
    {
        onEvent += action;
        return this;
    }

    /// <summary>Calls an action once: at the next event of this name, or at the latest when the clip ends or is replaced.</summary>
    public ClipRun On(string name, Action action)
    {
        if (IsFinished)
            action();
        else
            waiting.Add((name, action, null));
        return this;
    }

    /// <summary>Calls an action once when the clip has played to the end. It is not called if the clip is replaced first.</summary>
    public ClipRun OnEnd(Action action)
    {
        if (HasEnded)
            action();
        else
            onEnd += action;
        return this;
    }

    /// <summary>Waits for the next event of this name, or until the clip ends or is replaced.</summary>
    public Flow Event(string name)
    {
        if (IsFinished)
            return Flow.Done;
        var signal = new Signal();
        waiting.Add((name, null, signal));
        return signal;
    }

    /// <summary>Waits until the clip has played to the end or is replaced.</summary>
    public Flow AsFlow() => HasEnded || isReplaced ? Flow.Done : end ??= new Signal();

    public FlowAwaiter GetAwaiter() => AsFlow().GetAwaiter();

    /// <summary>Jumps to the end, raising the events on the way.</summary>
    public void Complete()
    {
        if (!HasEnded)
            Advance(Math.Max(0, Length - LoopTime) + 2 * Tolerance);
    }

    /// <summary>Makes it ready to play a clip from the start, and to loop it until some seconds have passed.</summary>
    internal void Rewind(Clip clip, float loopSeconds)
    {
        Clip = clip;
        Loops = loopSeconds > 0;
        this.loopSeconds = loopSeconds;
        elapsed = 0;
        nextEvent = 0;
        loopIndex = 0;
        isReplaced = false;
        HasEnded = false;
    }

    internal bool IsDueAfter(ClipRun previous) =>
        delay is { } time ? previous.elapsed >= time - Tolerance : previous.IsFinished || previous.loopIndex > previousLoopIndex;

    /// <summary>Advances the time and raises the events passed. A handler may replace this clip.</summary>
    internal void Advance(double seconds)
    {
        elapsed += seconds;
        while (!IsFinished)
        {
            if (nextEvent < Clip.Events.Count && Clip.Events[nextEvent].Time <= LoopTime + Tolerance)
            {
                var clipEvent = Clip.Events[nextEvent];
                nextEvent++;
                if (clipEvent.BurstPart is { } part)
                    burst(part, clipEvent.Name);
                else
                    RaiseEvent(clipEvent.Name);
                continue;
            }
            if (LoopTime < Length - Tolerance)
                return;
            if (elapsed >= loopSeconds - Tolerance)
                Loops = false;
            if (Loops)
            {
                loopIndex++;
                nextEvent = 0;
            }
            bool isFirst = !HasEnded;
            HasEnded = true;
            ReleaseWaiters(null);
            if (!isFirst)
                continue;
            onEnd?.Invoke();
            end?.Raise();
        }
    }

    /// <summary>Ends it because another clip replaces it, and calls the handlers that still wait for an event.</summary>
    internal void Replace()
    {
        if (isReplaced)
            return;
        isReplaced = true;
        ReleaseWaiters(null);
        end?.Raise();
    }

    /// <summary>Ends it without calling handlers. Waiting flows continue.</summary>
    internal void Drop()
    {
        waiting.RemoveAll(wait => wait.Signal is null);
        Replace();
    }

    private void RaiseEvent(string name)
    {
        onEvent?.Invoke(name);
        ReleaseWaiters(name);
    }

    /// <summary>Releases the waiters for an event, or all of them for null. Waiters added meanwhile wait for the next one.</summary>
    private void ReleaseWaiters(string? name)
    {
        for (int i = 0, left = waiting.Count; left > 0 && i < waiting.Count; left--)
        {
            var (awaited, action, signal) = waiting[i];
            if (name is not null && name != awaited)
            {
                i++;
                continue;
            }
            waiting.RemoveAt(i);
            action?.Invoke();
            signal?.Raise();
        }
    }
}
