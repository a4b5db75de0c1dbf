using Gemvault.Foundation;

namespace Gemvault.Board;

/// <summary>Shows the player a possible move: its pieces wave, its cells glow, and the piece to drag nudges towards its goal.</summary>
public sealed class GameBoardHintEntity : Node, IStep
{
    private const float hintAnimationDuration = 2;

    private const int flyBombCombineWeight = 16,
        bombCombineWeight = 19,
        rocketCombineWeight = 15,
        rainbowRainbowWeight = 10000,
        flyBombSpawnWeight = 11,
        bombSpawnWeight = 15,
        rocketSpawnWeight = 10,
        rainbowSpawnWeight = 40;

    private readonly HintSetting setting = BoardSettings.Current.GameBoardHintEntity;
    private readonly List<Puppet> glows = [];
    private readonly List<Piece> waving = [];
    private readonly List<(Piece Piece, Vector2 Place, Vector2 Way)> nudged = [];
    private Tween? fading;

    public GameBoardHintEntity()
    {
        // Between whatever grows on the floor and the pieces.
        (Layer, Order) = (Engine.Layer.BottomPiece, 1000);
        IsActive = false;
    }

    /// <summary>Hints are allowed. Forbidding them ends the running one.</summary>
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

    /// <summary>Seconds of rest before a hint, and between two of them.</summary>
    public float InactivityBeforeHint => setting._inactivityBeforeHint;
    public bool IsHinting { get; private set; }
    public float HintingTime { get; private set; }

    private static GameBoardManager Board => GameBoardManager.instance;

    /// <summary>How good it is to swap two powerups with each other.</summary>
    public int CalculatePriority(int pieceId1, int pieceId2)
    {
        if (pieceId2 == Constants.PieceRainbowId)
            (pieceId1, pieceId2) = (pieceId2, pieceId1);
        if (pieceId2 == Constants.PieceRainbowId)
            return rainbowRainbowWeight;
        var (first, second) = (CombineWeight(pieceId1), CombineWeight(pieceId2));
        return pieceId1 == Constants.PieceRainbowId && second > 0 ? first * second : first + second;
    }

    /// <summary>How good it is to create a powerup.</summary>
    public int CalculatePriority(int pieceId) =>
        pieceId switch
        {
            Constants.PieceFlyBombId => flyBombSpawnWeight,
            Constants.PieceBombId => bombSpawnWeight,
            Constants.PieceHRocketId or Constants.PieceVRocketId => rocketSpawnWeight,
            Constants.PieceRainbowId => rainbowSpawnWeight,
            _ => 0,
        };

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
        ShutDownHint();
        fading?.Kill();
        (IsHinting, IsActive, Alpha) = (true, true, 1);
        WorldPosition = possibleSwap.AnimationWorldPosition;
        Rotation = possibleSwap.AnimationRotation;
        if (possibleSwap.HintAnimation is { } animation)
            Light(possibleSwap.ContainPosition, animation);

        if (PieceAt(possibleSwap.StartPosition) is not { } dragged)
            return;
        var way = new Vector2(possibleSwap.SwapDirection.X, -possibleSwap.SwapDirection.Y) * GameBoardManager.WorldUnit;
        nudged.Add((dragged, dragged.Position, way));
        if (possibleSwap.IsSynthesize && PieceAt(possibleSwap.StartPosition + possibleSwap.SwapDirection) is { } other)
            nudged.Add((other, other.Position, -way));

        if (!dragged.CanUse)
            waving.Add(dragged);
        foreach (var cell in possibleSwap.ContainPosition)
            if (PieceAt(cell) is { CanUse: false } piece && piece.id == dragged.id && !waving.Contains(piece))
                waving.Add(piece);
        foreach (var piece in waving)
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
        float offset = setting.hintPiecePosition.At(HintingTime);
        foreach (var (piece, place, way) in nudged)
            piece.Position = place + way * offset;
    }

    /// <summary>Ends the running hint and puts its pieces back.</summary>
    public void ShutDownHint()
    {
        if (!IsHinting)
            return;
        // A piece that has set out meanwhile goes its own way.
        foreach (var (piece, place, _) in nudged)
            if (piece.CurrentState == Piece.State.Still)
                piece.Position = place;
        foreach (var piece in waving)
            if (piece.CurrentState == Piece.State.Still)
                piece.PlayIdleAnimation();
        nudged.Clear();
        waving.Clear();
        (IsHinting, HintingTime) = (false, 0);
        fading = this.FadeTo(0, 0.12f).OnEnd(() => IsActive = false);
    }

    /// <summary>Lets the cells of the match glow.</summary>
    private void Light(List<GridPosition> cells, string animation)
    {
        while (glows.Count < cells.Count)
        {
            glows.Add(new Puppet("board/hint"));
            Children.Add(glows[^1]);
        }
        for (int i = 0; i < glows.Count; i++)
        {
            glows[i].IsActive = i < cells.Count;
            if (!glows[i].IsActive)
                continue;
            glows[i].WorldPosition = Board.GetGridPositionWorldPosition(cells[i]);
            glows[i].Play(animation);
        }
    }

    private static Piece? PieceAt(GridPosition cell) => Board.slotGrid[cell].nextPiece;
}
