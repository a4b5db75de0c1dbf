using Gemvault.Board;

namespace Gemvault.Obstacles;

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
    private readonly HashSet<int> damageIDList = [],
        damageMajorIDList = [];

    /// <summary>Whether a blow counts. One that does is remembered.</summary>
    public bool Takes(GridDamage damage)
    {
        if (rule.HasFlag(HitRule.BlowOnce) && damageIDList.Contains(damage.id))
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
