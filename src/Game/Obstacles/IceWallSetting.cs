namespace Gemvault.Obstacles;

/// <summary>How ice shatters, and how the cracks along its edges are spread. Distances are in world units.</summary>
public sealed class IceWallSetting
{
    /// <summary>Idle ticks between two waves.</summary>
    public int destroySpreadFrame { get; init; } = 3;

    /// <summary>The most cracks on one straight edge.</summary>
    public int maxCrackCnt { get; init; } = 5;

    /// <summary>The margin without cracks at both ends of an edge.</summary>
    public float crackProtectDistance { get; init; } = 0.35f;

    /// <summary>The least and the most distance between two cracks.</summary>
    public float[] crackInterval { get; init; } = [0.7f, 1.6f];
}
