using System.Numerics;

namespace Gemvault.Desktop;

/// <summary>A transformed rectangle in window pixels: its top left corner and the vectors of its top and left edges.</summary>
public readonly record struct ScreenRect(Vector2 Origin, Vector2 Right, Vector2 Down)
{
    public float Width => Right.Length();
    public float Height => Down.Length();

    public bool IsAxisAligned => MathF.Abs(Right.Y) + MathF.Abs(Down.X) < 0.01f;

    /// <summary>The point at relative coordinates: 0,0 is the top left corner, 1,1 the bottom right.</summary>
    public Vector2 At(float x, float y) => Origin + x * Right + y * Down;

    /// <summary>Whether its bounding box comes within <paramref name="margin"/> of another.</summary>
    public bool Touches(Engine.Box box, float margin = 0)
    {
        var reach = (Vector2.Abs(Right) + Vector2.Abs(Down) + box.Size) / 2 + new Vector2(margin);
        return Vector2.LessThanOrEqualAll(Vector2.Abs(At(0.5f, 0.5f) - box.Center), reach);
    }

    public static ScreenRect Of(Engine.Box box, in Matrix3x2 toPixels)
    {
        var corner = Vector2.Transform(box.Min with { Y = box.Max.Y }, toPixels);
        return new ScreenRect(corner, Vector2.Transform(box.Max, toPixels) - corner, Vector2.Transform(box.Min, toPixels) - corner);
    }

    /// <summary>Rounds the edges to whole pixels, for a sharp image.</summary>
    public ScreenRect SnapToPixels()
    {
        var start = Round(Origin);
        var end = Round(Origin + Right + Down);
        return new ScreenRect(start, new Vector2(end.X - start.X, 0), new Vector2(0, end.Y - start.Y));
    }

    public static Vector2 Round(Vector2 point) => new(MathF.Floor(point.X + 0.5f), MathF.Floor(point.Y + 0.5f));
}
