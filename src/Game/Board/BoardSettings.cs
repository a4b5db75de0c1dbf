using Gemvault.Foundation;

namespace Gemvault.Board;

/// <summary>What the board reads of the level scene's settings, each part under the name of the class that uses it.</summary>
public sealed class BoardSettings
{
    public HintSetting GameBoardHintEntity { get; init; } = new();
    public IconFlightSetting BezierWalkerForCollectable { get; init; } = new();
    public PieceFlightSetting PieceToPieceAction { get; init; } = new();

    public static BoardSettings Current => Configs.Get<BoardSettings>("SceneSettings");
}

public sealed class HintSetting
{
    /// <summary>Seconds of rest before a hint.</summary>
    public float _inactivityBeforeHint { get; init; } = 5;

    /// <summary>How far a hinted piece nudges towards its goal over the seconds of the hint, in world units.</summary>
    public Curve hintPiecePosition { get; init; } = new();
}

/// <summary>How icons fly to their counters; the curves go over the progress of each half of the way.</summary>
public sealed class IconFlightSetting
{
    /// <summary>World units a second.</summary>
    public float maxSpeed { get; init; } = 17;
    public Curve dropSpeedCurve { get; init; } = new();
    public Curve liftSpeedCurve { get; init; } = new();
    public Curve liftAlphaCurve { get; init; } = new();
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
