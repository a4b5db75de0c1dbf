namespace Gemvault.Obstacles;

/// <summary>A vase that gets more cracks with every blow until it breaks; a match splashes it only once.</summary>
public sealed class Vase : Obstacle
{
    protected override HitRule HitRule => HitRule.SplashOnce;
    protected override string LookFile => "obstacles/vase";

    protected override DamageLook MakeDamageLook() => new(Look, "obstacles/vase", "vase", "vaseChips");

    protected override string ClickSound => $"b_VASE_click{ClearNum}";
    protected override string HitSound => $"b_VASE_break{ClearNum}";
}
