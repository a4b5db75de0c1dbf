/*
 * Plays one hint at a time and ranks swaps and matches by weight. DisplayHint ends the previous
 * hint, places the glows and records the pieces to move; Step then shifts those pieces along a
 * curve until the time is up, and ShutDownHint puts resting ones back and clears the lists. The
 * lists and the hinting state change together in these methods, so a hint must end through
 * ShutDownHint. The two CalculatePriority overloads only return numbers and leave the current hint
 * alone.
 */
using Gemvault.Foundation;

namespace Gemvault.Board;

/// <summary>Shows a possible move: its pieces animate, its cells glow, and the piece to drag nudges in the swap direction.</summary>
public sealed class GameBoardHintEntity : Node, IStep
{
    private const float hintAnimationDuration = 2;

    private const int flyBombCombineWeight = 16;
    private const int bombCombineWeight = 19;
    private const int rocketCombineWeight = 15;
    /// <summary>
    /// Outranks a rainbow with a bomb: even a count of 81 pieces gives only 81 × 19 = 1539.
    /// </summary>
    private const int rainbowRainbowWeight = 10000;
    private const int flyBombSpawnWeight = 11;
    private const int bombSpawnWeight = 15;
    private const int rocketSpawnWeight = 10;
    private const int rainbowSpawnWeight = 40;

    private readonly HintSetting setting = BoardSettings.Current.GameBoardHintEntity;
    private readonly List<Puppet> glows = [];
    private readonly List<Piece> animated = [];
    /// <summary>
    /// Origin is the piece's position when the hint began; Direction is the shift for a curve value
    /// of 1.
    /// </summary>
    private readonly List<(Piece Piece, Vector2 Origin, Vector2 Direction)> nudged = [];

    public GameBoardHintEntity()
    {
        // Above the bottom pieces, below the middle layer.
        Layer = Engine.Layer.BottomPiece;
        Order = 1000;
        IsActive = false;
    }

    /// <summary>Whether hints are enabled. Disabling them ends the current one.</summary>
    public bool HintOn
    {
        get;
        set
        {
            field = value;
            if (!value)
                ShutDownHint();
        }
    } = true;

    /// <summary>Idle seconds before a hint and between two hints.</summary>
    public float InactivityBeforeHint => setting._inactivityBeforeHint;
    public bool IsHinting { get; private set; }
    public float HintingTime { get; private set; }

    private static GameBoardManager Board => GameBoardManager.instance;

    /// <summary>The hint priority of swapping two powerups with each other.</summary>
    public int CalculatePriority(int pieceId1, int pieceId2)
    {
        // Moves a lone rainbow to the first place, so one that is still in the second place means
        // that both are rainbows.
        if (pieceId2 == Constants.PieceRainbowId)
            (pieceId1, pieceId2) = (pieceId2, pieceId1);
        if (pieceId2 == Constants.PieceRainbowId)
            return rainbowRainbowWeight;
        var first = CombineWeight(pieceId1);
        var second = CombineWeight(pieceId2);
        // A rainbow multiplies the other weight: with 12 from the board and a bomb, 12 × 19 = 228.
        // Other pairs add up, as a bomb and a rocket do to 19 + 15 = 34. A partner of weight 0 is
        // added too, since a product would wipe out the rainbow's own weight.
        return pieceId1 == Constants.PieceRainbowId && second > 0 ? first * second : first + second;
    }

    /// <summary>The hint priority of a match that creates this powerup.</summary>
    public int CalculatePriority(int pieceId) =>
        pieceId switch
        {
            Constants.PieceFlyBombId => flyBombSpawnWeight,
            Constants.PieceBombId => bombSpawnWeight,
            Constants.PieceHRocketId or Constants.PieceVRocketId => rocketSpawnWeight,
            Constants.PieceRainbowId => rainbowSpawnWeight,
            _ => 0,
        };

