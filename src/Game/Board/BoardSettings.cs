using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Board;

/// <summary>What the board reads of the level scene's settings, each part under the name of the class that uses it.</summary>
public sealed class BoardSettings
{
    public BoardRhythmSetting GameBoardManager { get; init; } = new();
    public PoolSetting PiecePool { get; init; } = new();
    public HintSetting GameBoardHintEntity { get; init; } = new();
    public IconFlightSetting BezierWalkerForCollectable { get; init; } = new();
    public IconSoundSetting Collectable { get; init; } = new();
    public PieceFlightSetting PieceToPieceAction { get; init; } = new();
    public FlyBombCurveSetting FlyBombCurveSetting { get; init; } = new();
    public RainbowSetting RainbowAction { get; init; } = new();
    public BeamSetting RainbowLineAction { get; init; } = new();

    public static BoardSettings Current => Configs.Get<BoardSettings>("SceneSettings");
}

public sealed class BoardRhythmSetting
{
    /// <summary>Frames between two calls of what need not run in every one.</summary>
    public int subUpdateIntervalFrame { get; init; } = 10;

    /// <summary>The automatic shuffle tries one arrangement more than this.</summary>
    public int autoShuffleMaxAttempt { get; init; } = 200;
}

public sealed class PoolSetting
{
    /// <summary>How many of a kind are kept for later.</summary>
    public int maxCount { get; init; } = 120;
}

public sealed class HintSetting
{
    /// <summary>Seconds of rest before a hint.</summary>
    public float _inactivityBeforeHint { get; init; } = 5;

    /// <summary>How far a hinted piece nudges towards its goal over the seconds of the hint, in world units.</summary>
    public Curve hintPiecePosition { get; init; } = new();
}

/// <summary>What is heard when an icon arrives.</summary>
public sealed class IconSoundSetting
{
    public string audioName { get; init; } = "";

    /// <summary>Other sounds for some goals, by their collect id.</summary>
    public Dictionary<int, string> audioNames { get; init; } = [];

    public string SoundOf(int collectId) => audioNames.GetValueOrDefault(collectId, audioName);
}

/// <summary>How cleared pieces fly into a collector on the board.</summary>
public sealed class PieceFlightSetting
{
    public float durationTime { get; init; } = 0.6f;

    /// <summary>Least and greatest depth of the dip, in world units.</summary>
    public float[] deltaHeightRange { get; init; } = [0.4f, 1.1f];
    public Curve scaleCurve { get; init; } = new();
    public Curve speedCurve { get; init; } = new();
}

/// <summary>How a fly-bomb flies. Lengths and speeds are in world units, angles in degrees, and the curves go over the progress of its way.</summary>
public sealed class FlyBombCurveSetting
{
    /// <summary>Nearer than this it lands where it was heading, even when its target is gone.</summary>
    public float decisionDistance { get; init; } = 1.2f;
    public float takeOffSpeed { get; init; } = 14;
    public float minSpeed { get; init; } = 6;
    public float maxSpeed { get; init; } = 22;

    /// <summary>Change of its speed in a second.</summary>
    public Curve flyAccelerationCurve { get; init; } = new();
    public float minScale { get; init; } = 1;
    public float maxScale { get; init; } = 1.35f;

    /// <summary>Change of its size in a second.</summary>
    public Curve flyScaleVariationCurve { get; init; } = new();

    /// <summary>Least and greatest angle by which its way bends at first, and how long that first part is at most.</summary>
    [MinMaxSlider(0, 45)]
    public float[] flyDirectionOffset { get; init; } = [15, 40];
    public float takeOffDistance { get; init; } = 2;

    /// <summary>Length of the bend in a sharp turn.</summary>
    public float smoothness { get; init; } = 0.6f;
}

/// <summary>The rhythm of a rainbow, counted in steps of the board.</summary>
public sealed class RainbowSetting
{
    /// <summary>Seconds that it shines when it finds no colour.</summary>
    public float failFindDelay { get; init; } = 0.5f;

    /// <summary>Between two beams, before everything bursts, and between two powerups that it has made.</summary>
    public int selectIntervalFrame { get; init; } = 5;
    public int activeDelayFrame { get; init; } = 8;
    public int activateIntervalFrame { get; init; } = 8;

    /// <summary>How many of its rockets fly along their row.</summary>
    public double rocketWeight { get; init; } = 0.5;
}

/// <summary>How a beam grows, in world units a second, and how long it stays.</summary>
public sealed class BeamSetting
{
    public float moveSpeed { get; init; } = 26;

    /// <summary>Its speed over the seconds since its start, in parts of that.</summary>
    public Curve moveSpeedCurve { get; init; } = new(new CurveKey(0, 1));
    public float reachDelay { get; init; } = 0.1f;
    public float reachHideTime { get; init; } = 0.15f;
}
