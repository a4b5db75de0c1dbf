namespace Gemvault.Engine;

/// <summary>How text is painted. Widths are fractions of the font size.</summary>
public sealed record TextStyle(Color Fill)
{
    /// <summary>The colour of a rounded outline behind the text; null for none.</summary>
    public Color? Outline { get; init; }
    public float OutlineWidth { get; init; } = 0.105f;

    /// <summary>Draws the outline a second time as a drop shadow, fainter and a little lower.</summary>
    public bool HasShadow { get; init; } = true;

    /// <summary>The bottom colour of a vertical gradient that starts with <see cref="Fill"/>; null for a flat colour.</summary>
    public Color? GradientBottom { get; init; }
}
