/*
 * Keeps the state of one building and turns a tap into a purchase. LoadMe sets picture, stage,
 * prices and button; a tap goes through BuildCheck to BuildManager, which checks the stars and has
 * the build screen carry out the purchase. DoBuild saves the new stage first and only then plays
 * the construction clip. In review mode LoadMe returns early, without creating a button or reading
 * the player's progress.
 */
using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>One building of an area, with its origin at its foot: its stage, its prices and the purchase of the next stage.</summary>
public sealed class BuildArea : Node
{
    private const int LastStage = BuildManager.StagesPerBuilding;
    private const float ShortStyleStart = 0.75f;
    private const float ShortStyleSeconds = 0.5f;
    private const float LongStyleStart = 0.25f;
    private const float ClipEnd = 10000;
    private const float CenterHeight = 135;

    /// <summary>The foot on a building's picture, from its top left.</summary>
    private static readonly Vector2 foot = new(210, 320);

    private readonly Puppet buildingTest = new();
    private readonly Puppet buildVFX = new("areas/construction");
    private readonly Node particles = new();
    private int buildID;
    /// <summary>
    /// Runs from 0, a ruin, to LastStage. The clip names and the emitters depend on it, so it must
    /// be set before they are played or shown.
    /// </summary>
    private int areaStage;
    private int nextStage = -1;
    private int[] buildCost = [];
    private BuildButton? myButton;
    private BuildingInfo layout;
    private bool completeFlag;

    public BuildArea() => Children.Add([buildingTest, particles, buildVFX]);

    public int AreaID => buildID;
    public BuildButton? BuildButton => myButton;

    /// <summary>The price of the next stage.</summary>
    public int CurrentCost => nextStage >= 1 && nextStage <= buildCost.Length ? buildCost[nextStage - 1] : buildCost[^1];
    /// <summary>
    /// The stage test must stay first: a building loaded only for review has no prices, and reading
    /// CurrentCost would then fail.
    /// </summary>
    public bool CanBuild => areaStage < LastStage && UserDataManager.Stars >= CurrentCost;

    /// <summary>The world position of the building's middle.</summary>
    public Vector2 CenterPos => ToWorld(new(0, CenterHeight));
    public Vector2 ButtonPos => ToWorld(new(layout.ButtonOffset.X, layout.ButtonOffset.Y));
    public Vector2 ButtonStarPos => myButton?.StarPos ?? ButtonPos;

    /// <summary>The smoke and glitter that come with its stages.</summary>
    public AreaLife.Emitter[] Emitters { get; set; } = [];

    public void LoadMe(int buildID, AssetBundle bundle, BuildingInfo info, bool reviewMode)
    {
        this.buildID = buildID;
        layout = info;
        IsActive = true;
        buildingTest.File = bundle.LoadAsset(info.assetName);
        buildVFX.Play("animation", start: ClipEnd);
        if (reviewMode)
        {
            ShowForReview();
            return;
        }
        myButton = BuildManager.InstantiateBuildButton(buildID);
        myButton.clickEvent = BuildCheck;
        myButton.Building = this;
        areaStage = Math.Min(UserDataManager.BuildStage[buildID], LastStage);
        // Must be set before CalcNextStage, which reads it. The fallback applies when the layout
        // carries no prices.
        buildCost = info.buildCost ?? [1, 2, 3];
        CalcNextStage();
        // ResetMe sets clip, emitters and button itself, so this branch ends here. PlayIdle would
        // ask for a stage 0 clip.
        if (areaStage <= 0)
        {
            ResetMe();
            return;
        }
        PlayIdle();
        ShowEmitters();
        myButton.SetStage(areaStage, CurrentCost, force: true);
    }

    public void UnloadMe()
    {
        buildingTest.File = null;
        particles.Children.Clear();
        IsActive = false;
    }

    /// <summary>Handles a tap on its button.</summary>
    public void BuildCheck()
    {
        if (areaStage == LastStage)
            return;
        // Filled in before the purchase starts, because DoBuild changes the stage and the price.
        UserDataManager.LevelLog.area_build = $"{buildID}_{areaStage + 1}";
        UserDataManager.LevelLog.area_hammernum = CurrentCost;
        BuildManager.BuildCheck(this, CurrentCost);
        if (!GuideManager.IsGuiding)
            return;
        GuideManager.Instance!.OverGuide(false);
        HomeSceneUIManager.LogTutorial("tutorial_complete", "build");
    }

