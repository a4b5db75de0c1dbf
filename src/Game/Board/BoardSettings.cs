using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Board;

/// <summary>The board's part of the scene settings. Each property is named after the class that uses it.</summary>
[ConfigFile("SceneSettings", IsShared = true)]
public sealed class BoardSettings
{
    public BoardTimingSetting GameBoardManager { get; init; } = new();
    public PoolSetting PiecePool { get; init; } = new();
    public PoolSetting DamageVFXPool { get; init; } = new();
    public PoolSetting ExplodeVFXPool { get; init; } = new();
    public HintSetting GameBoardHintEntity { get; init; } = new();
    public IconFlightSetting BezierWalkerForCollectable { get; init; } = new();
    public IconSoundSetting Collectable { get; init; } = new();
    public PieceFlightSetting PieceToPieceAction { get; init; } = new();
    public FlyBombCurveSetting FlyBombCurveSetting { get; init; } = new();
    public RainbowSetting RainbowAction { get; init; } = new();
    public BeamSetting RainbowLineAction { get; init; } = new();

    public static BoardSettings Current => Configs.Get<BoardSettings>();
}

/// <summary>The intervals and retry limits of the board's update.</summary>
public sealed class BoardTimingSetting
{
    /// <summary>Frames between two <see cref="GameBoardManager.SubUpdateCallbacks"/>.</summary>
    public int subUpdateIntervalFrame { get; init; } = 10;

    /// <summary>Retries of the automatic shuffle after its first attempt.</summary>
    public int autoShuffleMaxAttempt { get; init; } = 200;
}

/// <summary>The sizes of the board's object pools.</summary>
public sealed class PoolSetting
{
    /// <summary>The room that the pool of one kind starts with.</summary>
    public int initialCount { get; init; }

    /// <summary>The most released objects of one kind that the pool keeps.</summary>
    public int maxCount { get; init; } = 120;
}

/// <summary>When a hint appears, and how it moves.</summary>
public sealed class HintSetting
{
    /// <summary>Idle seconds before a hint.</summary>
    public float _inactivityBeforeHint { get; init; } = 5;

    /// <summary>The hinted piece's offset in the swap direction, in world units, by seconds since the hint began.</summary>
    public Curve hintPiecePosition { get; init; } = new();
}

/// <summary>The sound played when a <see cref="Collectable"/> reaches its counter.</summary>
public sealed class IconSoundSetting
{
    public string audioName { get; init; } = "";

    /// <summary>Overrides of <see cref="audioName"/>, by collect id.</summary>
    public Dictionary<int, string> audioNames { get; init; } = [];

    public string SoundOf(int collectId) => audioNames.GetValueOrDefault(collectId, audioName);
}

/// <summary>How cleared pieces fly into a collector on the board.</summary>
public sealed class PieceFlightSetting
{
    public float durationTime { get; init; } = 0.6f;

    /// <summary>Minimum and maximum depth of the initial dip, in world units.</summary>
    public float[] deltaHeightRange { get; init; } = [0.4f, 1.1f];
    public Curve scaleCurve { get; init; } = new();
    public Curve speedCurve { get; init; } = new();
}

/// <summary>Fly-bomb flight settings. Lengths and speeds are in world units, angles in degrees, curves by path progress.</summary>
public sealed class FlyBombCurveSetting
{
    /// <summary>Within this distance it lands on the chosen cell even if its target is gone.</summary>
    public float decisionDistance { get; init; } = 1.2f;
    public float takeOffSpeed { get; init; } = 14;
    public float minSpeed { get; init; } = 6;
    public float maxSpeed { get; init; } = 22;

    /// <summary>Speed change per second.</summary>
    public Curve flyAccelerationCurve { get; init; } = new();
    public float minScale { get; init; } = 1;
    public float maxScale { get; init; } = 1.35f;

    /// <summary>Scale change per second.</summary>
    public Curve flyScaleVariationCurve { get; init; } = new();

    /// <summary>Minimum and maximum take-off angle. <see cref="takeOffDistance"/> limits the length of the take-off.</summary>
    [MinMaxSlider(0, 45)]
    public float[] flyDirectionOffset { get; init; } = [15, 40];
    public float takeOffDistance { get; init; } = 2;

    /// <summary>Length of the bend in a sharp turn.</summary>
    public float smoothness { get; init; } = 0.6f;
}

/// <summary>Timing of a rainbow's effect.</summary>
public sealed class RainbowSetting
{
    /// <summary>Seconds that the effect lasts when it finds no colour.</summary>
    public float failFindDelay { get; init; } = 0.5f;

    /// <summary>Frames between two beams.</summary>
    public int selectIntervalFrame { get; init; } = 5;

    /// <summary>Frames before the selected pieces are cleared.</summary>
    public int activeDelayFrame { get; init; } = 8;

    /// <summary>Frames between firing two of the powerups that it has created.</summary>
    public int activateIntervalFrame { get; init; } = 8;

    /// <summary>The share of its rockets that are horizontal.</summary>
    public double rocketWeight { get; init; } = 0.5;
}

/// <summary>How a beam grows, in world units a second, and how long it stays.</summary>
public sealed class BeamSetting
{
    public float moveSpeed { get; init; } = 26;

    /// <summary>Factor on <see cref="moveSpeed"/>, by seconds since the beam started.</summary>
    public Curve moveSpeedCurve { get; init; } = new(new CurveKey(0, 1));
    public float reachDelay { get; init; } = 0.1f;
    public float reachHideTime { get; init; } = 0.15f;
}
