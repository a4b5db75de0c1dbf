/*
 * Turns the saved record and the chapter's configuration into a scene of art pieces and purchase
 * buttons. LoadBuildSceneV2 must run before EnterCheck: it fills areaInfo and stageCanBuild, on
 * which the story, purchase and sound code depends. Pieces and buttons are tracked in two lists,
 * so that a reload can destroy them and a purchase can find them. The same loading path serves a
 * new chapter and the debug switches.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using static Gemvault.Restoration.Area2InfoListSO;

namespace Gemvault.Restoration;

/// <summary>The chapter screen: a little theatre that shows the current chapter, with a button for each stage on offer.</summary>
public sealed partial class BuildScene2 : Node
{
    private const int None = BuildScene2SaveData.None;

    private readonly BuildEventDataMgr model = BuildEventDataMgr.Instance;
    private readonly IChapterPage pageManager;
    private readonly List<BuildSkeleton2> skeletonList = [];
    private readonly List<BuildButton2> buttonList = [];
    private Area2InfoListSO areaInfo = new();
    private bool[] stageCanBuild = [];
    private int currentSceneID;
    private int tokenDisplayNum;

    /// <summary>True while a stage is built, a dialogue told or the chapter celebrated.</summary>
    public bool IsBusy => buildingStage != None || storyManager.IsActive || isRewarding;

    private BuildScene2SaveData Record => model.EventData;

    /// <summary>Builds the screen afresh for the current chapter.</summary>
    public void LoadBuildSceneV2()
    {
        areaInfo = model.AreaInfo;
        currentSceneID = Record.sceneID;
        buildingStage = None;
        if (Record.popupSceneID != None && !model.HasEnded)
        {
            Record.popupSceneID = None;
            model.SaveEventData();
        }
        title.Title.Key = areaInfo.nameText;
        ShowTokens();
        // Takes the built and total counts, such as 2 of 5, and the method that completes a
        // purchase once the bar has advanced.
        progressBar.Init(Record.stageState.Count(isBuilt => isBuilt), Record.stageState.Length, BuildCompleteCheck);
        backdrop.File = AssetBundleManager.Instance?.LoadSkeletonDataAsset(areaInfo.backdropAssetName);
        backdrop.Play(ChapterPicture.IdleClip, loop: true);

        // The old nodes are destroyed while the lists still hold them; clearing first would leave
        // them on the screen.
        foreach (var node in skeletonList.Concat<Node>(buttonList))
            node.Destroy();
        skeletonList.Clear();
        buttonList.Clear();
        // The order matters: the array needs its size before Offer writes to it, and LoadStage
        // reads the flags to choose buttons and hints.
        stageCanBuild = new bool[Record.stageState.Length];
        Offer(model.UpdateOffer());
        for (int stageID = 0; stageID < stageCanBuild.Length; stageID++)
            LoadStage(stageID);
        SortSkeleton();
        // A dialogue that is owed keeps the pins hidden until ExitStoryMode shows them.
        buttonRoot.IsActive = Record.activeDialog == None;
    }

    /// <summary>Runs when the player arrives: tells the dialogue that is owed, and starts the ambient sounds.</summary>
    public void EnterCheck()
    {
        if (!IsBusy)
        {
            ShowTokens();
            ResumeStory();
        }
        foreach (var loop in areaInfo.areaAudioInfos)
        {
            // An ordinary loop plays once its stage is built, and an inverted one only until then.
            // DoBuild2 makes the same switch at the moment of building.
            if (!isRewarding && model.IsBuilt(loop.stageID) != loop.invert)
                AudioManager.PlayLoopAudio(loop.audioName);
        }
        model.UpdateIcon?.Invoke();
    }

    public void DebugPrev()
    {
        if (Record.sceneID > 0)
            Flow.Run(DebugSwitchScene(Record.sceneID - 1));
    }

    public void DebugNext()
    {
        if (Record.sceneID < Record.maxSceneID)
            Flow.Run(DebugSwitchScene(Record.sceneID + 1));
    }

    /// <summary>
    /// The buttons stay locked through the load and EnterCheck; the using releases them even if a
    /// step throws.
    /// </summary>
    public async Flow DebugSwitchScene(int sceneID)
    {
        using var hold = ButtonBase.Hold();
        model.DebugSwitchScene(sceneID);
        await LoadWithBundle();
        EnterCheck();
    }

    private async Flow LoadWithBundle()
    {
        if (AssetBundleManager.Instance is { } bundles)
            await bundles.LoadBuildEventAsset();
        LoadBuildSceneV2();
    }

    /// <summary>
    /// The display is capped, but a purchase compares the full count: 12 tokens with a maxToken of
    /// 10 show as 10.
    /// </summary>
    private void ShowTokens()
    {
        tokenDisplayNum = Math.Min(Record.tokenCount, Record.maxToken);
        tokenCountText.Value = tokenDisplayNum;
    }

    private void Offer(int[] stageIDs)
    {
        foreach (int stageID in stageIDs)
            stageCanBuild[stageID] = true;
    }

    private void LoadStage(int stageID)
    {
        bool isBuilt = model.IsBuilt(stageID);
        if (stageCanBuild[stageID])
            CreateButton(stageID);
        foreach (var (key, entry) in EntriesOf(stageID))
        {
            // hideStage counts from 1, and 0 means that no stage removes the piece. A value of 3
            // removes it once stage 2 is built.
            bool isRemoved = entry.hideStage > 0 && model.IsBuilt(entry.hideStage - 1);
            // An Effect piece matches no case, so it appears only while DoBuild2 plays the
            // building.
            switch (entry.type)
            {
                case SkeletonAssetType.Old when !isBuilt:
                case SkeletonAssetType.New when isBuilt && !isRemoved:
                case SkeletonAssetType.Hint when stageCanBuild[stageID]:
                    CreatePiece(stageID, key, entry).LoadMe();
                    break;
                // One piece serves all three states: New when built, otherwise Hint when on offer,
                // otherwise Old.
                case SkeletonAssetType.SimpleGroup:
                    if (entry.hideStage > 0)
                        Stage.Current.Log.Info($"StageCheck:{entry.hideStage} {isRemoved}");
                    var ruin = stageCanBuild[stageID] ? SkeletonAssetType.Hint : SkeletonAssetType.Old;
                    if (!isRemoved)
                        CreatePiece(stageID, key, entry).LoadMe(isBuilt ? SkeletonAssetType.New : ruin);
                    break;
            }
        }
    }

    /// <summary>The art pieces that a stage names, each with its sort key. The first piece stands in for an unknown name.</summary>
    private IEnumerable<(int Key, AreaSkeletonInfo Entry)> EntriesOf(int stageID)
    {
        foreach (string name in areaInfo.areaStageInfos[stageID].stageSkeleton)
        {
            // An unknown name still yields an entry, with key -1, so the entries match the length
            // of stageSkeleton, from which buildingCount starts.
            int key = Array.FindIndex(areaInfo.areaSkeletonInfos, entry => entry.name == name);
            if (key < 0)
                Stage.Current.Log.Error($"Can't find {name}");
            yield return (key, areaInfo.areaSkeletonInfos[Math.Max(0, key)]);
        }
    }

    /// <summary>
    /// Appends without sorting, so the caller must run SortSkeleton after its batch.
    /// </summary>
    private BuildSkeleton2 CreatePiece(int stageID, int key, AreaSkeletonInfo entry)
    {
        var piece = BuildSkeleton2.From(entry.skeletonOverride);
        skeletonRoot.Children.Add(piece);
        piece.Init(stageID, key, entry);
        skeletonList.Add(piece);
        return piece;
    }

    private void CreateButton(int stageID)
    {
        var button = new BuildButton2 { Name = $"Stage{stageID}", buttonIndex = stageID };
        buttonRoot.Children.Add(button);
        button.Init(this, areaInfo.areaStageInfos[stageID]);
        buttonList.Add(button);
    }

    /// <summary>
    /// Destroyed pieces leave the list first, so they take no index. The highest SortingOrder gets
    /// index 0; the order of equal values is not guaranteed, since List.Sort is unstable.
    /// </summary>
    private void SortSkeleton()
    {
        skeletonList.RemoveAll(piece => piece.IsDestroyed);
        skeletonList.Sort((a, b) => b.SortingOrder.CompareTo(a.SortingOrder));
        foreach (var (index, piece) in skeletonList.Index())
            piece.Index = index;
    }
}
