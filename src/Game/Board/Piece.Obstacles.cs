using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Board;

// What the obstacles have in common: they remember blows, lose a stage with each hit, and count for a goal in the end.
public partial class Piece
{
    private const int HitScore = 10;

    private StageLook? stages;
    private HitMemory? memory;

    /// <summary>Which blows it feels only once.</summary>
    protected virtual HitRule HitRule => HitRule.None;
    protected HitMemory Memory => memory ??= new HitMemory(HitRule);

    /// <summary>Its pictures and debris by the hits that are left.</summary>
    protected StageLook Stages => stages!;
    protected virtual StageLook? MakeStages() => null;

    protected virtual string? ClickSound => null;

    /// <summary>The sound of the hit that has left it as it is now.</summary>
    protected virtual string HitSound => "";

    /// <summary>Every blow that an obstacle feels is worth a little.</summary>
    protected static void ScoreHit() => GameManager.instance.AddScore(HitScore, false);

    /// <summary>Takes a hit with all that is seen and heard of it; true when it was the last one.</summary>
    protected bool LoseStage(GridDamage damage)
    {
        Stages.Hit(--ClearNum, damage);
        ScoreHit();
        AudioManager.PlayAudio(HitSound);
        boardManager.OverrideSimpleMatch();
        return ClearNum == 0;
    }

    /// <summary>Counts for its goal and leaves its cell.</summary>
    protected void BeCollected(Action? pieceDestroyCallback)
    {
        boardManager.CollectPiece(id, WorldPosition, 0);
        pieceDestroyCallback?.Invoke();
        if (!Moveable) boardManager.OnFullyDamageUnMovablePieceUpdateGameBoard();
    }
}
