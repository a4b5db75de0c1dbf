using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The ways in which nodes move, grow, turn and fade. Each starts by itself and can be awaited.</summary>
public static class NodeTweens
{
    public static Tween MoveTo(this Node node, Vector2 to, float seconds) =>
        To(node, () => node.Position, to, seconds, value => node.Position = value);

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

    /// <summary>Any number on its way; the node's end is its end.</summary>
    public static Tween Number(this Node node, float from, float to, float seconds, Action<float> set) =>
        new(node, seconds, null, t => set(Math2D.Lerp(from, to, t)));

    /// <summary>Counts a label up or down to a number.</summary>
    public static Tween CountTo(this Label label, int from, int to, float seconds, Func<int, string> format) =>
        new(label, seconds, null, t => label.Text = format(from + (int)MathF.Round((to - from) * t)));

    /// <summary>Swings out and back around its scale. Elasticity 0 never swings to the other side.</summary>
    public static Tween PunchScale(this Node node, float strength, float seconds, int vibrations = 10, float elasticity = 1)
    {
        Vector2 from = default;
        return Punch(
            node,
            Swings.Scale,
            seconds,
            vibrations,
            elasticity,
            () => from = node.Scale,
            swing => node.Scale = from * (1 + strength * swing)
        );
    }

    public static Tween PunchRotation(this Node node, float degrees, float seconds, int vibrations = 10, float elasticity = 1)
    {
        float from = 0;
        return Punch(
            node,
            Swings.Rotation,
            seconds,
            vibrations,
            elasticity,
            () => from = node.Rotation,
            swing => node.Rotation = from + degrees * swing
        );
    }

    public static Tween PunchPosition(this Node node, Vector2 strength, float seconds, int vibrations = 10, float elasticity = 1)
    {
        Vector2 from = default;
        return Punch(
            node,
            Swings.Position,
            seconds,
            vibrations,
            elasticity,
            () => from = node.Position,
            swing => node.Position = from + strength * swing
        );
    }

    /// <summary>Trembles around its position and comes back to it.</summary>
    public static Tween Shake(this Node node, float seconds, float strength, int vibrations = 10, bool fades = true)
    {
        var random = Stage.Current.ShowRandom;
        Vector2 from = default,
            last = default,
            next = default;
        int at = -1,
            count = Math.Max(1, (int)(vibrations * seconds));
        return new Tween(
            node,
            seconds,
            () => from = node.Position,
            t =>
            {
                int now = Math.Min(count - 1, (int)(t * count));
                if (t >= 1)
                {
                    node.Position = from;
                    return;
                }
                for (; at < now; at++)
                    (last, next) = (
                        next,
                        at + 1 == count - 1 ? Vector2.Zero : Vector2.Normalize(random.InCircle() + new Vector2(1e-3f)) * strength
                    );
                node.Position = from + Vector2.Lerp(last, next, t * count - now) * (fades ? 1 - t : 1);
            }
        )
        {
            Swings = Swings.Position,
        }.Ease(Ease.Linear);
    }

    /// <summary>Goes to a place in one or more arcs; a negative height dips.</summary>
    public static Tween JumpTo(this Node node, Vector2 to, float height, int arcs, float seconds)
    {
        Vector2 from = default;
        return new Tween(
            node,
            seconds,
            () => from = node.Position,
            t =>
            {
                float part = t >= 1 ? 0 : t * arcs % 1;
                node.Position = Vector2.Lerp(from, to, t) + new Vector2(0, 4 * height * part * (1 - part));
            }
        ).Ease(Ease.Linear);
    }

    private static Tween To(Node node, Func<float> get, float to, float seconds, Action<float> set)
    {
        float from = 0;
        return new Tween(node, seconds, () => from = get(), t => set(t == 1 ? to : Math2D.Lerp(from, to, t)));
    }

    private static Tween To(Node node, Func<Vector2> get, Vector2 to, float seconds, Action<Vector2> set)
    {
        Vector2 from = default;
        return new Tween(node, seconds, () => from = get(), t => set(t == 1 ? to : from + (to - from) * t));
    }

    private static Tween Punch(
        Node node,
        Swings swings,
        float seconds,
        int vibrations,
        float elasticity,
        Action begin,
        Action<float> swing
    ) =>
        new Tween(
            node,
            seconds,
            begin,
            t =>
            {
                float value = t >= 1 ? 0 : MathF.Sin(MathF.PI * t * Math.Max(1, vibrations * seconds)) * (1 - t);
                swing(value < 0 ? value * elasticity : value);
            }
        )
        {
            Swings = swings,
        }.Ease(Ease.Linear);
}
