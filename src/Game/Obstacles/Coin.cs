/*
 * Scores every hit on the coin, but pays out only when ClearNum reaches zero.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Obstacles;

/// <summary>A coin on the board, credited to the player when cleared. It is never a goal.</summary>
public sealed class Coin : Obstacle
{
    protected override string VisualFile => "obstacles/coin";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/coin", "sparks");

    protected override string ClickSound => "b_COIN_click";

    /// <summary>
    /// The payout is one coin however many hits it took: with 2 hits, the first only scores and the
    /// second credits, shows the collection and invokes the destroy callback.
    /// </summary>
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        ScoreHit();
        ClearNum--;
        if (ClearNum > 0)
            return false;
        UserDataManager.Instance.EarnCoin(1);
        boardManager.CollectCoin(WorldPosition);
        DamageView.EmitDebris(0, damage);
        AudioManager.PlayAudio("b_COIN_break");
        pieceDestroyCallback?.Invoke();
        return false;
    }
}
