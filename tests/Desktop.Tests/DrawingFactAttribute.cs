using System.Runtime.CompilerServices;

namespace Gemvault.Desktop.Tests;

/// <summary>A test that draws on the <see cref="StudioThread"/>. It is skipped on macOS, and where OpenGL is not installed.</summary>
public sealed class DrawingFactAttribute : FactAttribute
{
    public DrawingFactAttribute([CallerMemberName] string test = "") => Installation.Skip(this, test, Installation.WhatDrawingLacks);
}

/// <inheritdoc cref="DrawingFactAttribute"/>
public sealed class DrawingTheoryAttribute : TheoryAttribute
{
    public DrawingTheoryAttribute([CallerMemberName] string test = "") => Installation.Skip(this, test, Installation.WhatDrawingLacks);
}
