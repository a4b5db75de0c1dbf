using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Powerups;

namespace Gemvault.Obstacles;

/// <summary>A cup on a tray. Each cup breaks and counts at one hit, but the tray blocks its cells until the last one has broken.</summary>
public sealed class Cup_127 : LinkedTile<Cup_127>
{
    private static readonly string[] click_Animation = ["rattle_1", "rattle_2", "rattle_3"];

    private int groupFlyBombNum;

    /// <summary>On the core: the cups of the group that still stand.</summary>
    public int groupClearNum { get; private set; }

    /// <summary>On the core: the cups of the group, broken or not.</summary>
    public int groupNum => subPieces.Count;

    protected override string TileFamily => "tiles/tray";
    protected override string VisualFile => "obstacles/cup";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/cup", "china");

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        groupClearNum = 0;
        groupFlyBombNum = 0;
    }

    protected override void JoinGroup()
    {
        base.JoinGroup();
        corePiece.groupClearNum++;
    }

    public override void PlayClickAnimation()
    {
        AudioManager.PlayAudio(corePiece.groupClearNum == 1 ? "b_CUP_click1" : "b_CUP_click2");
        corePiece.ShakeGroup();
    }

    /// <summary>A broken cup still shields the bottom piece of its cell.</summary>
    public override bool CanReceiveDamage => true;

    public override bool CanBeHit(Piece? bottom) => ClearNum > 0;

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (ClearNum > 0)
            BreakCup(damage);
        else if (damage.type == GridDamageType.Powerup)
            corePiece.ShakeGroup();
        return false;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback) => TakeDamage(damage, pieceDestroyCallback);

    private void BreakCup(GridDamage damage)
    {
        ClearNum--;
        ScoreHit();
        Visual.Play("broken");
        boardManager.CollectPiece(id, WorldPosition, 0);
        boardManager.OverrideSimpleMatch();
        DamageView.EmitDebris(0, damage);
        AudioManager.PlayAudio("b_CUP_break2");
        corePiece.TakeGroupDamage();
    }

    private void TakeGroupDamage()
    {
        groupClearNum--;
        if (groupClearNum > 0)
        {
            ShakeGroup();
            return;
        }
        foreach (var cup in subPieces)
        {
            cup.TileView.ShowBreak();
            boardManager.damageVFXPool.Burst(cup.WorldPosition, "tray");
            AudioManager.PlayAudio("b_CUP_break1");
            boardManager.ReleasePiece(cup, cup.GridPosition, true);
        }
        boardManager.OnFullyDamageUnMovablePieceUpdateGameBoard();
    }

    private void ShakeGroup()
    {
        foreach (var cup in subPieces)
            cup.ShakeMe();
    }

    /// <summary>All cells of a tray play the same clip, so it shakes as one.</summary>
    private void ShakeMe()
    {
        TileView.Play("shake");
        if (ClearNum == 0)
            return;
        Visual.Play(Stage.Current.VisualRandom.Pick(click_Animation));
        Visual.Queue("idle", loop: true);
    }

    // Fly-bombs

    public override bool PreDestroy => corePiece.groupClearNum == 0;

    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) =>
        SelectedByFlyBomb >= ClearNum ? UnselectableScore
        : corePiece.groupClearNum == 1 ? 900
        : 800;

    /// <summary>The fewer cups stand on a tray and the more cells it would free, the higher the score.</summary>
    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        int cups = corePiece.groupNum;
        // Fly-bombs may still be on their way to cups that have broken meanwhile.
        int untargeted = Math.Max(0, corePiece.groupClearNum - corePiece.groupFlyBombNum);
        (priority, int score) =
            SelectedByFlyBomb >= ClearNum ? (SlotFlyBombPriority.Unselectable, UnselectableScore)
            : untargeted == 1 ? (SlotFlyBombPriority.High, 800)
            : cups < 2 * untargeted ? (SlotFlyBombPriority.Normal, 800)
            : (SlotFlyBombPriority.Normal, (int)MathF.Round(cups * 800f / (MathF.Sqrt(cups) * 0.5f + untargeted)));
        return score;
    }

    public override void OnSelectedByFlyBomb(FlyBomb? flybomb)
    {
        base.OnSelectedByFlyBomb(flybomb);
        corePiece.groupFlyBombNum++;
    }

    public override void OnUnselectedByFlyBomb()
    {
        base.OnUnselectedByFlyBomb();
        corePiece.groupFlyBombNum--;
    }
}
