using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>Which blows a piece feels only once.</summary>
[Flags]
public enum HitRule
{
    None = 0,

    /// <summary>Matches of one step of play splash it once, however many stand beside it.</summary>
    SplashOnce = 1,

    /// <summary>A blow that reaches several of its cells counts once.</summary>
    BlowOnce = 2,
}

/// <summary>The blows that a piece has already felt.</summary>
public sealed class HitMemory(HitRule rule)
{
    private readonly HashSet<int> damageIDList = [], damageMajorIDList = [];

    /// <summary>Whether a blow counts. One that does is remembered.</summary>
    public bool Takes(GridDamage damage)
    {
        if (!IsNew(damage)) return false;
        Remember(damage);
        return true;
    }

    /// <summary>Whether a blow would count. For kinds that first look whether it does anything to them.</summary>
    public bool IsNew(GridDamage damage) =>
        !(rule.HasFlag(HitRule.BlowOnce) && damageIDList.Contains(damage.id))
        && !(rule.HasFlag(HitRule.SplashOnce) && damage.type == GridDamageType.Adjacnet && damageMajorIDList.Contains(damage.majorID));

    public void Remember(GridDamage damage)
    {
        damageIDList.Add(damage.id);
        damageMajorIDList.Add(damage.majorID);
    }

    public void Clear()
    {
        damageIDList.Clear();
        damageMajorIDList.Clear();
    }
}
