/*
 * Builds tweens from closures that read and write one node property. Constructing a Tween already
 * registers it with the current stage, so the result needs no further call to run. Start values
 * are read in the begin callback, after any delay, so chained or sequenced tweens continue from
 * where the node is by then. Each change is computed from that start value, not added to the
 * current one, so of two tweens on the same property the one stepped later wins. Punches and
 * shakes also set Restores, which ends a conflicting one at its rest value before the new one
 * reads its own.
 */
using System.Numerics;

namespace Gemvault.Engine;

/// <summary>Tweens that move, scale, rotate and fade nodes. Each starts automatically and can be awaited.</summary>
public static class NodeTweens
{
    public static Tween MoveTo(this Node node, Vector2 to, float seconds) =>
        To(node, () => node.Position, to, seconds, value => node.Position = value);

    /// <summary>
    /// The start is not read again on a loop, so a looping MoveBy repeats the same stretch instead
    /// of moving on.
    /// </summary>
    public static Tween MoveBy(this Node node, Vector2 by, float seconds)
    {
        Vector2 from = default;
        return new Tween(node, seconds, () => from = node.Position, t => node.Position = from + by * t);
    }

    public static Tween MoveXTo(this Node node, float to, float seconds) => To(node, () => node.X, to, seconds, value => node.X = value);

    public static Tween MoveYTo(this Node node, float to, float seconds) => To(node, () => node.Y, to, seconds, value => node.Y = value);

    public static Tween MoveWorldTo(this Node node, Vector2 to, float seconds) =>
        To(node, () => node.WorldPosition, to, seconds, value => node.WorldPosition = value);

    public static Tween ScaleTo(this Node node, float to, float seconds) => node.ScaleTo(new Vector2(to), seconds);

    public static Tween ScaleTo(this Node node, Vector2 to, float seconds) =>
        To(node, () => node.Scale, to, seconds, value => node.Scale = value);

    public static Tween ResizeTo(this Node node, Vector2 to, float seconds) =>
        To(node, () => node.Size, to, seconds, value => node.Size = value);

    public static Tween RotateTo(this Node node, float to, float seconds) =>
        To(node, () => node.Rotation, to, seconds, value => node.Rotation = value);

    public static Tween FadeTo(this Node node, float to, float seconds) =>
        To(node, () => node.Alpha, to, seconds, value => node.Alpha = value);

    /// <summary>Tweens any value through a setter. The tween is killed when the node is destroyed.</summary>
    public static Tween TweenValue(this Node node, float from, float to, float seconds, Action<float> set) =>
        new(node, seconds, null, t => set(Math2D.Lerp(from, to, t)));

    /// <summary>Counts a label up or down to a number.</summary>
    public static Tween CountTo(this Label label, int from, int to, float seconds, Func<int, string> format) =>
        new(label, seconds, null, t => label.Text = format(from + (int)MathF.Round((to - from) * t)));

    /// <summary>Oscillates around the current scale. With elasticity 0 it never overshoots to the opposite side.</summary>
    public static Tween PunchScale(this Node node, float strength, float seconds, int vibrations = 10, float elasticity = 1)
    {
        Vector2 from = default;
        return Punch(node, RestoredProperties.Scale, seconds, vibrations, elasticity, () => from = node.Scale, Apply);

        // The swing is a factor, so a strength of 0.2 peaks below 1.2 times the rest scale, and an
        // axis at zero stays zero.
        void Apply(float swing) => node.Scale = from * (1 + strength * swing);
    }

    public static Tween PunchRotation(this Node node, float degrees, float seconds, int vibrations = 10, float elasticity = 1)
    {
        float from = 0;
        return Punch(node, RestoredProperties.Rotation, seconds, vibrations, elasticity, () => from = node.Rotation, Apply);

        // The swing is added here, so its size does not depend on the starting rotation.
        void Apply(float swing) => node.Rotation = from + degrees * swing;
    }

    public static Tween PunchPosition(this Node node, Vector2 strength, float seconds, int vibrations = 10, float elasticity = 1)
    {
        Vector2 from = default;
        return Punch(node, RestoredProperties.Position, seconds, vibrations, elasticity, () => from = node.Position, Apply);

        void Apply(float swing) => node.Position = from + strength * swing;
    }

