/*
 * Keeps eight fuses and turns hits into lit ones until the box blows up. TakeDamage lights one
 * fuse and Annihilated all that are left; both go through DamageSub for each fuse and end with one
 * FinishHit. When no fuse is left, FinishHit locks the board and starts a chain of clips: the hit,
 * ExplodeCountDown, then FinishAnimationComplete, which hands over to a BombBoxAction and releases
 * the box. The lock is held over the whole chain and lowered only in ReleaseMe.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>
/// A box of two by two cells with eight fuses. A match lights one of its own colour, a blast a random one. When all are lit, the box
/// counts down and its blast hits the whole board.
/// </summary>
public sealed class BombBox : ItemBox<BombBoxSub>
{
    public const int Capacity = 8;
    private const float DegreesPerFuse = -360f / Capacity;
    private const float HandSeconds = 0.3f;
    private const float HandOvershoot = 3;

    private Tween? handTurn;

    private Node clockPointer => Visual.Part("hand");

    protected override HitRule HitRule => HitRule.OncePerDamage;
    protected override int ItemCount => Capacity;
    protected override string VisualFile => "obstacles/bombbox";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/bombbox", "bombbox");

    protected override BombBoxSub MakeItem(int index) => new();

    protected override bool IsLeft(int index) => !Items[index].triggered;

    protected override string ClickSound => "b_DYNAMITE_click";

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        clockPointer.Rotation = 0;
    }

    public override void SetColors(IEnumerable<int> colors)
    {
        base.SetColors(colors);
        // The smaller of the two counts is the limit, so surplus colours are ignored and a short
        // list does not run past its end.
        for (int i = 0; i < Math.Min(Capacity, pieceColorsList.Count); i++)
            Items[i].Init(ColorName(i));
    }

    protected override void PlayTapFeedback()
    {
        DamageView.Click(ClearNum);
        foreach (var fuse in Items)
            fuse.PlayClickAnimation();
    }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        // A box without hits left is already on its way to the blast, so further damage must not
        // start the sequence a second time.
        int fuse = ClearNum > 0 ? ChooseItem(damage) : NoItem;
        if (fuse == NoItem)
            return false;
        DamageSub(fuse);
        FinishHit();
        return false;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (ClearNum == 0)
            return false;
        // All fuses are lit before the single FinishHit, so the hand makes one turn and the final
        // sequence starts once.
        foreach (int fuse in ItemsLeft)
            DamageSub(fuse);
        FinishHit();
        return false;
    }

    /// <summary>
    /// Pairs are 0 and 1, 2 and 3, and so on. For index 5 with fuse 4 unlit, fuse 4 lights instead;
    /// with 4 already lit, 5 lights itself.
    /// </summary>
    private void DamageSub(int index)
    {
        // The left fuse of a pair always lights first.
        var lit = Items[index % 2 == 1 && IsLeft(index - 1) ? index - 1 : index];
        lit.PlayTriggerAnimation();
        CollectItem();
        foreach (var fuse in Items.Where(fuse => fuse != lit))
            fuse.PlaySideTriggerAnimation();
        AudioManager.PlayAudio("b_DYNAMITE_break2");
    }

    private void FinishHit()
    {
        ScoreHit();
        // The earlier turn is stopped first, or two tweens would pull the hand to different
        // angles. The target is absolute: with 5 of 8 hits left it is -45 * 3 = -135 degrees,
        // however far the last turn had come.
        handTurn?.Kill();
        handTurn = clockPointer.RotateTo(DegreesPerFuse * (Capacity - ClearNum), HandSeconds).Ease(Ease.OutBack, HandOvershoot);
        boardManager.OverrideSimpleMatch();
        if (ClearNum > 0)
        {
            DamageView.Shake(ClearNum);
            return;
        }
        // Raised once for the last fuse. Both clips that follow must run to their ends, because
        // only their callbacks lead to ReleaseMe and its unlock.
        GameBoardManager.LockBoardActive();
        Visual.Play(Motion.Hit).OnEnd(ExplodeCountDown);
    }

    /// <summary>A tap must not replace the clips that lead to the blast.</summary>
    public override void PlayClickAnimation()
    {
        if (ClearNum > 0)
            base.PlayClickAnimation();
    }

    private void ExplodeCountDown()
    {
        Visual.Play("countdown").OnEnd(FinishAnimationComplete);
        foreach (var fuse in Items)
            fuse.PlayBombAnimation();
        AudioManager.PlayAudio("b_DYNAMITE_countdown");
    }

    private void FinishAnimationComplete()
    {
        var bombAction = new BombBoxAction { Position = Position };
        boardManager.Children.Add(bombAction);
        // Initialize reads the blast's position on the board and in the world, so it is placed and
        // made a child of the board first. The action is also added before ReleaseMe, so the blast
        // is already under way when the lock falls.
        bombAction.Initialize(null);
        boardManager.AddAction(bombAction);
        ReleaseMe();
        AudioManager.PlayAudio("b_DYNAMITE_break1");
    }

    private void ReleaseMe()
    {
        boardManager.damageVFXPool.Burst(WorldPosition, "bombbox");
        boardManager.ReleaseLargePiece(this);
        GameBoardManager.UnlockBoardActive();
    }
}
