using Gemvault.Board;
using Gemvault.Level;

namespace Gemvault.Obstacles;

/// <summary>An obstacle that grows bottom pieces around itself when it breaks.</summary>
public abstract class Spreader : Obstacle, IGameBoardAction
{
    /// <summary>The id of the bottom piece that it grows.</summary>
    protected abstract int SpreadPieceId { get; }

    protected abstract void Spread();

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        // That piece's goal is not shown as complete while more of it can still grow.
        if (spawn.Reason != SpawnTypeEnum.LevelEditorSpawn)
            boardManager.SetTargetDisplayLock(id, SpreadPieceId);
    }

    protected override bool AcceptsDamage(GridDamage damage) => ClearNum > 0 && base.AcceptsDamage(damage);

    protected override void Break(GridDamage damage, Action? pieceDestroyCallback)
    {
        // After the level's end nothing grows any more.
        if (GameManager.LevelProgress == LevelProgress.Playing)
            boardManager.AddAction(this, isTrinket: true);
        else
            boardManager.ReleaseLargePiece(this);
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback) =>
        ClearNum > 0 && base.Annihilated(damage, pieceDestroyCallback);

    /// <summary>Spreads first and counts itself only then: otherwise the level could be won before the new pieces are a goal.</summary>
    public bool Tick()
    {
        Spread();
        Collect(() => boardManager.ReleaseLargePiece(this));
        return false;
    }
}
