/*
 * Wears down a cover hit by hit and shows its thickness by tint. TakeDamage lowers ClearNum and
 * either repaints the cover or, at zero, shows the break, collects the piece and updates the
 * surroundings.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>A cover that takes all damage aimed at its cell until it is scraped away.</summary>
public sealed class Butter : Tile<Butter>
{
    /// <summary>By hits left, from 1: a thicker cover is darker.</summary>
    private static readonly Color[] tints = [Color.White, Color.Hex("#ffd98c"), Color.Hex("#f5ac62")];

    protected override string TileFamily => "tiles/butter";
    protected override string VisualFile => "obstacles/butter";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/butter", "butter", "butterChips");

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        ShowThickness();
    }

    public override void PlayClickAnimation()
    {
        boardManager.damageVFXPool.Burst(WorldPosition, "butterTap");
        TileView.Play("press");
        AudioManager.PlayAudio("b_BUTTER_click");
    }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        // The count drops first, so the debris and the tint go by the hits left after this one.
        // The destroy callback is passed on only with the last hit.
        ClearNum--;
        DamageView.EmitDebris(ClearNum, damage);
        ScoreHit();
        if (ClearNum > 0)
        {
            ShowThickness();
            TileView.Play("press");
            return false;
        }
        TileView.ShowBreak();
        Collect(pieceDestroyCallback);
        UpdateAround(GridPosition);
        AudioManager.PlayAudio("b_BUTTER_break");
        boardManager.OverrideSimpleMatch();
        return false;
    }

    /// <summary>
    /// The clamp keeps the index inside the table: 2 hits left give the second tint, 5 give the
    /// third and darkest, and 0 would give the first.
    /// </summary>
    private void ShowThickness() => TileView.SetTint(tints[Math.Clamp(ClearNum, 1, tints.Length) - 1]);
}
