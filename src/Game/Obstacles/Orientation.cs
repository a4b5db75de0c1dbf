using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Turns pictures that are drawn pointing right, mirroring them where that keeps their light above or on the left.</summary>
internal static class Orientation
{
    public static void Point(Node node, GridPosition direction)
    {
        node.Rotation = Degrees(direction);
        node.Scale = new(1, Mirror(direction));
    }

    /// <summary>Undoes <see cref="Point"/> for a descendant.</summary>
    public static void KeepUpright(Node node, GridPosition direction)
    {
        node.Rotation = -Degrees(direction) * Mirror(direction);
        node.Scale = new(1, Mirror(direction));
    }

    private static float Degrees(GridPosition direction) => direction.X < 0 ? 180 : -90 * direction.Y;

    private static int Mirror(GridPosition direction) => direction.X < 0 || direction.Y > 0 ? -1 : 1;
}
