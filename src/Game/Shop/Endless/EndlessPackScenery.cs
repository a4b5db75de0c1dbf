/*
 * Builds the decoration behind and between the boxes of the endless pack's page. The chain number
 * picks the pictures, so each chain needs its own sky and ship back, while the ship's front is
 * shared.
 */
using Gemvault.Interface;

namespace Gemvault.Shop;

/// <summary>The sky of an endless pack's page, with the dog's airship, which rocks.</summary>
public static class EndlessPackScenery
{
    public static Node Sky(int chain) => new Backdrop($"offers/endless_back_{chain}");

    public static Node Ship(int chain)
    {
        var ship = new Node
        {
            Position = FromTopLeft.OfScreen(540, 396),
            UniformScale = 0.9f,
            Rotation = -1.5f,
            Children =
            {
                new Sprite($"offers/ship_back_{chain}"),
                new CheeringDog("pilot") { Y = -206, UniformScale = 1.1f },
                new Sprite("offers/ship_front") { Y = -215 },
            },
        };
        // The two swings last 2.6 and 1.9 seconds, so they drift apart and the motion does not
        // look like one short loop.
        ship.RotateTo(1.5f, 2.6f).Oscillate();
        ship.MoveYTo(ship.Y - 12, 1.9f).Oscillate();
        return ship;
    }

    /// <summary>The arrows that lead from each box to the next.</summary>
    public static IEnumerable<Node> Arrows(Vector2[] places) =>
        from pair in places.Zip(places.Skip(1))
        let way = pair.Second - pair.First
        let besideBow = way.X == 0 ? MathF.CopySign(140, pair.First.X) : 0
        select new Sprite("offers/gift_arrow")
        {
            // Sits halfway between two boxes. On a vertical step it moves 140 outwards, to the
            // side of the screen's centre on which the boxes stand: at 784 of 1080 that is to the
            // right.
            Position = pair.First + way / 2 + new Vector2(besideBow, way.X == 0 ? -16 : 0),
            Rotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)),
            UniformScale = 0.85f,
        };
}
