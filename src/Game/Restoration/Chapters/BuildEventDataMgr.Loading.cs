/*
 * Brings the saved chapter record into line with the configured chapters. Initialize must run
 * before AreaInfo is read, since it supplies the chapter list. It then takes one of three paths: a
 * new record, a conversion when EventActive is false, or a repair followed by adding the chapters
 * beyond maxSceneID. AnnounceChapter opens a chapter and raises updateFlag, which
 * NeedNewChapterPopup reads later.
 */
using Gemvault.Player;

namespace Gemvault.Restoration;

// Opening the record: a new one, the earlier form, a damaged one, and chapters that an update has appended.
public sealed partial class BuildEventDataMgr
{
    private const int StartTokens = 2;
    private const int DebugTokens = 20000;

    private int LastChapter => areaInfoList.Length - 1;

    public void Initialize(Area2InfoListSO[] buildEventConfigList)
    {
        areaInfoList = buildEventConfigList;
        if (!LoadEventData())
        {
            CreateRecord();
            updateFlag = UserDataManager.NextLevelID != 1;
            eventData.popupSceneID = updateFlag ? 0 : None;
            SaveEventData();
        }
        else if (!eventData.EventActive)
        {
            ConvertEarlierForm();
        }
        else
        {
            // The repair comes first, because the cost of appended chapters is added to the
            // maxToken it recomputes.
            RepairRecord();
            TakeAppendedChapters();
        }
    }

    public void ReInitialize_Test()
    {
        CreateRecord();
        eventData.tokenCount = DebugTokens;
    }

    public void DebugSwitchScene(int sceneID)
    {
        Stage.Current.Log.Info($"Scene{sceneID}");
        eventData.EventActive = true;
        eventData.EventActive2 = false;
        OpenChapter(sceneID);
        eventData.tokenCount = DebugTokens;
        eventData.maxToken = CostOfChapters(sceneID, LastChapter);
        eventData.popupSceneID = None;
    }

    /// <summary>
    /// Both ends are included. When first is one past last, the range is empty and the cost 0.
    /// </summary>
    private int CostOfChapters(int first, int last) => areaInfoList[first..(last + 1)].Sum(chapter => chapter.totalStar);

    private void CreateRecord()
    {
        eventData = new()
        {
            tokenCount = StartTokens,
            maxToken = CostOfChapters(0, LastChapter),
            maxSceneID = LastChapter,
        };
        OpenChapter(0);
    }

    private void TakeAppendedChapters()
    {
        if (eventData.tokenCount > eventData.maxToken || eventData.maxSceneID >= LastChapter)
            return;
        eventData.maxToken += CostOfChapters(eventData.maxSceneID + 1, LastChapter);
        eventData.maxSceneID = LastChapter;
        if (eventData.tokenCount != 0)
            eventData.popupSceneID = None;
        // A record that had ended points just past its chapter. If it ended at chapter 2 and
        // chapters 3 and 4 are appended, popupSceneID 3 equals sceneID 2 + 1, so chapter 3 opens.
        if (eventData.popupSceneID == eventData.sceneID + 1)
            AnnounceChapter(eventData.popupSceneID);
    }

    /// <summary>A first chapter in progress starts over; in every other case the next chapter opens.</summary>
    private void ConvertEarlierForm()
    {
        bool startsOver = eventData.sceneID == 0 && eventData.maxToken != 0 && eventData.tokenCount != 0;
        // With LastChapter 4, a stored 1 opens chapter 2, while 4 or anything higher gives 5 and
        // leads to SkipToEnd.
        int next = startsOver ? 0 : Math.Clamp(eventData.sceneID, None, LastChapter) + 1;
        eventData.EventActive = true;
        eventData.tokenCount = startsOver ? StartTokens : 0;
        eventData.maxToken = CostOfChapters(next, LastChapter);
        eventData.maxSceneID = LastChapter;
        if (next <= LastChapter)
            AnnounceChapter(next);
        else
            SkipToEnd();
    }

    private void AnnounceChapter(int sceneID)
    {
        updateFlag = true;
        eventData.popupSceneID = sceneID;
        OpenChapter(sceneID);
        SaveEventData();
    }

    private void SkipToEnd()
    {
        OpenChapter(LastChapter);
        // OpenChapter has just set a fresh stage array and the opening dialogue, so both are
        // overwritten after it. EndEvent derives popupSceneID from maxSceneID and therefore comes
        // last.
        Array.Fill(eventData.stageState, true);
        eventData.activeDialog = None;
        eventData.maxSceneID = LastChapter;
        EndEvent();
    }

    /// <summary>Fits the record to the configuration. It changes nothing in a sound record.</summary>
    private void RepairRecord()
    {
        // AreaInfo indexes by sceneID, so it must be in range before the stages are read.
        if (eventData.sceneID > LastChapter)
            SkipToEnd();
        eventData.sceneID = Math.Max(0, eventData.sceneID);
        eventData.maxSceneID = Math.Clamp(eventData.maxSceneID, eventData.sceneID, LastChapter);
        eventData.tokenCount = Math.Clamp(eventData.tokenCount, 0, DebugTokens);

        var stages = AreaInfo.areaStageInfos;
        Array.Resize(ref eventData.stageState, stages.Length);
        int unbuiltCost = stages.Where((_, id) => !IsBuilt(id)).Sum(stage => stage.buildCost);
        eventData.maxToken = unbuiltCost + CostOfChapters(eventData.sceneID + 1, eventData.maxSceneID);

        if (HasEnded)
            EndEvent();
        else if (eventData.popupSceneID != eventData.sceneID)
            eventData.popupSceneID = None;
        // Dialogue 3 belongs to stage 2 and stays only if that stage has a finishText.
        // OpeningDialog and None give a negative index and find no stage.
        bool isStageDialog = stages.ElementAtOrDefault(eventData.activeDialog - 1) is { finishText.Length: > 0 };
        if (!isStageDialog && eventData.activeDialog != BuildScene2SaveData.OpeningDialog)
            eventData.activeDialog = None;
    }
}
