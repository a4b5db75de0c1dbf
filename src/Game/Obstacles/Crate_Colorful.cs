using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A crate that takes splash damage only from matches of its own colour. Blasts always damage it.</summary>
public sealed class Crate_Colorful : Obstacle
{
    private string Color => $"{Registered.pieceInsArgs.pieceColors}".ToLowerInvariant();

    protected override HitRule HitRule => HitRule.SplashOnce;

    protected override DamageView MakeDamageView() => new(Visual, $"obstacles/crate_{Color}", Color, "metal");

    protected override string ClickSound => ClearNum == 1 ? "b_BOX_click1" : "b_BOX_click2";
    protected override string HitSound => ClearNum == 0 ? "b_BOX_break1" : "b_BOX_break2";

    /// <summary>Ignores the level's colours: the colour comes from the registered kind.</summary>
    public override void InitializePiece(PieceSpawn spawn) => base.InitializePiece(spawn with { Colors = null });

    protected override bool AcceptsDamage(GridDamage damage) =>
        (damage.type != GridDamageType.Adjacnet || damage.color == PieceColors) && base.AcceptsDamage(damage);
}
