/*
 * Takes blast effects by board cell, or by world position with a rotation; both overloads return
 * without doing anything.
 */
using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>Effects that belong to blasts.</summary>
public sealed class ExplodeVFXPool : Node
{
    public void PlayExplodeVFXAt(GridPosition gridPosition, string animation, int order) { }
    public void PlayExplodeVFXAt(Vector2 worldPosition, float rotation, string animation, int order) { }
}
