using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// The preset animations of assets/animations/motions.json. Any <see cref="Puppet"/> plays them as clips, and any other node with
/// <see cref="PlayMotion"/>.
/// </summary>
public static class Motion
{
    /// <summary>Loop: leans slowly from side to side.</summary>
    public const string Sway = "sway";

    /// <summary>Loop: grows and shrinks slightly.</summary>
    public const string Breathe = "breathe";

    /// <summary>The reaction to a tap.</summary>
    public const string Wobble = "wobble";

    /// <summary>The reaction to damage: a squash with a flash.</summary>
    public const string Hit = "hit";

    /// <summary>A squash on landing.</summary>
    public const string Land = "land";
    public const string Shine = "shine";

    /// <summary>Appears by scaling up.</summary>
    public const string Grow = "grow";

    /// <summary>Disappears with a burst.</summary>
    public const string Pop = "pop";

    /// <summary>A flash in the shape of what has just broken.</summary>
    public const string Break = "break";

    /// <summary>Plays a preset relative to the node's current pose. A later motion, punch or shake restores that pose first.</summary>
    /// <param name="strength">Multiplies the movement, rotation and scaling, but not the opacity.</param>
    public static Tween PlayMotion(this Node node, string motion, float strength = 1)
    {
        var stage = Stage.Current;
        if (!stage.Platform.Assets.Motions.TryGetValue(motion, out var clip))
        {
            stage.Log.WarnOnce($"There is no motion \"{motion}\".");
            clip = Clip.Missing(motion);
        }
        // A motion that fades in must hide the node until the tween starts.
        bool fadesIn = clip.Tracks.Any(track => track.Channel == Channel.Alpha && track.At(0).X == 0);
        var position = Vector2.Zero;
        float rotation = 0;
        var scale = Vector2.One;
        float alpha = node.Alpha;
        if (fadesIn)
            node.Alpha = 0;
        var restored = clip.Tracks.Aggregate(RestoredProperties.None, (all, track) => all | PropertyOf(track.Channel));
        return new Tween(node, clip.Length, Begin, Apply) { Restores = restored }.Ease(Ease.Linear);

        void Begin()
        {
            position = node.Position;
            rotation = node.Rotation;
            scale = node.Scale;
            if (!fadesIn)
                alpha = node.Alpha;
        }

        void Apply(float progress)
        {
            foreach (var track in clip.Tracks)
            {
                var value = track.At(progress * clip.Length);
                var vector = new Vector2(value.X, value.Y);
                if (track.Channel == Channel.Move)
                    node.Position = position + strength * vector;
                else if (track.Channel == Channel.Turn)
                    node.Rotation = rotation + strength * value.X;
                else if (track.Channel == Channel.Scale)
                    node.Scale = scale * Vector2.Max(Vector2.Zero, Vector2.One + strength * (vector - Vector2.One));
                else if (track.Channel == Channel.Alpha)
                    node.Alpha = alpha * value.X;
                else if (track.Channel == Channel.Light)
                    Glow.Set(node, value.X);
            }
        }
    }

    private static RestoredProperties PropertyOf(Channel channel) =>
        channel switch
        {
            Channel.Move => RestoredProperties.Position,
            Channel.Turn => RestoredProperties.Rotation,
            Channel.Scale => RestoredProperties.Scale,
            Channel.Alpha => RestoredProperties.Alpha,
            _ => RestoredProperties.None,
        };
}
