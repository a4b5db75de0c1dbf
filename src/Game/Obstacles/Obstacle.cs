using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>
/// Stands in the way until it has been hit often enough, and then counts for its goal. A kind says which blows it feels, and what is seen
/// and heard of them; most need no more than that.
/// </summary>
public abstract class Obstacle : Piece
{
    private const int HitScore = 10;

    private DamageLook? damageLook;
    private HitMemory? memory;

    /// <summary>Its pictures and debris by the hits that are left.</summary>
    protected DamageLook DamageLook => damageLook!;

    protected virtual DamageLook? MakeDamageLook() => null;

    /// <summary>The sound of the hit that has left it as it is now.</summary>
    protected virtual string HitSound => "";

    /// <summary>Only the last hit is seen and heard.</summary>
    protected virtual bool HidesHits => false;

    /// <summary>Which blows it feels only once.</summary>
    protected virtual HitRule HitRule => HitRule.None;

    /// <summary>Whether a blow takes a hit. One that does is remembered.</summary>
    protected virtual bool AcceptsDamage(GridDamage damage) => (memory ??= new HitMemory(HitRule)).Takes(damage);

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        damageLook = MakeDamageLook();
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        memory?.Clear();
        damageLook?.Idle(ClearNum);
    }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (!AcceptsDamage(damage))
            return false;
        ClearNum--;
        ScoreHit();
        if (ClearNum > 0 && HidesHits)
            return false;
        DamageLook.Hit(ClearNum, damage);
        AudioManager.PlayAudio(HitSound);
        boardManager.OverrideSimpleMatch();
        if (ClearNum == 0)
            Break(damage, pieceDestroyCallback);
        return false;
    }

    /// <summary>The last hit has been taken.</summary>
    protected virtual void Break(GridDamage damage, Action? pieceDestroyCallback) => BeCollected(pieceDestroyCallback);

    /// <summary>Counts for its goal and leaves its cell.</summary>
    protected void BeCollected(Action? pieceDestroyCallback)
    {
        boardManager.CollectPiece(id, WorldPosition, 0);
        pieceDestroyCallback?.Invoke();
        if (!Moveable)
            boardManager.OnFullyDamageUnMovablePieceUpdateGameBoard();
    }

    /// <summary>Every blow that an obstacle feels is worth a little.</summary>
    protected static void ScoreHit() => GameManager.instance.AddScore(HitScore, false);

    protected override void AnswerTap()
    {
        if (damageLook is null)
            base.AnswerTap();
        else
            damageLook.Click(ClearNum);
    }
}
