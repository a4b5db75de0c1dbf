using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Grass or flowers under the pieces of a cell.</summary>
public sealed class Grass : Piece
{
    /// <summary>Lets it grow in from a direction, the later the higher the multiplier.</summary>
    public void AddSpawnEffect(int clearNum, Vector2 direction, int timeMultiplier) { }

    /// <summary>Waits unseen until it grows in.</summary>
    public void HideMe() { }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
}
