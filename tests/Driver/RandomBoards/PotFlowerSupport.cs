using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Testing;

/// <summary>A pot is worth as much as a goal when its flowers are one.</summary>
public sealed class PotFlowerSupport : ObstacleSupport
{
    public override float HitValue(Piece piece) => IsGoal(Constants.PieceFlowerFieldId) ? GoalHitValue : base.HitValue(piece);
}
