using Gemvault.Foundation;

namespace Gemvault.Level;

/// <summary>The level's sections of SceneSettings.json, each named after the class that uses it.</summary>
[ConfigFile("SceneSettings", IsShared = true)]
public sealed class LevelSettings
{
    public LevelEndSetting GameManager { get; init; } = new();
    public CongratsSetting CongratsDisplayer { get; init; } = new();
    public ExpressionSetting ExpressionController { get; init; } = new();
    public StreakFlightSetting BezierWalkerForStreakPowups { get; init; } = new();

    public static LevelSettings Current => Configs.Get<LevelSettings>();
}

/// <summary>How leftover moves fly to the board: world units a second, and seconds between two of them.</summary>
public sealed class LevelEndSetting
{
    public float moveParticleSpeed { get; init; } = 16;
    public float moveParticleInterval { get; init; } = 0.12f;
}

/// <summary>Seconds after which the player may skip the celebration.</summary>
public sealed class CongratsSetting
{
    public float receiveSkipDelay { get; init; } = 1;
}

/// <summary>The shortest and longest time between two gestures of the helper.</summary>
public sealed class ExpressionSetting
{
    public Vector2 winkTimeRange { get; init; } = new(3, 7);
}

/// <summary>The flight of win streak powerups: speed in world units a second, and curves over the progress along the path.</summary>
public sealed class StreakFlightSetting
{
    public float maxSpeed { get; init; } = 14;
    public Curve moveCurve { get; init; } = new(new CurveKey(0, 1));
    public Curve scaleCurve { get; init; } = new(new CurveKey(0, 1));
}
