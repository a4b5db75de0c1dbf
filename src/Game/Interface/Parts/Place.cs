namespace Gemvault.Interface;

/// <summary>Turns places that are counted from the top left, y down, as drawings count them, into ours.</summary>
public static class Place
{
    /// <summary>A place on the screen of 1080 x 1920.</summary>
    public static Vector2 At(float x, float y) => On(new(Screen.Width, Screen.UsualHeight), x, y);

    /// <summary>A place on a picture, seen from its middle.</summary>
    public static Vector2 On(Vector2 size, float x, float y) => new(x - size.X / 2, size.Y / 2 - y);
}