    /// <summary>Shakes randomly around the current position and returns to it.</summary>
    public static Tween Shake(this Node node, float seconds, float strength, int vibrations = 10, bool fades = true)
    {
        var random = Stage.Current.VisualRandom;
        // The number of straight stretches: 10 vibrations over 0.25 seconds give 2. At least one
        // is needed for the index below to stay valid.
        int count = Math.Max(1, (int)(vibrations * seconds));
        // Starting before the first stretch makes the first call pick a target.
        int segment = -1;
        Vector2 from = default;
        Vector2 last = default;
        Vector2 next = default;
        // The default ease is OutQuad, which would bunch the vibrations unevenly, so progress is
        // kept linear.
        return new Tween(node, seconds, () => from = node.Position, Apply) { Restores = RestoredProperties.Position }.Ease(Ease.Linear);

        void Apply(float t)
        {
            if (t >= 1)
            {
                node.Position = from;
                return;
            }
            // Rounding can lift t * count to count just before the end, hence the limit.
            int current = Math.Min(count - 1, (int)(t * count));
            // A long step may cross several stretches. Passing through each one keeps last equal
            // to the target before next.
            while (segment < current)
            {
                segment++;
                last = next;
                // The last target is zero, so the shake ends at rest even without fading. The
                // others have a random direction but full strength; the tiny offset avoids
                // normalizing a zero vector, which gives NaN.
                next = segment == count - 1 ? Vector2.Zero : Vector2.Normalize(random.InCircle() + new Vector2(1e-3f)) * strength;
            }
            // With count 10 and t = 0.35, this is halfway through stretch 3, scaled by 0.65 if it
            // fades.
            node.Position = from + Vector2.Lerp(last, next, t * count - current) * (fades ? 1 - t : 1);
        }
    }

    /// <summary>Moves to a position in one or more arcs; a negative height arcs downwards.</summary>
    public static Tween JumpTo(this Node node, Vector2 to, float height, int arcs, float seconds)
    {
        Vector2 from = default;
        return new Tween(node, seconds, () => from = node.Position, Apply).Ease(Ease.Linear);

        void Apply(float t)
        {
            // The position within the current arc: with 2 arcs, t = 0.75 gives 1.5 % 1 = 0.5, the
            // top of the second.
            float phase = t >= 1 ? 0 : t * arcs % 1;
            // The product phase * (1 - phase) is at most 0.25, so the factor 4 makes the peak
            // equal the height.
            node.Position = Vector2.Lerp(from, to, t) + new Vector2(0, 4 * height * phase * (1 - phase));
        }
    }

    private static Tween To(Node node, Func<float> get, float to, float seconds, Action<float> set)
    {
        float from = 0;
        return new Tween(node, seconds, () => from = get(), t => set(t == 1 ? to : Math2D.Lerp(from, to, t)));
    }

    /// <summary>
    /// Sets the exact target at 1, free of rounding errors. The test is for equality because eases
    /// such as OutBack pass 1 on the way: from 0 to 100, a progress of 1.1 must give 110.
    /// </summary>
    private static Tween To(Node node, Func<Vector2> get, Vector2 to, float seconds, Action<Vector2> set)
    {
        Vector2 from = default;
        return new Tween(node, seconds, () => from = get(), t => set(t == 1 ? to : from + (to - from) * t));
    }

    /// <summary>
    /// Drives the punches with a sine that dies out. It passes the swing to the caller, which
    /// applies it to the rest value stored by begin.
    /// </summary>
    private static Tween Punch(
        Node node,
        RestoredProperties restored,
        float seconds,
        int vibrations,
        float elasticity,
        Action begin,
        Action<float> swing
    )
    {
        return new Tween(node, seconds, begin, Apply) { Restores = restored }.Ease(Ease.Linear);

        void Apply(float t)
        {
            // Vibrations count half waves per second: 10 over 0.5 seconds give 5, alternating in
            // sign. The first peaks near t = 0.1 at about 0.9. At the end the swing is exactly 0,
            // which puts the rest value back.
            float value = t >= 1 ? 0 : MathF.Sin(MathF.PI * t * Math.Max(1, vibrations * seconds)) * (1 - t);
            // Elasticity scales just the negative side: 0.5 turns -0.6 into -0.3.
            swing(value < 0 ? value * elasticity : value);
        }
    }
}
