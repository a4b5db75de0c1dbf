using System.Globalization;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>A chain of free and paid gifts that are opened one after the other. Each half of the week has a chain of its own.</summary>
public sealed class EndlessPackEvent() : OfferEvent<EndlessPackEvent.EventData>(EventType.EndlessPack)
{
    /// <summary>The step at which a chain goes on after its last.</summary>
    private const int LoopIndex = 3;

    /// <summary>Raised after every claim.</summary>
    public event Action? onClaimSuccess;

    public static EndlessPackEvent? Instance => EventControlCenter.Get<EndlessPackEvent>();

    /// <summary>The id of the running chain, "1" or "2".</summary>
    public string ID => eventData.id;

    private static EndlessPackConfigSO eventConfig => Configs.Get<EndlessPackConfigSO>();

    private EndlessPackReward[] Chain => eventConfig.endlessRewards[eventData.rewardId];

    private EndlessPackReward Available => GetEndlessConfigByIndex(eventData.curClaimIndex);

    private string PopupName => ID == "1" ? ShopPages.Endless1 : ShopPages.Endless2;

    /// <summary>The rewards of a bundle; empty for an unknown id.</summary>
    public static CommonReward[] GetBundleRewards(int id) => eventConfig.bundleRewards.GetValueOrDefault(id, []);

    /// <summary>A step's rewards, with each bundle replaced by its contents.</summary>
    public static CommonReward[] Unpack(EndlessPackReward step) =>
        [.. step.rewards.SelectMany(reward => reward.type == RewardType.bundle ? GetBundleRewards(reward.value) : [reward])];

    /// <summary>The unix seconds of a local time such as "2030_3_4_6_0_0".</summary>
    public static long stringConvertToDateTime(string text) =>
        Clock.ToUnix(DateTime.ParseExact(text, "yyyy_M_d_H_m_s", CultureInfo.InvariantCulture));

    public override bool ActiveCheck()
    {
        bool hasRecord = LoadEventData();
        // The game was closed over the thanks for a purchase.
        if (eventData.isStepPaid)
            ClaimReward();
        if (UserDataManager.NextLevelID <= eventConfig.unlockLevel)
            return false;
        if (!hasRecord)
        {
            if (!ChangeTime())
                return false;
            bNeedShowFirstPopup = true;
            eventData.lastLogTime = Clock.Now;
        }
        else if (Clock.Now < eventData.startTime || Clock.Now > eventData.endTime)
        {
            if (!ChangeTime())
            {
                SaveEventData();
                return false;
            }
            // The phase's first day has begun: without this, the next arrival would show the popup a second time.
            eventData.lastLogTime = Clock.Now;
        }
        else if (EventTime.IsBeforeToday(eventData.lastLogTime))
        {
            eventData.lastLogTime = Clock.Now;
            eventData.bHasShowedPopup = false;
        }
        SaveEventData();
        bool hasPlayed = UserDataManager.Instance is { curSessionWinStreak: > 0 } or { curSessionLoseStreak: > 0 };
        bNeedShowFirstPopup |= hasPlayed && !eventData.bHasShowedPopup;
        return true;
    }

    public override void ShowMe(Node parent)
    {
        AddButton(parent, new EndlessPackHomeDisplayer(this));
        RefreshRedDot();
    }

    public override Flow StartCallback() => ShowIf(bNeedShowFirstPopup, PopupName);

    /// <summary>A step of the running chain; an empty one beyond its end.</summary>
    public EndlessPackReward GetEndlessConfigByIndex(int index) => Chain.ElementAtOrDefault(index) ?? new();

    /// <summary>The index of the step that is this many places after the available one.</summary>
    public int GetItemIndex(int offset)
    {
        int index = eventData.curClaimIndex + offset;
        return index < Chain.Length ? index : index % Chain.Length + LoopIndex;
    }

    public string GetLeftTimeStr() => EventTime.TextUntil(eventData.endTime);

