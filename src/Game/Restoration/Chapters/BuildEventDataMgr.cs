using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The story chapters: every won level earns a token, and tokens buy the stages of the current chapter.</summary>
public sealed partial class BuildEventDataMgr : EventModel<BuildScene2SaveData>
{
    private const int None = BuildScene2SaveData.None;
    private const int MaxOfferedStages = 3;
    private const int CostWithoutOffer = 1000;
    private const int DebugGrant = 500;

    private Area2InfoListSO[] areaInfoList = [];

    /// <summary>A chapter has opened at this start of the game.</summary>
    private bool updateFlag;

    public BuildEventDataMgr()
        : base(EventType.BuildEvent) => UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;

    public static BuildEventDataMgr Instance => Stage.Current.Get<BuildEventDataMgr>();

    public BuildScene2SaveData EventData => eventData;
    public bool EventActive => eventData.EventActive;
    public bool EventActive2 => eventData.EventActive2;

    /// <summary>The current chapter.</summary>
    public Area2InfoListSO AreaInfo => areaInfoList[eventData.sceneID];

    /// <summary>Every stage of every chapter is bought.</summary>
    public bool BuildEventComplete => eventData.maxToken == 0;

    /// <summary>The last dialogue is told and the last reward given, too. Until then the player needs the chapter screen.</summary>
    public bool HasEnded => BuildEventComplete && eventData.popupSceneID > eventData.maxSceneID;
    public int CompletedChapters => eventData.sceneID + (BuildEventComplete ? 1 : 0);
    public bool ShowRedDot => eventData.tokenCount >= eventData.minCost;

    /// <summary>A token was earned and has not flown to the home button yet.</summary>
    public bool bNeedShowIconJump { get; set; }

    /// <summary>Redraws the home button.</summary>
    public Action? UpdateIcon { get; set; }

    /// <summary>The chapter that the new-chapter popup shows at this arrival; null if none is due.</summary>
    public int? AnnouncedChapter { get; set; }

    public void ResetIconJump() => bNeedShowIconJump = false;

    public void OnLevelFirstSuccess()
    {
        if (!EventActive)
            return;
        int tokens = eventData.tokenCount + (UserDataManager.DebugMode ? DebugGrant : 1);
        eventData.tokenCount = Math.Min(tokens, eventData.maxToken);
        bNeedShowIconJump = tokens <= eventData.maxToken;
        SaveEventData();
    }

    public bool IsBuilt(int stageID) => eventData.stageState[stageID];

    /// <summary>Returns the first three unbuilt stages whose prerequisites are built, and keeps the lowest of their costs.</summary>
    public int[] UpdateOffer()
    {
        var stages = AreaInfo.areaStageInfos;
        int[] offered =
        [
            .. Enumerable.Range(0, stages.Length).Where(id => !IsBuilt(id) && stages[id].requireStage.All(IsBuilt)).Take(MaxOfferedStages),
        ];
        eventData.minCost = offered.Select(id => stages[id].buildCost).Append(CostWithoutOffer).Min();
        return offered;
    }

    /// <summary>Pays for a stage and saves. Returns the stages on offer afterwards.</summary>
    public int[] BuyStage(int stageID)
    {
        var stage = AreaInfo.areaStageInfos[stageID];
        eventData.stageState[stageID] = true;
        eventData.tokenCount -= stage.buildCost;
        eventData.maxToken -= stage.buildCost;
        eventData.EventActive2 = true;
        if (stage.finishText.Length > 0)
            eventData.activeDialog = stageID + 1;
        int[] offered = UpdateOffer();
        Stage.Current.Log.Info($"MinCost:{eventData.minCost}");
        SaveEventData();
        UpdateIcon?.Invoke();
        return offered;
    }

    /// <summary>Completes a fully built chapter, once. Grant its reward in the same step, so that both are saved together.</summary>
    public bool CheckAreaFinish()
    {
        if (HasEnded || eventData.stageState.Contains(false))
            return false;
        if (BuildEventComplete)
            EndEvent();
        else
            OpenChapter(eventData.sceneID + 1);
        SaveEventData();
        return true;
    }

    public bool NeedNewChapterPopup()
    {
        Stage.Current.Log.Info($"popupSceneID{eventData.popupSceneID} maxToken{eventData.maxToken}");
        bool isNew = updateFlag;
        updateFlag = false;
        return eventData.popupSceneID != None && eventData.maxToken > 0 && (isNew || UserDataManager.FirstGameToday);
    }

    private void OpenChapter(int sceneID)
    {
        eventData.sceneID = sceneID;
        eventData.stageState = new bool[AreaInfo.areaStageInfos.Length];
        eventData.activeDialog = BuildScene2SaveData.OpeningDialog;
    }

    private void EndEvent()
    {
        eventData.tokenCount = 0;
        eventData.popupSceneID = eventData.maxSceneID + 1;
    }
}
