using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A shell that opens in stages. While half open it ignores splash damage.</summary>
public sealed class Shell : Obstacle
{
    private const int HalfOpen = 2;

    protected override string VisualFile => "obstacles/shell";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/shell", "shell", "shellChips");

    protected override string ClickSound => $"b_SHELL_click{ClearNum}";
    protected override string HitSound => $"b_SHELL_break{ClearNum}";

    protected override bool AcceptsDamage(GridDamage damage) => damage.type != GridDamageType.Adjacnet || ClearNum != HalfOpen;
}
