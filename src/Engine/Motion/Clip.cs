using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A keyframe animation of a <see cref="Puppet"/>, with named events.</summary>
public sealed class Clip
{
    internal Clip(string name, float length, IEnumerable<ClipTrack> tracks, IEnumerable<ClipEvent> events)
    {
        Name = name;
        Length = length;
        Tracks = [.. tracks];
        Events = [.. events.OrderBy(clipEvent => clipEvent.Time)];
    }

    public string Name { get; }

    /// <summary>The duration in seconds.</summary>
    public float Length { get; }

    /// <summary>The events in time order.</summary>
    public IReadOnlyList<ClipEvent> Events { get; }
    internal ClipTrack[] Tracks { get; }

    /// <summary>An empty clip, played in place of one that does not exist.</summary>
    internal static Clip Missing(string name) => new(name, 0, [], []);
}

/// <summary>A named point in time of a clip.</summary>
public readonly record struct ClipEvent(string Name, float Time)
{
    /// <summary>If set, the event is not raised: it plays the particle style <see cref="Name"/> at the part with this index.</summary>
    internal int? BurstPart { get; init; }
}

/// <summary>A property of a puppet part that a clip can animate.</summary>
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

/// <summary>A keyframe. Its easing applies to the segment that leads up to it.</summary>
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

    /// <summary>The picture of the latest key at this time; null before the first key.</summary>
    public string? PictureAt(float time) => KeyAfter(time) is > 0 and var next ? Keys[next - 1].Picture : null;

    private int KeyAfter(float time)
    {
        int next = 0;
        while (next < Keys.Length && Keys[next].Time <= time)
            next++;
        return next;
    }
}
