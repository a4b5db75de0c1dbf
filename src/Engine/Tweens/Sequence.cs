namespace Gemvault.Engine;

/// <summary>A timeline of tweens that plays as one tween.</summary>
public sealed class Sequence : Tween
{
    private readonly List<(float Start, Tween Tween)> parts = [];
    private float lastStart;

    public Sequence(Node? target = null)
        : base(target, 0, Engine.Ease.Linear) { }

    /// <summary>Adds a tween at the end.</summary>
    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// <summary>Adds a tween that starts together with the last one added.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <summary>Adds a tween that starts at this time of the sequence.</summary>
    public Sequence Insert(float at, Tween tween)
    {
        tween.Owner = this;
        int index = parts.Count;
        while (index > 0 && parts[index - 1].Start > at)
            index--;
        parts.Insert(index, (at, tween));
        lastStart = at;
        Seconds = MathF.Max(Seconds, at + tween.Length);
        return this;
    }

    /// <summary>Adds a pause at the end.</summary>
    public Sequence Wait(float seconds)
    {
        Seconds += seconds;
        lastStart = Seconds;
        return this;
    }

    /// <summary>Adds a callback at the end.</summary>
    public Sequence Call(Action action) => Append(new Tween(null, 0, null, _ => { }).OnEnd(action));

    private protected override void Apply(float progress)
    {
        float time = progress * Seconds;
        foreach (var (start, tween) in parts)
        {
            if (tween.IsDone && time >= start + tween.Length)
                continue;
            if (time >= start || tween.HasBegun)
                tween.Seek(time - start + (progress >= 1 ? 1e-3f : 0));
        }
    }

    private protected override void NextLoop()
    {
        foreach (var (_, tween) in parts)
            tween.Rewind();
    }

    internal override void Rewind()
    {
        base.Rewind();
        NextLoop();
    }
}
