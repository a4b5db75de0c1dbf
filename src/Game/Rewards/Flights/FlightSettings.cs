using Gemvault.Foundation;

namespace Gemvault.Rewards;

/// <summary>How rewards fly, each part under the name of the class that uses it.</summary>
public sealed class FlightSettings
{
    public IconFlightSetting BezierWalkerForUIComponent { get; init; } = new();
    public CoinFlightSetting RewardCoinsDisplayer { get; init; } = new();
    public RewardFlightSetting RewardUnit { get; init; } = new();

    public static FlightSettings Current => Configs.Get<FlightSettings>("SceneSettings");
}

/// <summary>How icons fly to their counters; the curves go over the progress of each half of the way.</summary>
public sealed class IconFlightSetting
{
    private const float WorldUnit = 100;
    private static readonly Curve Level = new(new CurveKey(0, 1));

    /// <summary>World units a second.</summary>
    public float maxSpeed { get; init; } = 17;
    public Curve dropSpeedCurve { get; init; } = Level;
    public Curve liftSpeedCurve { get; init; } = Level;
    public Curve liftAlphaCurve { get; init; } = Level;

    /// <summary>The top speed in interface units a second.</summary>
    public float Speed => maxSpeed * WorldUnit;
}

/// <summary>How the coins of a reward come.</summary>
public sealed class CoinFlightSetting
{
    /// <summary>How far from their middle they appear.</summary>
    public float randomRadius { get; init; } = 90;
}

/// <summary>Seconds in which a reward comes to its place, and flies to the player's things.</summary>
public sealed class RewardFlightSetting
{
    public float appearTime { get; init; } = 0.45f;
    public float flyTime { get; init; } = 0.6f;
}
