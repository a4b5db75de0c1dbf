using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>A sparkle that appears on a random basic piece now and then while the board is idle.</summary>
public sealed class Glint : Sprite, IStep
{
    private const float Seconds = 0.6f;
    private const float MinPause = 0.4f;
    private const float MaxPause = 1.4f;
    private const float SpinDegrees = 70;
    private static readonly Vector2 edge = new(-18, 22);

    private double start;

    public Glint()
        : base("fx/spark")
    {
        Layer = Engine.Layer.VFX;
        Blend = Blend.Add;
        UniformScale = 0;
        Alpha = 0;
    }

    private static GameBoardManager Board => GameBoardManager.instance;

    public void Step()
    {
        float progress = (float)(Stage!.Clock.Time - start) / Seconds;
        if (!Board.GameBoardInactivity)
            Alpha = 0;
        else if (progress > 1)
            TryPickPiece();
        else if (progress >= 0)
        {
            UniformScale = 0.8f * MathF.Sin(MathF.PI * MathF.Sqrt(progress));
            Rotation = SpinDegrees * progress;
        }
    }

    /// <summary>Tries one random cell; called every step until it finds an uncovered basic piece.</summary>
    private void TryPickPiece()
    {
        var random = Stage!.VisualRandom;
        var slot = Board.slotGrid[random.Int(Board.BoardWidth), random.Int(Board.BoardHeight)];
        if (slot is not { currentPiece: BasicPiece, upperPiece: null })
            return;
        start = Stage.Clock.Time + random.Float(MinPause, MaxPause);
        Position = Board.GetGridPositionLocalPosition(slot.GridPosition) + edge;
        UniformScale = 0;
        Alpha = 1;
    }
}
