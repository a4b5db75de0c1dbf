/*
 * Turns linear progress into eased progress with closed formulas, and keeps no state. A tween
 * without a curve passes its progress through At on each change, which picks one formula per enum
 * member. Most families define just their "in" shape in a helper: the "out" version is its mirror,
 * 1 - f(1 - t), and the "in-out" version joins two half-size copies at 0.5. A change to such a
 * helper therefore alters all three variants.
 */
namespace Gemvault.Engine;

/// <summary>An easing function. JSON files name them in camel case.</summary>
public enum Ease
{
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
    InElastic,
    OutElastic,
    InOutElastic,
    /// <summary>
    /// The two names Flash and InOutFlash give the same result. At t = 0.25 they return 0.5,
    /// InFlash 0.25 and OutFlash 0.75.
    /// </summary>
    Flash,
    InFlash,
    OutFlash,
    InOutFlash,
}

/// <summary>Evaluates an <see cref="Ease"/>.</summary>
public static class Easing
{
    /// <summary>
    /// With this value a Back ease dips to about -0.1 near t = 0.42 before it rises. Other eases
    /// ignore it.
    /// </summary>
    public const float DefaultOvershoot = 1.70158f;

    /// <summary>The eased progress at a linear progress from 0 to 1.</summary>
    public static float At(this Ease ease, float t, float overshoot = DefaultOvershoot) =>
        ease switch
        {
            Ease.Linear => t,
            Ease.InQuad => In(t, 2),
            Ease.OutQuad => Out(t, 2),
            Ease.InOutQuad => InOut(t, 2),
            Ease.InCubic => In(t, 3),
            Ease.OutCubic => Out(t, 3),
            Ease.InOutCubic => InOut(t, 3),
            Ease.InQuart => In(t, 4),
            Ease.OutQuart => Out(t, 4),
            Ease.InOutQuart => InOut(t, 4),
            Ease.InQuint => In(t, 5),
            Ease.OutQuint => Out(t, 5),
            Ease.InOutQuint => InOut(t, 5),
            Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
            Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
            Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
            Ease.InExpo => Expo(t),
            Ease.OutExpo => 1 - Expo(1 - t),
            Ease.InOutExpo => Both(t, Expo),
            Ease.InCirc => Circ(t),
            Ease.OutCirc => 1 - Circ(1 - t),
            Ease.InOutCirc => Both(t, Circ),
            Ease.InBack => Back(t, overshoot),
            Ease.OutBack => 1 - Back(1 - t, overshoot),
            Ease.InOutBack => t < 0.5f ? Back(2 * t, overshoot * 1.525f) / 2 : 1 - Back(2 - 2 * t, overshoot * 1.525f) / 2,
            Ease.InBounce => BounceIn(t),
            Ease.OutBounce => 1 - BounceIn(1 - t),
            Ease.InOutBounce => Both(t, BounceIn),
            Ease.InElastic => Elastic(t),
            Ease.OutElastic => 1 - Elastic(1 - t),
            Ease.InOutElastic => Both(t, Elastic),
            // A flash reaches its target at half time and stays there.
            Ease.Flash or Ease.InOutFlash => MathF.Min(1, t * 2),
            Ease.InFlash => In(MathF.Min(1, t * 2), 2),
            Ease.OutFlash => Out(MathF.Min(1, t * 2), 2),
            _ => t,
        };

    /// <summary>
    /// Raises t to a whole power of at least 1 by repeated multiplication, so In(0.5, 3) is 0.125.
    /// </summary>
    private static float In(float t, int power)
    {
        float result = t;
        for (int i = 1; i < power; i++)
            result *= t;
        return result;
    }

    private static float Out(float t, int power) => 1 - In(1 - t, power);

    /// <summary>
    /// Both halves give 0.5 at the middle, so there is no jump. InOut(0.75, 2) is 1 - 0.25 / 2 =
    /// 0.875.
    /// </summary>
    private static float InOut(float t, int power) => t < 0.5f ? In(2 * t, power) / 2 : 1 - In(2 - 2 * t, power) / 2;

    /// <summary>
    /// The function must return 1 at 1, or the halves would not meet at 0.5.
    /// </summary>
    private static float Both(float t, Func<float, float> ease) => t < 0.5f ? ease(2 * t) / 2 : 1 - ease(2 - 2 * t) / 2;

    /// <summary>
    /// The power is still about 0.001 at 0, so 0 is returned outright to start without a jump.
    /// </summary>
    private static float Expo(float t) => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));

    /// <summary>
    /// The lower bound keeps a t slightly above 1 from giving the root of a negative number, which
    /// is NaN.
    /// </summary>
    private static float Circ(float t) => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t));

    private static float Back(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    private static float BounceIn(float t)
    {
        t = 1 - t;
        // This is the width squared, so each arc touches zero exactly at its borders. The arc from
        // 1 to 2 peaks at 1.5 with height 0.5 * 0.5 = 0.25; changing one number alone breaks the
        // joins.
        const float strength = 7.5625f;
        const float width = 2.75f;
        if (t < 1 / width)
            return Arc(0, 1);
        if (t < 2 / width)
            return Arc(1.5f, 0.25f);
        if (t < 2.5f / width)
            return Arc(2.25f, 0.0625f);
        return Arc(2.625f, 0.015625f);

        float Arc(float peak, float height)
        {
            float distance = t - peak / width;
            return height - strength * distance * distance;
        }
    }

    /// <summary>
    /// The ends are returned as they are because the wave is not quite zero at 0. In between, the
    /// result swings below zero, to about -0.35 at t = 0.85.
    /// </summary>
    private static float Elastic(float t) =>
        t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f);
}
