using Gemvault.Foundation;

namespace Gemvault.Rewards;

/// <summary>The settings of reward flights, each section named after the class that uses it.</summary>
[ConfigFile("SceneSettings", IsShared = true)]
public sealed class FlightSettings
{
    public IconFlightSetting BezierWalkerForUIComponent { get; init; } = new();
    public CoinFlightSetting RewardCoinsDisplayer { get; init; } = new();
    public RewardFlightSetting RewardUnit { get; init; } = new();

    public static FlightSettings Current => Configs.Get<FlightSettings>();
}

/// <summary>How icons fly to their counters. Each curve maps the progress along the drop or the lift.</summary>
public sealed class IconFlightSetting
{
    private const float WorldUnit = 100;
    private static readonly Curve Constant = new(new CurveKey(0, 1));

    /// <summary>World units a second.</summary>
    public float maxSpeed { get; init; } = 17;
    public Curve dropSpeedCurve { get; init; } = Constant;
    public Curve liftSpeedCurve { get; init; } = Constant;
    public Curve liftAlphaCurve { get; init; } = Constant;

    /// <summary>The top speed in interface units a second.</summary>
    public float Speed => maxSpeed * WorldUnit;
}

/// <summary>How the coins of a reward appear.</summary>
public sealed class CoinFlightSetting
{
    /// <summary>The radius around the start in which they appear.</summary>
    public float randomRadius { get; init; } = 90;
}

/// <summary>The durations, in seconds, of a reward's appearance and of its flight.</summary>
public sealed class RewardFlightSetting
{
    public float appearTime { get; init; } = 0.45f;
    public float flyTime { get; init; } = 0.6f;
}
