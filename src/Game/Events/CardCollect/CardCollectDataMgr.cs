// Stub: the card album never unlocks; only the members that other features call exist.

using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The phase of the card album's season.</summary>
public enum ECardCollectEventState
{
    Lock,
    NoWifi,
    Round1,
    Round2,
    Finished,
    WaitForNext,
}

/// <summary>The player's card album.</summary>
public sealed partial class CardCollectDataMgr
{
    public static CardCollectDataMgr Instance => Stage.Current.Get<CardCollectDataMgr>();

    public ECardCollectEventState State { get; set; }

    public static ECardCollectEventState EventState => Instance.State;

    /// <summary>True while cards can be collected or the full album is still shown.</summary>
    public static bool EventActive =>
        EventState is ECardCollectEventState.Round1 or ECardCollectEventState.Round2 or ECardCollectEventState.Finished;

    /// <summary>The running season; -1 for none.</summary>
    public static int SeasonID => -1;
    public static int SetsCompleted => 0;
    public static int CollectionCompleted => 0;

    /// <summary>The star levels (0 to 4) of opened packs that have not been shown yet.</summary>
    public static IReadOnlyCollection<int> PackQueue => [];

    /// <summary>True when an album has given this avatar frame.</summary>
    public static bool CheckFrameOwned(int frameID) => false;

    /// <summary>Opens a pack with <paramref name="starLevel"/> + 1 stars.</summary>
    public static void DrawCardTest(int starLevel, CardPackReward.CardPackSource source) { }

    public void Initialize(CardCollectEventConfigSO config) { }

    public void EventUnlockCheck() { }

    public bool DeckCompleteCheck() => false;

    public bool EventFinishCheck() => false;

    public CommonRewardParams EventFinish() => new();

    public bool EventEndPopupCheck() => false;

    public bool EventStartPopupCheck() => false;
}
