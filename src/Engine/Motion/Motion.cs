using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The ready motions of assets/animations/motions.json: clips for every puppet, tweens for every other node.</summary>
public static class Motion
{
    /// <summary>To be repeated: leans slowly to and fro.</summary>
    public const string Sway = "sway";

    /// <summary>To be repeated: swells and sinks a little.</summary>
    public const string Breathe = "breathe";

    /// <summary>The answer to a tap.</summary>
    public const string Wobble = "wobble";

    /// <summary>The answer to a blow: squashed, with a flash.</summary>
    public const string Hit = "hit";

    /// <summary>Squashed by its own weight as it lands.</summary>
    public const string Land = "land";
    public const string Shine = "shine";

    /// <summary>Comes out of nothing.</summary>
    public const string Grow = "grow";

    /// <summary>Bursts and is gone.</summary>
    public const string Pop = "pop";

    /// <summary>A flash in the shape of what has just broken.</summary>
    public const string Break = "break";

    /// <summary>Moves a node around the way it is now. The next motion, punch or shake brings it back there first.</summary>
    /// <param name="strength">Above 1 for more than usual; it makes no difference to how much of the node is seen.</param>
    public static Tween PlayMotion(this Node node, string motion, float strength = 1)
    {
        var stage = Stage.Current;
        if (!stage.Platform.Assets.Motions.TryGetValue(motion, out var clip))
        {
            stage.Log.WarnOnce($"There is no motion \"{motion}\".");
            clip = Clip.Missing(motion);
        }
        // What comes out of nothing is not seen before its turn.
        bool isComing = clip.Tracks.Any(track => track.Channel == Channel.Alpha && track.At(0).X == 0);
        var (position, turn, scale, alpha) = (Vector2.Zero, 0f, Vector2.One, node.Alpha);
        if (isComing)
            node.Alpha = 0;
        return new Tween(node, clip.Length, Begin, Show)
        {
            Swings = clip.Tracks.Aggregate(Swings.None, (all, track) => all | SwingOf(track.Channel)),
        }.Ease(Ease.Linear);

        void Begin() => (position, turn, scale, alpha) = (node.Position, node.Rotation, node.Scale, isComing ? alpha : node.Alpha);

        void Show(float progress)
        {
            foreach (var track in clip.Tracks)
            {
                var value = track.At(progress * clip.Length);
                var two = new Vector2(value.X, value.Y);
                if (track.Channel == Channel.Move)
                    node.Position = position + strength * two;
                else if (track.Channel == Channel.Turn)
                    node.Rotation = turn + strength * value.X;
                else if (track.Channel == Channel.Scale)
                    node.Scale = scale * Vector2.Max(Vector2.Zero, Vector2.One + strength * (two - Vector2.One));
                else if (track.Channel == Channel.Alpha)
                    node.Alpha = alpha * value.X;
                else if (track.Channel == Channel.Light)
                    Glow.Set(node, value.X);
            }
        }
    }

    private static Swings SwingOf(Channel channel) =>
        channel switch
        {
            Channel.Move => Swings.Position,
            Channel.Turn => Swings.Rotation,
            Channel.Scale => Swings.Scale,
            Channel.Alpha => Swings.Alpha,
            _ => Swings.None,
        };
}
