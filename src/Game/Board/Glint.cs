using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>The light that now and then one gem catches on its upper left edge while the board rests.</summary>
public sealed class Glint : Sprite, IStep
{
    private const float Seconds = 0.6f,
        ShortestBreak = 0.4f,
        LongestBreak = 1.4f,
        Turn = 70;
    private static readonly Vector2 edge = new(-18, 22);

    private double start;

    public Glint()
        : base("fx/spark") => (Layer, Blend, UniformScale, Alpha) = (Engine.Layer.VFX, Blend.Add, 0, 0);

    private static GameBoardManager Board => GameBoardManager.instance;

    public void Step()
    {
        float progress = (float)(Stage!.Clock.Time - start) / Seconds;
        if (!Board.GameBoardInactivity)
            Alpha = 0;
        else if (progress > 1)
            Choose();
        else if (progress >= 0)
            (UniformScale, Rotation) = (0.8f * MathF.Sin(MathF.PI * MathF.Sqrt(progress)), Turn * progress);
    }

    /// <summary>Tries a cell a step, until there is a gem.</summary>
    private void Choose()
    {
        var random = Stage!.ShowRandom;
        var slot = Board.slotGrid[random.Int(Board.BoardWidth), random.Int(Board.BoardHeight)];
        if (slot is not { currentPiece: BasicPiece, upperPiece: null })
            return;
        start = Stage.Clock.Time + random.Float(ShortestBreak, LongestBreak);
        Position = Board.GetGridPositionLocalPosition(slot.GridPosition) + edge;
        (UniformScale, Alpha) = (0, 1);
    }
}
