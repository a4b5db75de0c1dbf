namespace Gemvault.Engine;

/// <summary>
/// Something that changes over time. It starts by itself in the next step, takes its start values when its delay is over,
/// and can be awaited. Whoever waits goes on when it ends or is killed.
/// </summary>
public class Tween
{
    private readonly Stage stage = Stage.Current;
    private readonly Action? begin;
    private readonly Action<float>? apply;
    private readonly FlowScope scope;
    private float delay,
        time,
        overshoot = Easing.UsualOvershoot;
    private int loops = 1,
        loop;
    private bool backAndForth,
        hasBegun;
    private Ease ease;
    private Curve? curve;
    private Action? onStart,
        onEnd;
    private Signal? end;

    /// <param name="target">The node whose end is also the tween's end.</param>
    /// <param name="seconds">How long it takes, without delay and repetitions.</param>
    /// <param name="begin">Called once, before the first change.</param>
    /// <param name="apply">Called with the eased progress, from 0 to 1.</param>
    public Tween(Node? target, float seconds, Action? begin, Action<float> apply)
        : this(target, seconds, Engine.Ease.OutQuad)
    {
        this.begin = begin;
        this.apply = apply;
    }

    private protected Tween(Node? target, float seconds, Ease ease)
    {
        Target = target;
        Seconds = seconds;
        this.ease = ease;
        scope = target?.Scene?.Scope ?? stage.Flows.Scope;
        stage.Tweens.Add(this);
    }

    public Node? Target { get; }

    /// <summary>How long one repetition takes.</summary>
    public float Seconds { get; private protected set; }

    /// <summary>True when it came to its end or was killed.</summary>
    public bool IsDone { get; private set; }
    public bool IsPaused { get; private set; }
    public bool IsPlaying => !IsDone && !IsPaused;
    internal Sequence? Owner { get; set; }

    /// <summary>What it swings around and comes back to.</summary>
    internal Swings Swings { get; init; }
    internal bool IsListed { get; set; }
    internal bool HasBegun => hasBegun;

    /// <summary>Delay and all repetitions together.</summary>
    internal float Length => delay + Seconds * Math.Max(1, loops);

    /// <summary>The scene of whoever started it: what it calls belongs there.</summary>
    internal FlowScope Scope => scope;

    /// <summary>True when there is nothing left to move. What stands on the stage outside all scenes outlives the scene that moves it.</summary>
    internal bool IsOrphaned => Target is { Stage: not null } ? Target.IsDestroyed : scope.HasEnded;

    public Tween Ease(Ease kind, float overshoot = Easing.UsualOvershoot)
    {
        (ease, this.overshoot, curve) = (kind, overshoot, null);
        return this;
    }

    public Tween Ease(Curve along)
    {
        curve = along;
        return this;
    }

    public Tween Delay(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Repeats so many times, or for ever with -1; each second time backwards if told so.</summary>
    public Tween Loop(int times = -1, bool backAndForth = false)
    {
        (loops, this.backAndForth) = (times, backAndForth);
        return this;
    }

    public Tween OnStart(Action action)
    {
        onStart += action;
        return this;
    }

    public Tween OnEnd(Action action)
    {
        onEnd += action;
        return this;
    }

    /// <summary>Takes its first step now and not in the next one, as the last of its settings: what the player's hand does is seen at once.</summary>
    public Tween AtOnce()
    {
        Step(stage.Clock);
        return this;
    }

    public Tween Pause()
    {
        IsPaused = true;
        return this;
    }

    public Tween Resume()
    {
        IsPaused = false;
        return this;
    }

    /// <summary>Starts again from the beginning, delay included.</summary>
    public Tween Restart()
    {
        bool wasDone = IsDone;
        Rewind();
        IsPaused = false;
        if (wasDone && Owner is null)
            stage.Tweens.Add(this);
        return this;
    }

    /// <summary>Jumps to its end, with all that happens there. One that never ends is killed where it stands.</summary>
    public void Complete()
    {
        if (IsDone)
            return;
        if (loops < 0)
            Kill();
        else
            GoTo(delay + Seconds * loops + 1e-3f);
    }

    /// <summary>Ends it at the place that it swings around.</summary>
    internal void GoHome()
    {
        if (loops < 0)
            Apply(1);
        Complete();
    }

    /// <summary>Stops it where it stands.</summary>
    public void Kill()
    {
        if (IsDone)
            return;
        IsDone = true;
        end?.Raise();
    }

    public FlowAwaiter GetAwaiter() => AsFlow().GetAwaiter();

    /// <summary>A flow that ends with the tween.</summary>
    public Flow AsFlow()
    {
        if (IsDone)
            return Flow.Done;
        if (end is null or { IsDone: true })
            end = new Signal();
        return end;
    }

    public static implicit operator Flow(Tween tween) => tween.AsFlow();

    internal void Step(Clock clock)
    {
        if (IsOrphaned)
        {
            Kill();
            return;
        }
        if (!IsPaused)
            GoTo(time + clock.Delta);
    }

    /// <summary>Shows the state at a time since its start, and ends when that is over.</summary>
    internal void GoTo(float to)
    {
        time = to;
        float passed = to - delay;
        if (passed < 0)
        {
            if (hasBegun)
                Apply(0);
            return;
        }
        if (!hasBegun)
        {
            hasBegun = true;
            if (Swings != Swings.None)
                stage.Tweens.BringHome(this);
            begin?.Invoke();
            onStart?.Invoke();
        }
        // A frame's rounding may not keep it alive for one step more.
        const float rounding = 1e-4f;
        if (loops >= 0 && passed >= Seconds * loops - rounding)
        {
            Apply(backAndForth && loops % 2 == 0 ? 0 : 1);
            Finish();
            return;
        }
        int now = Seconds > 0 ? (int)(passed / Seconds) : 0;
        while (loop < now)
        {
            Apply(backAndForth && loop % 2 == 1 ? 0 : 1);
            loop++;
            NextLoop();
        }
        float progress = Seconds > 0 ? passed / Seconds - now : 1;
        Apply(backAndForth && now % 2 == 1 ? 1 - progress : progress);
    }

    private protected virtual void Apply(float progress) =>
        apply?.Invoke(curve is not null ? curve.At(progress) : ease.At(progress, overshoot));

    private protected virtual void NextLoop() { }

    internal virtual void Rewind()
    {
        (time, loop, IsDone) = (0, 0, false);
    }

    private void Finish()
    {
        // Something that it changed may have killed it on the way.
        if (IsDone)
            return;
        IsDone = true;
        var ended = end;
        onEnd?.Invoke();
        ended?.Raise();
    }
}

/// <summary>What a node leaves for a while and comes back to. Two swings of one kind would take each other's middle for home.</summary>
[Flags]
internal enum Swings
{
    None = 0,
    Position = 1,
    Rotation = 2,
    Scale = 4,
    Alpha = 8,
}