    /// <summary>Saves the next stage, then animates it. Without <paramref name="updateStarDisplay"/> it is free.</summary>
    public async Flow DoBuild(Action? updateStarDisplay)
    {
        if (areaStage == LastStage)
            return;
        if (updateStarDisplay is null)
        {
            // A free stage is not saved at once and does not trigger the area rewards.
            UserDataManager.UpdateBuildStage(buildID, nextStage, instantSave: false);
        }
        else
        {
            UserDataManager.CostStar(buildID, nextStage, CurrentCost, instantSave: true);
            // Checked after CostStar, so that the stage just bought can count towards completion.
            if (BuildManager.BuildSceneComplete)
                BuildManager.Instance.GrantAreaRewards();
            updateStarDisplay();
        }
        // Updated before the wait, so that a tap during the animation meets the new stage and
        // price, and so that PlayAppear picks the clip of the new stage.
        areaStage = nextStage;
        CalcNextStage();
        myButton!.SetStage(areaStage, CurrentCost, force: false);
        await PlayConstruction();
        ShowEmitters();
    }

    /// <summary>Turns it back into a ruin.</summary>
    public void ResetMe()
    {
        areaStage = 0;
        CalcNextStage();
        UserDataManager.UpdateBuildStage(buildID, 0, instantSave: false);
        buildingTest.Play("ani_build_1_null");
        ShowEmitters();
        myButton!.SetStage(0, CurrentCost, force: true);
    }

    /// <summary>Describes it for a layout file.</summary>
    public BuildingInfo SaveMe() => layout with { transformParent = Parent!.Name, VFXOffset = default, buildCost = null };

    private void CalcNextStage()
    {
        // Steps over stages that are built together with a later one. With prices 2, -1, 5 and
        // stage 1, one price is skipped and the result is 1 + 1 + 1 = 3, which costs 5. At stage 3
        // it gives 4, past the end, and CurrentCost falls back to the last price.
        nextStage = areaStage + buildCost.Skip(areaStage).TakeWhile(cost => cost == BuildManager.SkippedStage).Count() + 1;
        Stage.Current.Log.Info($"Area {buildID + 1} NextStage: {nextStage}");
    }

    private void ShowForReview()
    {
        areaStage = LastStage;
        // BuildManager stores the review version before it loads the view, and this relies on that
        // order. Versions other than 0 and 1 start no clip here.
        if (BuildManager.ReviewAssetVersion == 1)
            PlayAppear(LongStyleStart);
        else if (BuildManager.ReviewAssetVersion == 0)
            PlayIdle();
        ShowEmitters();
    }

    private async Flow PlayConstruction()
    {
        // Version 0 waits a fixed half second, version 1 waits for the clip, and any other version
        // returns at once.
        if (BuildManager.AssetVersion == 0)
        {
            BuildManager.Instance.BuildUIManager.UpdateButtonVFX();
            _ = PlayAppear(ShortStyleStart);
            _ = buildVFX.Play("animation", start: ShortStyleStart);
            await Flow.Delay(ShortStyleSeconds);
        }
        else if (BuildManager.AssetVersion == 1)
        {
            // Cleared before the clip starts, since a value left from the previous build would end
            // the wait immediately.
            completeFlag = false;
            var appear = PlayAppear(LongStyleStart).OnEvent(OnAnimationEventComplete).OnEnd(OnAnimationComplete);
            _ = buildVFX.Play("animation", start: LongStyleStart);
            // A clip that does not run must not keep the screen locked.
            await Flow.Until(() => completeFlag || buildingTest.Current != appear || !IsShown);
        }
    }

    /// <summary>
    /// The name is not checked: the first event ends the wait, even if the clip is still running.
    /// </summary>
    private void OnAnimationEventComplete(string eventName) => completeFlag = true;

    /// <summary>Ends the wait for a clip that has no event.</summary>
    private void OnAnimationComplete() => completeFlag = true;

    private ClipRun PlayAppear(float start)
    {
        // Stage 2 plays ani_build_2_appear and then loops ani_build_2_idle. The returned run is
        // the first clip, which PlayConstruction compares with the current one to notice an
        // interruption.
        var appear = buildingTest.Play($"ani_build_{areaStage}_appear", start: start);
        buildingTest.Queue($"ani_build_{areaStage}_idle", loop: true);
        return appear;
    }

    private void PlayIdle() => buildingTest.Play($"ani_build_{areaStage}_idle", loop: true);

    private void ShowEmitters()
    {
        // Rebuilt from nothing, so repeated calls do not double the particles.
        particles.Children.Clear();
        // Converts from the picture's top left, with y downwards, to the foot, with y upwards: a
        // point at (250, 100) lands at (40, 220).
        foreach (var emitter in Emitters.Where(emitter => areaStage >= emitter.fromStage))
            particles.Children.Add(new Particles(emitter.style) { Position = new(emitter.at.X - foot.X, foot.Y - emitter.at.Y) });
    }
}
