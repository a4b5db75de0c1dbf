namespace Gemvault.Interface;

/// <summary>Converts design coordinates (origin top left, y down) to node coordinates (origin in the centre, y up).</summary>
public static class Place
{
    /// <summary>A position on the 1080 x 1920 screen.</summary>
    public static Vector2 At(float x, float y) => On(new(Screen.Width, Screen.UsualHeight), x, y);

    /// <summary>A position within a rectangle of the given size.</summary>
    public static Vector2 On(Vector2 size, float x, float y) => new(x - size.X / 2, size.Y / 2 - y);
}
