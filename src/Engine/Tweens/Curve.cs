namespace Gemvault.Engine;

/// <summary>One point of a curve.</summary>
public readonly record struct CurveKey(float Time, float Value);

/// <summary>A piecewise linear function through its keys, constant before the first and after the last.</summary>
public sealed class Curve
{
    private readonly CurveKey[] keys;

    public Curve(params IEnumerable<CurveKey> keys) => this.keys = [.. keys.OrderBy(key => key.Time)];

    public IReadOnlyList<CurveKey> Keys => keys;
    public float Start => keys.Length > 0 ? keys[0].Time : 0;
    public float End => keys.Length > 0 ? keys[^1].Time : 0;

    public float At(float time)
    {
        if (keys.Length == 0)
            return 0;
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            var before = keys[i - 1];
            var after = keys[i];
            if (time < after.Time)
                return before.Value + (after.Value - before.Value) * (time - before.Time) / (after.Time - before.Time);
        }
        return keys[^1].Value;
    }
}
