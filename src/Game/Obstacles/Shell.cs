using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A shell that opens, and then holds on to its pearl: half open it no longer minds the matches beside it.</summary>
public sealed class Shell : Obstacle
{
    private const int HalfOpen = 2;

    protected override string LookFile => "obstacles/shell";

    protected override DamageLook MakeDamageLook() => new(Look, "obstacles/shell", "shell", "shellChips");

    protected override string ClickSound => $"b_SHELL_click{ClearNum}";
    protected override string HitSound => $"b_SHELL_break{ClearNum}";

    protected override bool AcceptsDamage(GridDamage damage) => damage.type != GridDamageType.Adjacnet || ClearNum != HalfOpen;
}
