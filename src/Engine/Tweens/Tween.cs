namespace Gemvault.Engine;

/// <summary>
/// Animates a value over time. It starts automatically in the next step and reads its start values after its delay. Awaiting it
/// continues when it ends or is killed.
/// </summary>
public class Tween
{
    private readonly Stage stage = Stage.Current;
    private readonly Action? begin;
    private readonly Action<float>? apply;
    private readonly FlowScope scope;
    private float delay;

    // A float would lose whole steps after a few days of an endless tween.
    private double time;
    private float overshoot = Easing.DefaultOvershoot;
    private int loops = 1;
    private int loop;
    private bool backAndForth;
    private bool hasBegun;
    private Ease ease;
    private Curve? curve;
    private Action? onStart;
    private Action? onEnd;
    private Signal? end;

    /// <param name="target">The node whose destruction kills the tween.</param>
    /// <param name="seconds">The duration, without delay and repetitions.</param>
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

    /// <summary>True once it has ended or been killed.</summary>
    public bool IsDone { get; private set; }
    public bool IsPaused { get; private set; }
    public bool IsPlaying => !IsDone && !IsPaused;
    internal Sequence? Owner { get; set; }

    /// <summary>The properties that it changes temporarily and restores at its end.</summary>
    internal RestoredProperties Restores { get; init; }
    internal bool IsScheduled { get; set; }
    internal bool HasBegun => hasBegun;

    /// <summary>Delay and all repetitions together.</summary>
    internal float Length => delay + Seconds * Math.Max(1, loops);

    /// <summary>The flow scope in which its callbacks run.</summary>
    internal FlowScope Scope => scope;

    /// <summary>True once its target is destroyed or, without a target on the stage, once its scope has ended.</summary>
    internal bool IsOrphaned => Target is { Stage: not null } ? Target.IsDestroyed : scope.HasEnded;

    public Tween Ease(Ease kind, float overshoot = Easing.DefaultOvershoot)
    {
        ease = kind;
        this.overshoot = overshoot;
        curve = null;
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

    /// <summary>Plays it a number of times, or forever with -1, optionally reversing every second time.</summary>
    public Tween Loop(int times = -1, bool backAndForth = false)
    {
        loops = times;
        this.backAndForth = backAndForth;
        return this;
    }

    /// <summary>Goes smoothly back and forth, forever.</summary>
    public Tween Oscillate() => Ease(Engine.Ease.InOutSine).Loop(-1, backAndForth: true);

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

    /// <summary>
    /// Takes the first step now instead of in the next step, so that input gets an immediate response. Call it last in a chain.
    /// </summary>
    public Tween StartNow()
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

    /// <summary>Starts again from the beginning, delay included. A punch or shake that has ended reads its rest value anew.</summary>
    public Tween Restart()
    {
        bool wasDone = IsDone;
        if (wasDone && Restores != RestoredProperties.None)
            hasBegun = false;
        Rewind();
        IsPaused = false;
        if (wasDone && Owner is null)
            stage.Tweens.Add(this);
        return this;
    }

    /// <summary>Jumps to the end and calls the callbacks. An endless tween is killed instead.</summary>
    public void Complete()
    {
        if (IsDone)
            return;
        if (loops < 0)
            Kill();
        else
            Seek(delay + Seconds * loops + 1e-3f);
    }

    /// <summary>Ends it and restores its <see cref="Restores"/>, even if it loops forever.</summary>
    internal void Restore()
    {
        if (loops < 0)
            Apply(1);
        Complete();
    }

    /// <summary>Stops it at its current value, without calling the <see cref="OnEnd"/> callbacks.</summary>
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
            Seek(time + clock.Delta);
    }

    /// <summary>Applies the state at a time since the start, and finishes if that is past the end.</summary>
    internal void Seek(double to)
    {
        time = to;
        double passed = to - delay;
        if (passed < 0)
        {
            if (hasBegun)
                Apply(0);
            return;
        }
        if (!hasBegun)
        {
            hasBegun = true;
            if (Restores != RestoredProperties.None)
                stage.Tweens.RestoreConflicting(this);
            begin?.Invoke();
            onStart?.Invoke();
        }
        // Tolerance, so that a rounding error does not keep it alive for another step.
        const float tolerance = 1e-4f;
        if (loops >= 0 && passed >= Seconds * loops - tolerance)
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
        float progress = Seconds > 0 ? (float)(passed / Seconds - now) : 1;
        Apply(backAndForth && now % 2 == 1 ? 1 - progress : progress);
    }

    private protected virtual void Apply(float progress) =>
        apply?.Invoke(curve is not null ? curve.At(progress) : ease.At(progress, overshoot));

    private protected virtual void NextLoop() { }

    internal virtual void Rewind()
    {
        time = 0;
        loop = 0;
        IsDone = false;
    }

    private void Finish()
    {
        // A setter that it called may have killed it.
        if (IsDone)
            return;
        IsDone = true;
        var ended = end;
        onEnd?.Invoke();
        ended?.Raise();
    }
}

/// <summary>
/// Node properties that a punch, shake or motion changes temporarily. A second such tween must restore them first, or it would take a
/// displaced value as its rest value.
/// </summary>
[Flags]
internal enum RestoredProperties
{
    None = 0,
    Position = 1,
    Rotation = 2,
    Scale = 4,
    Alpha = 8,
}