    /// <summary>Grants the available free step. Call <see cref="ClaimReward"/> at once, so that both are saved together.</summary>
    public void ObtainReward() => UserDataManager.Instance.ObtainReward(Unpack(Available), LogEventRewardItemGetSource.endless_reward);

    /// <summary>Notes that the available step is bought. Call it before the purchase is saved.</summary>
    public void MarkPaid()
    {
        eventData.isStepPaid = true;
        SaveEventData();
    }

    /// <summary>Moves on from the available step, which has been granted or bought.</summary>
    public void ClaimReward()
    {
        EndlessPackAnalytics.StepClaimed(eventData, isPaid: Available.type == EndlessRewardType.Advance);
        if (eventData.curClaimIndex == 0)
            eventData.startCount++;
        eventData.curClaimIndex = GetItemIndex(1);
        eventData.isStepPaid = false;
        onClaimSuccess?.Invoke();
        HomeSceneUIManager.UpdateCoinCount();
        SaveEventData();
        RefreshRedDot();
    }

    public void OnClickEndlessIcon() => PopupManager.Show(PopupName);

    /// <summary>Notes that today's popup has been shown.</summary>
    public void OpenPopup()
    {
        eventData.bHasShowedPopup = true;
        SaveEventData();
    }

    private static bool IsInTimePhase((long Start, long End) phase) => phase.Start <= Clock.Now && Clock.Now < phase.End;

    private void RefreshRedDot() => displayer?.RefreshIcon(Available.type == EndlessRewardType.Free);

    /// <summary>Starts the record of the phase that is running; false in the gaps between the phases.</summary>
    private bool ChangeTime()
    {
        var weekdays = OfferWeek.GetFirstPhase(Clock.LocalNow);
        var weekend = OfferWeek.GetSecondPhase(Clock.LocalNow);
        Engine.Stage.Current.Log.Info($"The endless pack's phases of this week: {weekdays} and {weekend}");
        var (chain, phase) = IsInTimePhase(weekdays) ? (2, weekdays) : (1, weekend);
        if (!IsInTimePhase(phase))
            return false;
        eventData = new()
        {
            id = $"{chain}",
            rewardId = chain,
            startTime = phase.Start,
            endTime = phase.End,
            openCount = eventData.openCount + 1,
            startCount = eventData.startCount,
        };
        EndlessPackAnalytics.PhaseStarted(eventData);
        return true;
    }

    /// <summary>The saved record of the endless pack.</summary>
    public sealed class EventData : EventRecord
    {
        /// <summary><see cref="rewardId"/> as text.</summary>
        public string id = "1";

        /// <summary>The chain's key in <see cref="EndlessPackConfigSO.endlessRewards"/>.</summary>
        public int rewardId = 1;

        /// <summary>The phase, in unix seconds.</summary>
        public long startTime;
        public long endTime;

        /// <summary>The step that is available now.</summary>
        public int curClaimIndex;

        /// <summary>That step has been bought and granted, and the chain has yet to move on.</summary>
        public bool isStepPaid;

        /// <summary>The first check of the current day, in unix seconds.</summary>
        public long lastLogTime;
        public bool bHasShowedPopup;

        /// <summary>The phases that the player has entered.</summary>
        public int openCount;

        /// <summary>The phases in which the player has claimed a step.</summary>
        public int startCount;

        /// <summary>A record without a valid step or window counts as one whose phase is over.</summary>
        public override void Repair()
        {
            int steps = eventConfig.endlessRewards.GetValueOrDefault(rewardId, []).Length;
            bool isSound = curClaimIndex >= 0 && curClaimIndex < steps && (double)endTime - startTime < TimeSpan.FromDays(7).TotalSeconds;
            if (!isSound)
                (rewardId, curClaimIndex, startTime, endTime) = (1, 0, 0, 0);
            id = $"{rewardId}";
        }
    }
}
