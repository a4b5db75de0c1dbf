namespace Gemvault.Desktop.Tests;

/// <summary>A test that draws on the <see cref="StudioThread"/>. It is skipped on macOS.</summary>
public sealed class DrawingFactAttribute : FactAttribute
{
    internal static readonly string? SkipReason = OperatingSystem.IsMacOS() ? "Only the main thread may make windows on macOS." : null;

    public DrawingFactAttribute() => Skip = SkipReason;
}

/// <inheritdoc cref="DrawingFactAttribute"/>
public sealed class DrawingTheoryAttribute : TheoryAttribute
{
    public DrawingTheoryAttribute() => Skip = DrawingFactAttribute.SkipReason;
}