    /// <summary>
    /// A rainbow's weight is read from the board on each call, so the same pair can rank
    /// differently later in the level.
    /// </summary>
    private static int CombineWeight(int pieceId) =>
        pieceId switch
        {
            Constants.PieceFlyBombId => flyBombCombineWeight,
            Constants.PieceBombId => bombCombineWeight,
            Constants.PieceHRocketId or Constants.PieceVRocketId => rocketCombineWeight,
            Constants.PieceRainbowId => Board.GetMostFreeBasicPieceCount(),
            _ => 0,
        };

    public void DisplayHint(PossibleSwap possibleSwap)
    {
        // Must come before positions are read below, or a piece still nudged by the last hint
        // would pass on its shifted place as its origin.
        ShutDownHint();
        IsHinting = true;
        IsActive = true;
        WorldPosition = possibleSwap.AnimationWorldPosition;
        Rotation = possibleSwap.AnimationRotation;
        if (possibleSwap.HintAnimation is { } animation)
            ShowGlows(possibleSwap.ContainPosition, animation);

        // Without a piece to drag, the glows still show and Step ends the hint on time.
        if (PieceAt(possibleSwap.StartPosition) is not { } dragged)
            return;
        // Rows count downwards but world height upwards, so Y changes its sign.
        var direction = new Vector2(possibleSwap.SwapDirection.X, -possibleSwap.SwapDirection.Y) * GameBoardManager.WorldUnit;
        nudged.Add((dragged, dragged.Position, direction));
        if (possibleSwap.IsSynthesize && PieceAt(possibleSwap.StartPosition + possibleSwap.SwapDirection) is { } other)
            nudged.Add((other, other.Position, -direction));

        if (!dragged.CanUse)
            animated.Add(dragged);
        // Only cells with the dragged piece's id join in; the Contains test keeps the dragged
        // piece from being added twice.
        foreach (var cell in possibleSwap.ContainPosition)
            if (PieceAt(cell) is { CanUse: false } piece && piece.id == dragged.id && !animated.Contains(piece))
                animated.Add(piece);
        foreach (var piece in animated)
            piece.PlayHintAnimation(hintAnimationDuration);
    }

    public void Step()
    {
        if (!IsHinting)
            return;
        HintingTime += Stage!.Clock.Delta;
        if (HintingTime >= hintAnimationDuration)
        {
            ShutDownHint();
            return;
        }
        // The shift counts from the stored origin, not from the last frame's position, so it can't
        // build up.
        float offset = setting.hintPiecePosition.At(HintingTime);
        foreach (var (piece, origin, direction) in nudged)
            piece.Position = origin + direction * offset;
    }

    /// <summary>Ends the current hint and restores the positions of its pieces.</summary>
    public void ShutDownHint()
    {
        if (!IsHinting)
            return;
        // A piece that has started to move meanwhile must not be pulled back.
        foreach (var (piece, origin, _) in nudged)
            if (piece.CurrentState == Piece.State.Still)
                piece.Position = origin;
        foreach (var piece in animated)
            if (piece.CurrentState == Piece.State.Still)
                piece.PlayIdleAnimation();
        // A later hint without glows would show these again, at its own position.
        foreach (var glow in glows)
            glow.IsActive = false;
        nudged.Clear();
        animated.Clear();
        IsHinting = false;
        HintingTime = 0;
        IsActive = false;
    }

    private void ShowGlows(List<GridPosition> cells, string animation)
    {
        while (glows.Count < cells.Count)
        {
            glows.Add(new Puppet("board/hint"));
            Children.Add(glows[^1]);
        }
        // Glows are reused: after a hint with 5 cells, one with 3 leaves the last two hidden, as
        // ShutDownHint left them.
        for (int i = 0; i < cells.Count; i++)
        {
            glows[i].IsActive = true;
            glows[i].WorldPosition = Board.GetGridPositionWorldPosition(cells[i]);
            glows[i].PlayReusing(animation);
        }
    }

    private static Piece? PieceAt(GridPosition cell) => Board.slotGrid[cell].nextPiece;
}
