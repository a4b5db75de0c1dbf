using System.Numerics;

namespace Gemvault.Desktop;

/// <summary>Where a rectangle lies in the window: its upper left corner, and its upper and left edges, in pixels.</summary>
public readonly record struct Place(Vector2 Origin, Vector2 Right, Vector2 Down)
{
    public float Width => Right.Length();
    public float Height => Down.Length();

    /// <summary>True when its edges run along the pixels.</summary>
    public bool IsUpright => MathF.Abs(Right.Y) + MathF.Abs(Down.X) < 0.01f;

    /// <summary>A point of it: 0,0 is the upper left corner, 1,1 the lower right one.</summary>
    public Vector2 At(float x, float y) => Origin + x * Right + y * Down;

    public static Place Of(Engine.Box box, in Matrix3x2 toPixels)
    {
        var corner = Vector2.Transform(box.Min with { Y = box.Max.Y }, toPixels);
        return new Place(corner, Vector2.Transform(box.Max, toPixels) - corner, Vector2.Transform(box.Min, toPixels) - corner);
    }

    /// <summary>The same with all edges on whole pixels, so that it is sharp.</summary>
    public Place Sharp()
    {
        var start = Round(Origin);
        var end = Round(Origin + Right + Down);
        return new Place(start, new Vector2(end.X - start.X, 0), new Vector2(0, end.Y - start.Y));
    }

    public static Vector2 Round(Vector2 point) => new(MathF.Floor(point.X + 0.5f), MathF.Floor(point.Y + 0.5f));
}
