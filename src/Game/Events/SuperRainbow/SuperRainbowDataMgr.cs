// Stub: the super rainbow never unlocks; only the members that other features call exist.

namespace Gemvault.Events;

/// <summary>The rainbow that a long win streak makes stronger.</summary>
public sealed class SuperRainbowDataMgr
{
    public static SuperRainbowDataMgr Instance => Stage.Current.Get<SuperRainbowDataMgr>();

    /// <summary>Every rainbow of the next level is a super rainbow.</summary>
    public bool BSuperRainbowActive { get; set; }

    /// <summary>The lost streak still has to be shown.</summary>
    public bool needShowIconDecrease => false;

    public void Initialize() { }

    public void StartShowIconDecrease() { }

    public bool needShowUnlockSuperRainbow { get; set; }
}
