namespace Gemvault.Obstacles;

/// <summary>A vase that cracks further with every hit. Splash damage counts once for each major id.</summary>
public sealed class Vase : Obstacle
{
    protected override HitRule HitRule => HitRule.SplashOnce;
    protected override string VisualFile => "obstacles/vase";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/vase", "vase", "vaseChips");

    protected override string ClickSound => $"b_VASE_click{ClearNum}";
    protected override string HitSound => $"b_VASE_break{ClearNum}";
}
