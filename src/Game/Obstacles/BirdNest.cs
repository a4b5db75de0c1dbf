using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A nest of two by two cells. Its hits hatch three eggs, and the last one sends the birds onto the board.</summary>
public sealed class BirdNest : Obstacle
{
    public const int BirdCount = 3;

    /// <summary>With more hits left, leaves cover the eggs.</summary>
    private const int Uncovered = 3;

    private readonly BirdInNest[] birds = [new(), new(), new()];

    /// <summary>The world position that the birds start from.</summary>
    public Vector2 birdSpawnPosition { get; private set; }

    private int BirdStage => Math.Max(0, BirdInNest.Gone - ClearNum);

    protected override HitRule HitRule => HitRule.SplashOnce | HitRule.OncePerDamage;
    protected override string VisualFile => "obstacles/nest";
    protected override bool IsWorthFinishing => true;

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/nest_back", "nest", "straw", "straw", "bushLeaves");

    protected override string HitSound => $"b_birdhouse_break{ClearNum + 1}";
    protected override string ClickSound =>
        ClearNum switch
        {
            5 => "b_birdhouse_click3",
            >= 3 => "b_birdhouse_click2",
            _ => "b_birdhouse_click1",
        };

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        for (int i = 0; i < birds.Length; i++)
            Visual.Part($"bird_{i}").Children.Add(birds[i]);
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        ShowStraw();
        foreach (var bird in birds)
            bird.Init(BirdStage);
    }

    private void ShowStraw()
    {
        Visual.Picture = $"obstacles/nest_back_{Math.Min(ClearNum, Uncovered)}";
        Visual.SetPartPicture("front", $"obstacles/nest_front_{Math.Min(ClearNum, Uncovered)}");
        Visual.SetPartPicture("cover", ClearNum > Uncovered ? $"obstacles/nest_cover_{ClearNum}" : null);
    }

    protected override void PlayTapFeedback()
    {
        base.PlayTapFeedback();
        foreach (var bird in birds)
            bird.PlayClickAnimation();
    }

    protected override void ShowHit(GridDamage damage)
    {
        if (ClearNum == 0)
            base.ShowHit(damage);
        else
        {
            // The usual flash of the old picture would hide the eggs.
            ShowStraw();
            DamageView.EmitDebris(ClearNum, damage);
            DamageView.Shake(ClearNum);
        }
        if (BirdStage == 0)
            return;
        foreach (var bird in birds)
            bird.PlayBombAnimation(BirdStage);
    }

    protected override void Break(GridDamage damage, Action? pieceDestroyCallback)
    {
        birdSpawnPosition = WorldPosition;
        Collect(() => boardManager.ReleaseLargePiece(this));
        boardManager.SpawnBirds(this);
    }

    /// <summary>Removes the nest without birds, and lowers the board's active lock that the caller has raised.</summary>
    public void ReleaseMe()
    {
        boardManager.ReleaseLargePiece(this);
        GameBoardManager.UnlockBoardActive();
    }
}
