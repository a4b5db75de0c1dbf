using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Which damage a piece takes only once.</summary>
[Flags]
public enum HitRule
{
    None = 0,

    /// <summary>Splash damage counts once for each <see cref="GridDamage.majorID"/>, however many matches are adjacent.</summary>
    SplashOnce = 1,

    /// <summary>Damage that reaches several of its cells counts once for each <see cref="GridDamage.id"/>.</summary>
    OncePerDamage = 2,
}

/// <summary>Records the damage that a piece has taken, to apply a <see cref="HitRule"/>.</summary>
public sealed class HitMemory(HitRule rule)
{
    private readonly HashSet<int> damageIDList = [];
    private readonly HashSet<int> damageMajorIDList = [];

    /// <summary>Records the damage; false when the rule rejects it as a repeat.</summary>
    public bool TryRecord(GridDamage damage)
    {
        if (rule.HasFlag(HitRule.OncePerDamage) && damageIDList.Contains(damage.id))
            return false;
        if (rule.HasFlag(HitRule.SplashOnce) && damage.type == GridDamageType.Adjacnet && damageMajorIDList.Contains(damage.majorID))
            return false;
        damageIDList.Add(damage.id);
        damageMajorIDList.Add(damage.majorID);
        return true;
    }

    public void Clear()
    {
        damageIDList.Clear();
        damageMajorIDList.Clear();
    }
}
