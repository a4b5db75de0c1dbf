/*
 * Flies a picture of a cleared piece to a target piece and calls that piece's Collect on arrival.
 * Initialize picks the sprite and starts the flight, then each Tick moves and scales the node
 * until the duration is over. WorldPosition must be set before Initialize, because the path is
 * built from it once.
 */
using Gemvault.Foundation;

namespace Gemvault.Board;

/// <summary>A cleared basic piece that flies into a collector on the board.</summary>
public sealed class PieceToPieceAction : Node, IGameBoardAction
{
    private static readonly string[] pieceSprites = ["pieces/red", "pieces/yellow", "pieces/blue", "pieces/green", "pieces/purple"];

    private readonly PieceFlightSetting setting = BoardSettings.Current.PieceToPieceAction;
    private readonly Sprite shadow = new(pieceSprites[0])
    {
        Tint = Color.Black,
        Position = new(12, -16),
        Alpha = 0.4f,
    };
    private readonly Sprite picture = new(pieceSprites[0]);
    private KnotPath? path;
    private Piece targetPiece = null!;
    private float updateTime;

    public PieceToPieceAction()
    {
        Layer = Engine.Layer.VFX;
        Children.Add([shadow, picture]);
    }

    public void Initialize(int pieceID, Piece targetPiece)
    {
        this.targetPiece = targetPiece;
        // Ids count from 1 and the sprites from 0, so id 3 takes index 2, blue. Another id keeps
        // the picture already set.
        if (Constants.BasicPieceIds.Contains(pieceID))
        {
            picture.Picture = pieceSprites[pieceID - 1];
            shadow.Picture = picture.Picture;
        }
        StartFly();
    }

    /// <summary>Starts the flight along a path that first dips.</summary>
    public void StartFly()
    {
        var start = WorldPosition;
        var offset = targetPiece.CollectPosition - WorldPosition;
        float dip = Stage.Current.VisualRandom.Float(setting.deltaHeightRange[0], setting.deltaHeightRange[1]) * GameBoardManager.WorldUnit;
        // The middle knot lies 30% across and a dip below the lower end: with a dip of 1, an
        // offset of (10, -4) puts it at start + (3, -5).
        path = new KnotPath(start, start + new Vector2(0.3f * offset.X, MathF.Min(offset.Y, 0) - dip), start + offset);
        updateTime = 0;
    }

    public bool Tick()
    {
        updateTime += Stage.Current.Clock.Delta;
        // Checked before the division, so a duration of 0 collects on the first tick.
        if (updateTime >= setting.durationTime)
        {
            targetPiece.Collect();
            Destroy();
            return false;
        }
        float progress = setting.speedCurve.At(updateTime / setting.durationTime);
        WorldPosition = path!.At(progress);
        UniformScale = setting.scaleCurve.At(progress);
        return true;
    }
}
