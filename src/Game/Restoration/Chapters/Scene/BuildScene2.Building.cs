/*
 * Carries a purchase from the press to the next offer as a chain of callbacks. BuildCheck takes
 * the locks and starts the tokens; the shrunken button calls DoBuild2, which sets the pieces
 * going. Each piece reports to BuildCallback, and the last report sends a star to the progress
 * bar, which leads to BuildCompleteCheck. Until that method clears buildingStage, IsBusy blocks
 * another purchase.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using static Gemvault.Restoration.Area2InfoListSO;

namespace Gemvault.Restoration;

// Buying a stage: tokens fly, the pieces play, a star reaches the progress bar, and new stages are offered.
public sealed partial class BuildScene2
{
    private const float TokenInterval = 0.12f;
    private const float CompleteEffectStart = 0.75f;

    private int buildingStage = None;

    /// <summary>The pieces of <see cref="buildingStage"/> that have not reported yet.</summary>
    private int buildingCount;
    private ButtonHold? buildingHold;

    /// <summary>
    /// Valid only between BuildCheck, which sets buildingStage, and the end of BuildCompleteCheck,
    /// which clears it.
    /// </summary>
    private AreaStageInfo BuildingInfo => areaInfo.areaStageInfos[buildingStage];

    /// <summary>Buys a stage, and returns whether it did.</summary>
    public bool BuildCheck(int stageID, BuildButton2 buildButton)
    {
        // On a page that is sliding away, the pieces would stop before they have reported.
        if (IsBusy || !pageManager.IsInFront)
            return false;
        // Having exactly the price is enough. With 2 tokens and a cost of 3, the hint opens before
        // any state has changed.
        if (Record.tokenCount < areaInfo.areaStageInfos[stageID].buildCost)
        {
            ShowStarHint();
            return false;
        }
        // From here on IsBusy is true. The callback must be set before the tokens fly, since the
        // last of them triggers HideMe, which runs it.
        buildingStage = stageID;
        buildButton.destroyCallback = DoBuild2;
        buttonList.Remove(buildButton);
        stageCanBuild[stageID] = false;
        buildingHold = ButtonBase.Hold();
        pageManager.SlideLock();
        // Only flags the newly offered stages; their buttons and hints appear in
        // BuildCompleteCheck, after the building has played.
        Offer(model.BuyStage(stageID));
        ChapterAnalytics.StageBought(currentSceneID, stageID, areaInfo, Record.tokenCount);
        // Each name in stageSkeleton must lead to exactly one report, because the building ends
        // only when this count falls to 0.
        buildingCount = BuildingInfo.stageSkeleton.Length;
        Stage!.Log.Info($"BuildingCount:{buildingCount}");
        Flow.Run(DoBuild1(buildButton));
        AudioManager.PlayAudio("e_housefix_point_use");
        return true;
    }

    public static void ShowStarHint() => PopupManager.Show(ChapterPages.TokenHint, overlap: true);

    /// <summary>A hidden screen's pieces stand still, so the popup that has hidden it needs its buttons.</summary>
    protected override void OnHidden() => buildingHold?.Dispose();

    /// <summary>Flies the price into the button. The last token makes it shrink away.</summary>
    private async Flow DoBuild1(BuildButton2 buildingButton)
    {
        // Fixes tokenDisplayNum for the whole flight. If it is 4 and the price is 3, the counter
        // shows 6, 5 and 4 as the tokens leave. The price must be at least 1, for only the last
        // token calls HideMe.
        ShowTokens();
        for (int i = BuildingInfo.buildCost - 1; i >= 0; i--)
        {
            var token = new Build2FlyingObject(ChapterPages.Token, 84);
            Children.Add(token);
            token.Init(
                tokenCountText.Icon.WorldPosition,
                buildingButton.StarPos,
                i > 0 ? buildingButton.OnTokenHit : buildingButton.HideMe
            );
            tokenCountText.Value = tokenDisplayNum + i;
            await Flow.Delay(TokenInterval);
        }
    }

    private void DoBuild2()
    {
        Stage!.Log.Info($"{buildingStage}");
        AudioManager.PlayAudio(BuildingInfo.finishAudioOverride is { Length: > 0 } sound ? sound : "e_housefix_updating");
        foreach (var loop in areaInfo.areaAudioInfos.Where(loop => loop.stageID == buildingStage))
        {
            if (loop.invert)
                AudioManager.StopLoopAudio(loop.audioName);
            else
                AudioManager.PlayLoopAudio(loop.audioName);
        }
        // Collected before the new pieces are created. New and Effect pieces are left out, as the
        // loop below creates and starts those, so that no piece reports twice.
        var standing = skeletonList.FindAll(piece =>
            piece.BuildIndex == buildingStage && piece.Type is not (SkeletonAssetType.New or SkeletonAssetType.Effect)
        );
        foreach (var (key, entry) in EntriesOf(buildingStage))
        {
            if (entry.type is SkeletonAssetType.New or SkeletonAssetType.Effect)
                CreatePiece(buildingStage, key, entry).BuildMe(BuildCallback);
        }
        foreach (var piece in standing)
            piece.BuildMe(BuildCallback);
        // Gives the pieces just created their place among the others.
        SortSkeleton();
    }

    private void BuildCallback()
    {
        buildingCount--;
        Stage!.Log.Info($"BuildingCount:{buildingCount}");
        if (buildingCount == 0)
            BuildCompleteAnimation();
    }

    private void BuildCompleteAnimation()
    {
        AudioManager.PlayAudio("e_housefix_single_complete");
        // Zip stops at the shorter list: two positions play two of the three effects, and a fourth
        // position would be ignored.
        foreach (var (effect, position) in completeAnimations.Zip(BuildingInfo.completeEffectPosition))
        {
            effect.Position = position;
            effect.IsActive = true;
            effect.Play("animation", start: CompleteEffectStart);
        }
        var star = new Build2FlyingObject("ui/star", 110);
        Children.Add(star);
        // Starts at the first effect, which has just been moved. On landing, IncProgress advances
        // the bar, which then runs the BuildCompleteCheck it got in LoadBuildSceneV2.
        star.Init(completeAnimations[0].WorldPosition, progressBar.TextPos.WorldPosition, progressBar.IncProgress);
        // Reverse buffers the pieces before the first call, so OnBuildFinish may change
        // skeletonList without breaking the loop.
        foreach (var piece in skeletonList.Where(piece => !piece.IsDestroyed).Reverse())
            piece.OnBuildFinish(buildingStage);
    }

    /// <summary>Runs when the progress bar has advanced.</summary>
    private void BuildCompleteCheck()
    {
        for (int stageID = 0; stageID < stageCanBuild.Length; stageID++)
        {
            // A stage offered earlier still has its button, so only fresh offers get a button and
            // hint pieces.
            if (!stageCanBuild[stageID] || buttonList.Exists(button => button.buttonIndex == stageID))
                continue;
            CreateButton(stageID);
            foreach (var (key, entry) in EntriesOf(stageID).Where(found => found.Entry.type == SkeletonAssetType.Hint))
                CreatePiece(stageID, key, entry).LoadMe();
        }
        SortSkeleton();
        foreach (var piece in skeletonList.Where(piece => piece.Type == SkeletonAssetType.SimpleGroup && !model.IsBuilt(piece.BuildIndex)))
            piece.SwitchMe(stageCanBuild[piece.BuildIndex]);
        // The building's own hold and slide lock end before ResumeStory, because a dialogue or the
        // reward takes a slide lock of its own.
        buildingHold?.Dispose();
        pageManager.SlideUnlock();
        buildingStage = None;
        ResumeStory();
    }
}
