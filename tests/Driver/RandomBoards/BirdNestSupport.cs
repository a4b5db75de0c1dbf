using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Testing;

/// <summary>A nest is worth as much as a goal when its birds are one.</summary>
public sealed class BirdNestSupport : ObstacleSupport
{
    public override float HitValue(Piece piece) => IsGoal(Constants.PieceBirdId) ? GoalHitValue : base.HitValue(piece);
}
