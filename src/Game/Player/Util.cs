/*
 * Stateless helpers for reward labels, sprite tint, vector rotation, curve ranges and random
 * values. The curve helpers go through RequireKeys, so a curve without keys throws instead of
 * yielding a range. Random values come from the current Stage.
 */
using Gemvault.Foundation;

namespace Gemvault.Player;

/// <summary>General helper functions.</summary>
public static class Util
{
    /// <summary>Formats a reward's amount: a duration for timed rewards, otherwise "×N".</summary>
    public static string GetRewardNumShowStr(RewardType type, int amount)
    {
        bool isTime =
            type
            is RewardType.lifeTime
                or RewardType.rocketTime
                or RewardType.bombTime
                or RewardType.lightballTime
                or RewardType.doubleTokenTime;
        if (!isTime)
            return $"×{amount}";
        // The amount of a timed reward is in minutes, and a zero part is left out: 45 shows
        // minutes, 120 shows 2 hours, 90 shows 1 hour and 30 minutes. An amount of 0 shows as 0
        // minutes.
        var (hours, minutes) = Math.DivRem(amount, 60);
        return hours == 0 ? LocalizationUtil.GetTextTableString("Time_Minutes", minutes)
            : minutes == 0 ? LocalizationUtil.GetTextTableString("Time_Hours", hours)
            : LocalizationUtil.GetTextTableString("Time_HoursMinutes", hours, minutes);
    }

    public static void SetAlpha(Sprite sprite, float alpha) => sprite.Tint = sprite.Tint.WithAlpha(alpha);

    /// <summary>
    /// CreateFromAxisAngle needs a unit axis and radians, hence the normalizing and the conversion.
    /// A zero axis has no direction and gives NaN.
    /// </summary>
    public static Vector3 RotateAroundAxis(Vector3 vector, Vector3 axis, float degrees) =>
        Vector3.Transform(vector, Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * MathF.PI / 180));

    public static float MinX(Curve curve) => RequireKeys(curve).Start;

    public static float MaxX(Curve curve) => RequireKeys(curve).End;

    public static (float Min, float Max) GetRangeX(Curve curve) => (MinX(curve), MaxX(curve));

    public static bool WithinRangeX(Curve curve, float value) => MinX(curve) <= value && value <= MaxX(curve);

    /// <summary>How many of the five piece colours a set of colour flags holds.</summary>
    public static int CountSelectedColors(int colors) => BitOperations.PopCount((uint)colors & 0b11111);

    public static float GetRandomValue(float min, float max) => Stage.Current.Random.Float(min, max);

    /// <summary>
    /// The separator also follows the last element: [1, 2] gives "1, 2, ".
    /// </summary>
    public static string PrintArray(Array array) => string.Concat(array.Cast<object>().Select(element => $"{element}, "));

    private static Curve RequireKeys(Curve curve) =>
        curve.Keys.Count > 0 ? curve : throw new ArgumentException("The AnimationCurve is empty.");
}
