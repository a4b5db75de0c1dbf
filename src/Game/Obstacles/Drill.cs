/*
 * Adds the look, the placement and the damage rules of the drill to what Collector does. Create
 * builds the node tree once; InitializePiece and SetColors dress it in its colour, and SetLinkInfo
 * gives it a direction and its second cell. GridPosition is the tail and LastCell the head, and
 * their difference steers both the drawing and the flight. ShowArrival keeps the number in step
 * with arriving gems.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>Two cells long. When it has collected enough of its colour, it takes off and destroys all that lies ahead of it.</summary>
public sealed partial class Drill : Collector, IGameBoardAction
{
    private const float GemSize = 38;

    private readonly Node bodyTransform = new();
    private readonly CollectorCount countText = new() { FontSize = 42, MaxWidth = 60 };
    private readonly Sprite gem = new();

    public GridPosition headPos => LastCell;
    public GridPosition headDir => headPos - GridPosition;

    /// <summary>
    /// Goes by the number on display, which ShowArrival writes, and not by ClearNum.
    /// </summary>
    public override bool PreDestroy => displayClearNum == 0;

    protected override string VisualFile => "obstacles/drill";
    protected override string ClickSound => "b_drill_click";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/drill");

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        Children.Add(bodyTransform);
        // Under bodyTransform the visual can be turned by ShowDirection without turning the
        // drill's own node.
        Visual.Reparent(bodyTransform, keepWorldTransform: false);
        Visual.Part("count").Children.Add(countText);
        Visual.Part("gem").Children.Add(gem);
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        countText.SetCount(ClearNum);
        ShowColor();
    }

    public override void SetColors(IEnumerable<int> colors)
    {
        base.SetColors(colors);
        ShowColor();
    }

    public override void SetLinkInfo(int[] linkInfo, Grid board)
    {
        base.SetLinkInfo(linkInfo, board);
        ShowDirection();
        // The head's slot must hold the drill as well; StartFlyCallback empties it again.
        board[headPos].SetMiddlePiece(this);
    }

    /// <summary>
    /// From (3, 4) a headDir of (1, 0) puts the head at (4, 4). Unlike SetLinkInfo, it enters
    /// nothing in a grid itself.
    /// </summary>
    public void EditorSetDir(GridPosition headDir)
    {
        SetLastCell(GridPosition + headDir);
        ShowDirection();
    }

    /// <summary>
    /// With no bottom piece, or one that can't receive damage, there is nothing to pass a hit on
    /// to, and the answer is false.
    /// </summary>
    public override bool CanBeHit(Piece? bottom) => bottom is { CanReceiveDamage: true };

    /// <summary>Damage passes on to the bottom piece.</summary>
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => true;

    protected override void ShowArrival()
    {
        AudioManager.PlayAudio("b_drill_flyIn");
        AudioManager.PlayAudio("b_drill_break2");
        // A running effect isn't restarted by the next gem, while the number below is updated each
        // time.
        if (Visual.CurrentOn(1) is null or { HasEnded: true })
            Visual.Play("collectEffect", track: 1);
        countText.SetCount(displayClearNum);
    }

    private void ShowColor()
    {
        Visual.SetPartPicture("base", $"obstacles/drill_base_{ColorName}");
        Visual.SetPartPicture("head", $"obstacles/drill_head_{ColorName}");
        Visual.SetPartPicture("turned", $"obstacles/drill_head_{ColorName}_turned");
        gem.Picture = $"pieces/{ColorName}";
        // Fitted after the picture is set, as the scale depends on the picture's size.
        gem.FitInto(GemSize);
        countText.SetColor(ColorIndex);
    }

    private void ShowDirection()
    {
        Orientation.Point(bodyTransform, headDir);
        // The count and the gem hang on parts inside the turned body, so they have to be turned
        // back.
        Orientation.KeepUpright(countText, headDir);
        Orientation.KeepUpright(gem, headDir);
    }
}
