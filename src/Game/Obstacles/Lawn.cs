using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Obstacles;

/// <summary>A bush of two by two cells. When it is cut down, grass grows over the sixteen cells around its middle.</summary>
public sealed class Lawn : Obstacle, IGameBoardAction
{
    private const int SpreadSize = 4;
    private const int GrassHeight = 2;

    protected override HitRule HitRule => HitRule.SplashOnce | HitRule.OncePerDamage;
    protected override string VisualFile => "obstacles/lawn";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/lawn", "bush", "bushLeaves") { TapDebris = "bushTap" };

    protected override string ClickSound => "b_BUSH_click";
    protected override string HitSound => ClearNum == 0 ? "b_BUSH_break1" : "b_BUSH_break2";
    protected override bool IsWorthFinishing => true;

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        // The grass goal is not shown as complete while a bush can still spread more.
        if (spawn.Reason != SpawnTypeEnum.LevelEditorSpawn)
            boardManager.SetTargetDisplayLock(id, Constants.PieceGrassId);
    }

    protected override bool AcceptsDamage(GridDamage damage) => ClearNum > 0 && base.AcceptsDamage(damage);

    protected override void Break(GridDamage damage, Action? pieceDestroyCallback)
    {
        boardManager.ProtectBottomPieces(this, damage);
        // After the level's end nothing grows any more.
        if (GameManager.LevelProgress == LevelProgress.Playing)
            boardManager.AddAction(this, isTrinket: true);
        else
            boardManager.ReleaseLargePiece(this);
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback) =>
        ClearNum > 0 && base.Annihilated(damage, pieceDestroyCallback);

    /// <summary>Spreads first and counts itself only then: otherwise the level could be won before the new grass is a goal.</summary>
    public bool Tick()
    {
        var corner = GridPosition + GridPosition.UpLeft;
        for (int x = 0; x < SpreadSize; x++)
        for (int y = 0; y < SpreadSize; y++)
        {
            var fromMiddle = new Vector2(x - 1.5f, 1.5f - y);
            boardManager.SpawnBottomPiece(
                corner + new GridPosition(x, y),
                Constants.PieceGrassId,
                GrassHeight,
                fromMiddle,
                (int)MathF.Ceiling(fromMiddle.Length())
            );
        }
        Collect(() => boardManager.ReleaseLargePiece(this));
        return false;
    }
}
