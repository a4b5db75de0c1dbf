using Gemvault.Events;

namespace Gemvault.Restoration;

/// <summary>The saved state of the story chapters.</summary>
public sealed class BuildScene2SaveData : EventRecord
{
    public const int None = -1;
    public const int OpeningDialog = 0;

    /// <summary>False only in a record of the earlier form, which knew a single chapter.</summary>
    public bool EventActive = true;

    /// <summary>A stage has been bought.</summary>
    public bool EventActive2;
    public int tokenCount;

    /// <summary>The cost of all that is still to build, and so the cap of <see cref="tokenCount"/>.</summary>
    public int maxToken;

    /// <summary>The current chapter, from 0.</summary>
    public int sceneID;

    /// <summary>The last chapter that <see cref="maxToken"/> includes.</summary>
    public int maxSceneID;

    /// <summary>The cost of the cheapest stage on offer.</summary>
    public int minCost;

    /// <summary>Which stages of the current chapter are built.</summary>
    public bool[] stageState = [];

    /// <summary>The dialogue still to be told: <see cref="None"/>, <see cref="OpeningDialog"/>, or that of a stage, from 1.</summary>
    public int activeDialog;

    /// <summary>The chapter to announce, or <see cref="None"/>. Once the last chapter is rewarded, the one after it.</summary>
    public int popupSceneID = None;
    public bool oldFlag;
}
