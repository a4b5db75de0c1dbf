namespace Gemvault.Engine;

/// <summary>
/// One performance of a clip. Whoever waits for one of its events is told when it comes, and otherwise when the clip ends or is
/// replaced by another: once, and never not at all.
/// </summary>
public sealed class ClipRun
{
    // A frame's rounding may not cost an event a whole step.
    private const double Rounding = 1e-4;

    private readonly List<(string Event, Action? Action, Signal? Signal)> waiting = [];
    private Action<string>? onEvent;
    private Action? onEnd;
    private Signal? end;
    private double elapsed;
    private int nextEvent,
        round;
    private bool isOver;

    // When it takes over from the clip before it: at a time of that one, or at the end of one of its rounds.
    private readonly float? delay;
    private readonly int roundBefore;
    private readonly Action<int, string> burst;

    internal ClipRun(Clip clip, bool loops, float start, float? delay, ClipRun? before, Action<int, string> burst)
    {
        this.burst = burst;
        (Clip, Loops, this.delay, roundBefore) = (clip, loops, delay, before?.round ?? 0);
        elapsed = loops && Length > 0 ? start % Length : start;
        while (nextEvent < clip.Events.Count && clip.Events[nextEvent].Time < elapsed - Rounding)
            nextEvent++;
    }

    public Clip Clip { get; }
    public bool Loops { get; }
    public string Name => Clip.Name;
    public float Length => Clip.Length;

    /// <summary>Where it stands, in seconds from its beginning.</summary>
    public float Time => (float)Math.Min(RoundTime, Length);

    /// <summary>True once it has been played through; a looping one goes on all the same.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>True once there is nothing left to come.</summary>
    internal bool IsAtRest => isOver || HasEnded && (!Loops || Length <= 0);
    private double RoundTime => elapsed - round * (double)Length;

    /// <summary>Calls something at every event, with its name, as often as the clip comes by.</summary>
    public ClipRun OnEvent(Action<string> action)
    {
        onEvent += action;
        return this;
    }

    /// <summary>Calls something once, at the next event of this name; at the clip's end at the latest.</summary>
    public ClipRun On(string name, Action action)
    {
        if (IsAtRest)
            action();
        else
            waiting.Add((name, action, null));
        return this;
    }

    /// <summary>Calls something once, when the clip has been played through. One that is replaced before has no end.</summary>
    public ClipRun OnEnd(Action action)
    {
        if (HasEnded)
            action();
        else
            onEnd += action;
        return this;
    }

    /// <summary>A flow that ends at the next event of this name; at the clip's end at the latest.</summary>
    public Flow Event(string name)
    {
        if (IsAtRest)
            return Flow.Done;
        var signal = new Signal();
        waiting.Add((name, null, signal));
        return signal;
    }

    /// <summary>A flow that ends when the clip has been played through or replaced.</summary>
    public Flow AsFlow() => HasEnded || isOver ? Flow.Done : end ??= new Signal();

    public FlowAwaiter GetAwaiter() => AsFlow().GetAwaiter();

    /// <summary>Jumps to its end, with all that happens on the way.</summary>
    public void Complete()
    {
        if (!HasEnded)
            Advance(Math.Max(0, Length - RoundTime) + 2 * Rounding);
    }

    internal bool IsDueAfter(ClipRun before) =>
        delay is { } time ? before.elapsed >= time - Rounding : before.IsAtRest || before.round > roundBefore;

    /// <summary>Moves on and tells what happens on the way. Whoever is told may put another clip in its place.</summary>
    internal void Advance(double seconds)
    {
        elapsed += seconds;
        while (!IsAtRest)
        {
            if (nextEvent < Clip.Events.Count && Clip.Events[nextEvent].Time <= RoundTime + Rounding)
            {
                var happening = Clip.Events[nextEvent++];
                if (happening.Bursting is { } part)
                    burst(part, happening.Name);
                else
                    Announce(happening.Name);
                continue;
            }
            if (RoundTime < Length - Rounding)
                return;
            (round, nextEvent) = Loops ? (round + 1, 0) : (round, nextEvent);
            bool isFirst = !HasEnded;
            HasEnded = true;
            Raise(null);
            if (!isFirst)
                continue;
            onEnd?.Invoke();
            end?.Raise();
        }
    }

    /// <summary>Another clip takes its place: what others still wait for comes now.</summary>
    internal void Replace()
    {
        if (isOver)
            return;
        isOver = true;
        Raise(null);
        end?.Raise();
    }

    /// <summary>Nothing more comes of it. Flows that wait go on, nobody else is told.</summary>
    internal void Drop()
    {
        waiting.RemoveAll(wait => wait.Signal is null);
        Replace();
    }

    private void Announce(string name)
    {
        onEvent?.Invoke(name);
        Raise(name);
    }

    /// <summary>Tells those who wait for an event, or all. Whoever begins to wait meanwhile waits for the next one.</summary>
    private void Raise(string? name)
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
