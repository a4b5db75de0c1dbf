/*
 * Holds one bottle for each colour given to SetColors. TakeDamage lets ChooseItem pick a bottle,
 * and Annihilated takes all that are left; both break them through DamageBottle and then call
 * FinishHit, which shakes the cupboard or, once ClearNum is 0, breaks it.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>A cupboard of two by two cells. A match takes a bottle of its own colour, a blast a random one.</summary>
public sealed class SodaCupboard : ItemBox<Puppet>
{
    public const int Capacity = 8;

    protected override HitRule HitRule => HitRule.OncePerDamage;
    protected override int ItemCount => Capacity;
    protected override string VisualFile => "obstacles/cupboard";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/cupboard", "cupboard");

    protected override Puppet MakeItem(int index) => new("obstacles/bottle");

    protected override string ClickSound => ClearNum < 3 ? "b_DRINKS_click1" : "b_DRINKS_click2";

    public override void SetColors(IEnumerable<int> colors)
    {
        // The base call comes first, because the count and the colour names below depend on the
        // new list.
        base.SetColors(colors);
        ShowItems(pieceColorsList.Count);
        foreach (int bottle in ItemsLeft)
            Items[bottle].Picture = $"obstacles/bottle_{ColorName(bottle)}";
    }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        int bottle = ChooseItem(damage);
        // No bottle fits this damage, so the hit has no score, sound or effect.
        if (bottle == NoItem)
            return false;
        DamageBottle(bottle);
        FinishHit(damage, protectsBottom: true);
        return false;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        foreach (int bottle in ItemsLeft)
            DamageBottle(bottle);
        // Called once after the loop, so clearing 8 bottles together scores as one hit.
        FinishHit(damage, protectsBottom: false);
        return false;
    }

    private void DamageBottle(int bottle)
    {
        // Breaks the chosen index, not the last one, so gaps can appear anywhere in the row.
        BreakItem(bottle, $"{ColorName(bottle)}Glass");
        CollectItem();
        PlayOnItems(Motion.Hit);
        AudioManager.PlayAudio("b_DRINKS_break2");
    }

    private void FinishHit(GridDamage damage, bool protectsBottom)
    {
        ScoreHit();
        boardManager.OverrideSimpleMatch();
        if (ClearNum > 0)
        {
            DamageView.Shake(ClearNum);
            return;
        }
        BreakBox(damage, protectsBottom);
        AudioManager.PlayAudio("b_DRINKS_break1");
    }
}
