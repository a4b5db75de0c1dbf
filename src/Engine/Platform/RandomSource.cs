using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A seeded random number generator: the same seed gives the same numbers on every machine.</summary>
public sealed class RandomSource(ulong seed)
{
    private ulong state = seed;

    private ulong Next()
    {
        // SplitMix64: small, fast, and good enough for a game.
        state += 0x9E3779B97F4A7C15;
        ulong z = state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }

    /// <summary>A whole number from 0 up to, not including, <paramref name="below"/>; 0 when there is none.</summary>
    public int Int(int below) => below <= 1 ? 0 : (int)((UInt128)Next() * (ulong)below >> 64);

    /// <summary>A whole number in [from, below).</summary>
    public int Int(int from, int below) => from + Int(below - from);

    /// <summary>A whole number in [from, to], both ends included.</summary>
    public int IntInclusive(int from, int to) => from + Int(to - from + 1);

    /// <summary>A number in [0, 1).</summary>
    public float Float() => (Next() >> 40) * (1f / (1 << 24));

    /// <summary>A number in [from, to).</summary>
    public float Float(float from, float to) => from + (to - from) * Float();

    public bool Chance(float probability) => Float() < probability;

    /// <summary>A uniformly distributed point in the unit circle.</summary>
    public Vector2 InCircle()
    {
        float angle = Float(0, MathF.Tau);
        float radius = MathF.Sqrt(Float());
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius;
    }

    public T Pick<T>(IReadOnlyList<T> items) => items[Int(items.Count)];

    public void Shuffle<T>(IList<T> items)
    {
        for (int i = items.Count - 1; i > 0; i--)
        {
            int j = Int(i + 1);
            (items[i], items[j]) = (items[j], items[i]);
        }
    }

    /// <summary>Creates an independent generator, seeded from this one.</summary>
    public RandomSource Fork() => new(Next());
}
