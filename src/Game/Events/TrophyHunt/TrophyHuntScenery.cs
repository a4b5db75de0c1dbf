/*
 * Builds the figures as ready nodes whose motion has already been started, so a page just adds
 * them where it wants them. The trophy does not move but twinkles. A flying cup is made of two
 * mirrored wings and a cup, and its scale sets the tempo as well as the size.
 */
namespace Gemvault.Events;

/// <summary>The animated figures that the cup event's pages share.</summary>
internal static class TrophyHuntScenery
{
    /// <summary>The dog in its balloon, swinging about the balloon's middle.</summary>
    public static Node Balloon(Vector2 position, float scale)
    {
        var balloon = new Node
        {
            Position = position,
            UniformScale = scale,
            Rotation = -2,
            Children =
            {
                new Sprite("cup/dog_basket") { Position = new(49, -360) },
                new Sprite("cup/balloon"),
            },
        };
        // Swings between -2 and 2 degrees. The basket hangs 360 below the node's origin, so it
        // sweeps much further than the balloon.
        balloon.RotateTo(2, 2.2f).Oscillate();
        return balloon;
    }

    public static Node Trophy(Vector2 position, float width)
    {
        var trophy = new Sprite("cup/trophy") { Position = position }.FitInto(width, width * 1.1f);
        trophy.Children.Add(new Particles("twinkle") { Y = 60, UniformScale = 2 });
        return trophy;
    }

    /// <summary>A small cup that bobs on beating wings.</summary>
    public static Node FlyingCup(Vector2 position, float scale, float tilt)
    {
        // The wings come before the cup, so that it covers their roots.
        var cup = new Node
        {
            Position = position,
            UniformScale = scale,
            Rotation = tilt,
            Children = { Wing(1, scale), Wing(-1, scale), new Sprite("events/token_cup").FitInto(120) },
        };
        // Larger cups bob further and more slowly: 0.5 gives 11 units in 1.2 seconds, 0.9 gives
        // 19.8 in 1.6.
        cup.MoveBy(new(0, 22 * scale), 0.7f + scale).Oscillate();
        return cup;
    }

    private static Node Wing(float side, float cupScale)
    {
        var wing = new Sprite("cup/wing")
        {
            Pivot = new(0.06f, 0.24f),
            UniformScale = 0.85f,
            Rotation = -14,
        };
        wing.RotateTo(14, 0.14f + 0.16f * cupScale).Oscillate();
        // The outer node mirrors and the inner one beats, so both wings share one rotation and
        // still move symmetrically.
        return new Node
        {
            Position = new(42 * side, 12),
            Scale = new(side, 1),
            Children = { wing },
        };
    }
}
