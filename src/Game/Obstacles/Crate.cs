using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A wooden crate under up to three layers of iron. Any blow takes a layer, but a match splashes it only once.</summary>
public sealed class Crate : Piece
{
    private readonly HitMemory memory = new(HitRule.SplashOnce);
    private StageLook stages = null!;

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        stages = new StageLook(Look, "obstacles/crate", "wood");
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        memory.Clear();
        stages.Idle(ClearNum);
    }

    public override void PlayClickAnimation()
    {
        if (!CanAnswerTap) return;
        stages.Click(ClearNum);
        AudioManager.PlayAudio(ClearNum == 1 ? "b_BOX_click1" : "b_BOX_click2");
    }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (!memory.Takes(damage)) return false;
        stages.Hit(--ClearNum, damage);
        ScoreHit();
        AudioManager.PlayAudio(ClearNum == 0 ? "b_BOX_break1" : "b_BOX_break2");
        boardManager.OverrideSimpleMatch();
        if (ClearNum == 0) Fall(pieceDestroyCallback);
        return false;
    }
}
