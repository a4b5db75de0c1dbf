namespace Gemvault.Engine;

/// <summary>How letters are painted. Widths are parts of the letters' size.</summary>
public sealed record TextStyle(Color Fill)
{
    /// <summary>A round outline behind the whole word.</summary>
    public Color? Outline { get; init; }
    public float OutlineWidth { get; init; } = 0.105f;

    /// <summary>The outline once more, paler and a little lower.</summary>
    public bool HasShade { get; init; } = true;

    /// <summary>Colour of the letters' feet, when it differs from that of their heads.</summary>
    public Color? Lower { get; init; }
}
