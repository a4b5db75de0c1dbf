using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A rectangle between its lower left and its upper right corner.</summary>
public readonly record struct Box(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) / 2;

    public bool Contains(Vector2 point) => point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;

    public Box Intersect(Box other) =>
        new(Vector2.Max(Min, other.Min), Vector2.Max(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max)));

    /// <summary>The axis-aligned bounding box of this one after a transformation.</summary>
    public Box Transform(in Matrix3x2 by)
    {
        var a = Vector2.Transform(Min, by);
        var b = Vector2.Transform(Max, by);
        var c = Vector2.Transform(Min with { X = Max.X }, by);
        var d = Vector2.Transform(Max with { X = Min.X }, by);
        return new Box(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}

/// <summary>Small helpers for 2D transforms and interpolation.</summary>
public static class Math2D
{
    public static Vector2 ScaleOf(in Matrix3x2 matrix) =>
        new(MathF.Sqrt(matrix.M11 * matrix.M11 + matrix.M12 * matrix.M12), MathF.Sqrt(matrix.M21 * matrix.M21 + matrix.M22 * matrix.M22));

    /// <summary>The rotation of a matrix in degrees.</summary>
    public static float RotationOf(in Matrix3x2 matrix) => MathF.Atan2(matrix.M12, matrix.M11) * 180 / MathF.PI;

    public static float Lerp(float from, float to, float t) => from + (to - from) * t;
}
