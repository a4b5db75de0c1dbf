namespace Gemvault.LevelDrawing;

/// <summary>A mistake in the drawing of a level.</summary>
/// <param name="line">The line of the mistake, from 1; 0 when it concerns the whole level.</param>
public sealed class DrawingException(int line, string message) : Exception(message)
{
    public int Line => line;
}
