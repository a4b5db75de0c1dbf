using System.Numerics;

namespace Gemvault.Engine;

/// <summary>One movement of a puppet, given by keys over time, with named events on the way.</summary>
public sealed class Clip
{
    internal Clip(string name, float length, IEnumerable<ClipTrack> tracks, IEnumerable<ClipEvent> events)
    {
        (Name, Length, Tracks) = (name, length, [.. tracks]);
        Events = [.. events.OrderBy(happening => happening.Time)];
    }

    public string Name { get; }

    /// <summary>Seconds from its first key to its last.</summary>
    public float Length { get; }

    /// <summary>What happens on the way, in order.</summary>
    public IReadOnlyList<ClipEvent> Events { get; }
    internal ClipTrack[] Tracks { get; }

    /// <summary>What is played in place of a clip that does not exist.</summary>
    internal static Clip Missing(string name) => new(name, 0, [], []);
}

/// <summary>A moment of a clip that others wait for.</summary>
public readonly record struct ClipEvent(string Name, float Time)
{
    /// <summary>The part that bursts into the particles of this name; null for an event that others hear of.</summary>
    internal int? Bursting { get; init; }
}

/// <summary>What a clip can change in a part of a puppet.</summary>
internal enum Channel
{
    Move,
    Turn,
    Scale,
    Alpha,
    Tint,
    Light,
    Picture,
}

/// <summary>A value at a time, and how it is reached from the key before.</summary>
internal readonly record struct ClipKey(float Time, Vector4 Value, Ease Ease, string? Picture);

/// <summary>All keys of one channel of one part. Part 0 is the whole puppet.</summary>
internal sealed record ClipTrack(int Part, Channel Channel, ClipKey[] Keys)
{
    public Vector4 At(float time)
    {
        int next = KeyAfter(time);
        if (next == 0)
            return Keys[0].Value;
        ref readonly var from = ref Keys[next - 1];
        if (next == Keys.Length)
            return from.Value;
        ref readonly var to = ref Keys[next];
        return Vector4.Lerp(from.Value, to.Value, to.Ease.At((time - from.Time) / (to.Time - from.Time)));
    }

    /// <summary>The picture of the last key; null before the first.</summary>
    public string? PictureAt(float time) => KeyAfter(time) is > 0 and var next ? Keys[next - 1].Picture : null;

    private int KeyAfter(float time)
    {
        int next = 0;
        while (next < Keys.Length && Keys[next].Time <= time)
            next++;
        return next;
    }
}
