using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Obstacles;

/// <summary>A flower pot. When it breaks, a flower field grows under the nine cells around it.</summary>
public sealed class PotFlower : Obstacle, IGameBoardAction
{
    private const int FieldSize = 3;

    /// <summary>The upper left cell of the field.</summary>
    private GridPosition grassPosition;

    protected override HitRule HitRule => HitRule.SplashOnce;
    protected override string VisualFile => "obstacles/flowerpot";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/flowerpot", "flowerpot", "petalTap");

    protected override string ClickSound => $"b_FLOWER_click{ClearNum}";
    protected override string HitSound => ClearNum == 0 ? "b_FLOWER_break1" : "b_FLOWER_break2";

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        // The field's goal is not shown as complete while a pot can still grow more.
        if (spawn.Reason != SpawnTypeEnum.LevelEditorSpawn)
            boardManager.SetTargetDisplayLock(id, Constants.PieceFlowerFieldId);
    }

    protected override bool AcceptsDamage(GridDamage damage) => ClearNum > 0 && base.AcceptsDamage(damage);

    protected override void Break(GridDamage damage, Action? pieceDestroyCallback)
    {
        grassPosition = LogicPosition + GridPosition.UpLeft;
        // After the level's end nothing grows any more.
        if (GameManager.LevelProgress == LevelProgress.Playing)
            boardManager.AddAction(this, isTrinket: true);
        else
            boardManager.ReleaseLargePiece(this);
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback) =>
        ClearNum > 0 && base.Annihilated(damage, pieceDestroyCallback);

    /// <summary>Grows first and counts itself only then: otherwise the level could be won before the new field is a goal.</summary>
    public bool Tick()
    {
        for (int x = 0; x < FieldSize; x++)
        for (int y = 0; y < FieldSize; y++)
        {
            var outward = new Vector2(x - 1, 1 - y);
            int delay = (int)(outward.Length() + 0.6f);
            boardManager.SpawnBottomPiece(grassPosition + new GridPosition(x, y), Constants.PieceFlowerFieldId, 1, outward, delay);
        }
        Collect(() => boardManager.ReleasePiece(this, GridPosition, true));
        return false;
    }
}
