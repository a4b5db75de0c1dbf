namespace Gemvault.Interface;

/// <summary>Converts design coordinates (origin top left, y down) to node coordinates (origin in the centre, y up).</summary>
public static class FromTopLeft
{
    /// <summary>A position on the 1080 x 1920 screen.</summary>
    public static Vector2 OfScreen(float x, float y) => Of(new(Screen.Width, Screen.ReferenceHeight), x, y);

    /// <summary>A position within a rectangle of the given size.</summary>
    public static Vector2 Of(Vector2 size, float x, float y) => new(x - size.X / 2, size.Y / 2 - y);
}
