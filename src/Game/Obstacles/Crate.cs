namespace Gemvault.Obstacles;

/// <summary>
/// A wooden crate under up to three layers of iron. Any damage takes a layer, but splash damage counts once for each major id.
/// </summary>
public sealed class Crate : Obstacle
{
    protected override HitRule HitRule => HitRule.SplashOnce;

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/crate", "wood", "metal");

    protected override string ClickSound => ClearNum == 1 ? "b_BOX_click1" : "b_BOX_click2";
    protected override string HitSound => ClearNum == 0 ? "b_BOX_break1" : "b_BOX_break2";

    /// <summary>The picture that it rests in with its present layers; null outside 1 to 4.</summary>
    public string? GetIdleAnimation() => ClearNum is >= 1 and <= 4 ? $"obstacles/crate_{ClearNum}" : null;
}
