/*
 * Holds the tuning values of the board animations as plain data. The setters work only during
 * initialization, so a value that is not given then keeps the default below.
 */
namespace Gemvault.Level;

/// <summary>The timing of board animations, in seconds and in cells or world units a second.</summary>
public sealed class PieceAnimationSetting
{
    public float addToEmptyPositionsDelay { get; init; } = 0.15f;
    public float activatePowerupInterval { get; init; } = 0.05f;
    /// <summary>
    /// Has no default of its own and is therefore 0, no delay, unless it is set.
    /// </summary>
    public float pieceMoveDelay { get; init; }
    public float pieceMoveInterval { get; init; } = 0.05f;
    public float pieceMoveSpeed { get; init; } = 24;
    public Curve pieceMoveSpeedCurve { get; init; } = new();
    public Curve pieceBouncePositionCurve { get; init; } = new();
    /// <summary>
    /// Width and height have separate curves, so a piece can widen while it flattens.
    /// </summary>
    public Curve pieceBounceSquishXCurve { get; init; } = new();
    public Curve pieceBounceSquishYCurve { get; init; } = new();
    public float pieceSwapDuration { get; init; } = 0.2f;
    public Ease pieceSwapEase { get; init; } = Ease.Flash;
    public float pieceMergeMoveDuration { get; init; } = 0.325f;
    public float pieceMergeCollectableDelayInterval { get; init; } = 0.05f;
    public Ease pieceMergeMoveEase { get; init; } = Ease.OutCubic;
    public float pieceArrangeDelayDuration { get; init; }
    /// <summary>
    /// This speed governs the arranging move; changing pieceArrangeMoveDuration below does not
    /// alter it.
    /// </summary>
    public float pieceArrangeMoveSpeed { get; init; } = 0.1f;
    public Ease pieceArrangeMoveEase { get; init; } = Ease.InOutBounce;

    // Part of the settings file, but without effect on the board.
    public float emptyPositionsCheckTimeout { get; init; } = 0.25f;
    public float pieceMergeDelayDuration { get; init; }
    public float pieceMergeMoveCompleteElapsedTime { get; init; } = 0.167f;
    public float pieceArrangeMoveDuration { get; init; } = 1.125f;
}
