using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>
/// A piece that takes a number of hits and then counts for its goal. A subclass states which damage it accepts, its view and its
/// sounds; most need no more than that.
/// </summary>
public abstract class Obstacle : Piece
{
    private const int HitScore = 10;

    private DamageView? damageView;
    private HitMemory? memory;

    protected DamageView DamageView => damageView!;

    protected virtual DamageView? MakeDamageView() => null;

    /// <summary>The sound of a hit, read after <see cref="Piece.ClearNum"/> was lowered.</summary>
    protected virtual string HitSound => "";

    /// <summary>Only the last hit has an effect and a sound.</summary>
    protected virtual bool HidesHits => false;

    protected virtual HitRule HitRule => HitRule.None;

    /// <summary>Whether the damage takes a hit. The default applies <see cref="HitRule"/> and records accepted damage.</summary>
    protected virtual bool AcceptsDamage(GridDamage damage)
    {
        memory ??= new HitMemory(HitRule);
        return memory.TryRecord(damage);
    }

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        damageView = MakeDamageView();
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        memory?.Clear();
        damageView?.Idle(ClearNum);
    }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (!AcceptsDamage(damage))
            return false;
        ClearNum--;
        ScoreHit();
        if (ClearNum > 0 && HidesHits)
            return false;
        ShowHit(damage);
        AudioManager.PlayAudio(HitSound);
        boardManager.OverrideSimpleMatch();
        if (ClearNum == 0)
            Break(damage, pieceDestroyCallback);
        return false;
    }

    /// <summary>Shows a hit after <see cref="Piece.ClearNum"/> was lowered. Kinds without a view override it.</summary>
    protected virtual void ShowHit(GridDamage damage) => DamageView.Hit(ClearNum, damage);

    /// <summary>Called after the last hit.</summary>
    protected virtual void Break(GridDamage damage, Action? pieceDestroyCallback) => Collect(pieceDestroyCallback);

    /// <summary>Counts for its goal and leaves its cell.</summary>
    protected void Collect(Action? pieceDestroyCallback)
    {
        boardManager.CollectPiece(id, WorldPosition, 0);
        pieceDestroyCallback?.Invoke();
        if (!Moveable)
            boardManager.OnFullyDamageUnMovablePieceUpdateGameBoard();
    }

    protected static void ScoreHit() => GameManager.instance.AddScore(HitScore, false);

    protected override void PlayTapFeedback()
    {
        if (damageView is null)
            base.PlayTapFeedback();
        else
            damageView.Click(ClearNum);
    }
}
