using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The screen on which stars are spent: a button for each building, the star count and the area's progress.</summary>
public sealed partial class BuildUIManager : Node, ILateStep
{
    private readonly List<BuildButton> buildButtons = [];
    private int buildingCount;

    /// <summary>The number of purchases whose token has not reached the progress bar yet.</summary>
    public static int BuildingCount => Stage.Current.Find<BuildUIManager>()?.buildingCount ?? 0;

    private static int TutorialStep => UserDataManager.Instance.GetCurGuideStep(GuideModelKey.BuildHome);

    /// <summary>Returns the button of a building, creating it on the first request. Buildings ask in their order.</summary>
    public BuildButton InstantiateBuildButton(int buildID)
    {
        if (buildButtons.Count <= buildID)
        {
            buildButtons.Add(new BuildButton { Name = $"Build{buildID}" });
            buttonLayer.Children.Add(buildButtons[^1]);
        }
        return buildButtons[buildID];
    }

    public async Flow ShowMe()
    {
        Stage!.Log.Info("ShowStart");
        progressBar.Init(BuildManager.SceneBuildCount, BuildManager.SceneBuildTotalCount, OnBuildComplete);
        UpdateStarCount();
        IsActive = true;
        dog.Sit();
        await ShowButtons();
        if (GuideManager.IsGuiding && TutorialStep == 0)
            ShowTutorial();
        Stage.Log.Info("ShowComplete");
    }

    /// <summary>For developers: shows the area's state after it was changed without a purchase.</summary>
    public void Refresh()
    {
        progressBar.Init(BuildManager.SceneBuildCount, BuildManager.SceneBuildTotalCount, OnBuildComplete);
        buildButtons.ForEach(button => button.ShowMe());
    }

    public Flow ShowButtons()
    {
        buildButtons.ForEach(button => button.ShowMe());
        return buttonArea.TweenIn();
    }

    public async Flow HideMe()
    {
        buildButtons.ForEach(button => button.HideMe());
        await buttonArea.TweenOut();
        IsActive = false;
    }

    /// <summary>Slides the bars away, while the screen goes on blocking input.</summary>
    public void HideMe2() => Flow.Run(buttonArea.TweenOut());

    public void UpdateStarCount() => starText.Value = UserDataManager.Stars;

    public void LockBuildButton(int buttonID) => buildButtons[buttonID].LockMe();

    public void UnlockBuildButton(int buttonID) => buildButtons[buttonID].UnlockMe();

    public void UpdateButtonVFX() => buildButtons.ForEach(button => button.UpdateVFX());

    /// <summary>Buys and presents a stage. In the short style purchases may overlap; in the long one all buttons go away.</summary>
    public async Flow DoBuild(BuildArea area)
    {
        bool isShortStyle = BuildManager.AssetVersion == 0;
        AudioManager.PlayAudio(isShortStyle ? "m_construct_process" : "m_construct_long_process");
        Vibration.SimpleVibrate(false);
        Stage!.Log.Info("DoBuild");
        buildingCount++;
        if (isShortStyle)
            LockBuildButton(area.AreaID);
        else
            buildButtons.ForEach(button => button.HideMe());

        Flow.Run(FlyStars(area, area.CurrentCost));
        var work = area.DoBuild(UpdateStarCount);
        Flow.Run(dog.WorkAt(area, work));
        await work;

        if (isShortStyle)
            UnlockBuildButton(area.AreaID);
        else
            buildButtons.ForEach(button => button.ShowMe());
        if (GuideManager.IsGuiding && TutorialStep == 1)
            EndTutorial();
        var token = new Build2FlyingObject("ui/icon_hammer_build", 110);
        Children.Add(token);
        token.Init(area.CenterPos, progressBar.TextPos.WorldPosition, progressBar.IncProgress);
        AudioManager.PlayAudio(isShortStyle ? "m_construct_finish" : "e_housefix_single_complete");
        BuildManager.BuildFinishLog();
    }

    /// <summary>Shows what the finished area will pay.</summary>
    public void ShowReward() =>
        PopupManager.ShowTip(
            new()
            {
                type = CommonTipType.Reward,
                tipDir = CommonTipDir.Auto,
                rewards = BuildManager.AreaCompleteRewards(),
                pos = rewardPos.WorldPosition,
                clickObj = rewardPos,
            }
        );

    /// <summary>Keeps the buttons at their buildings, which move when the window is resized.</summary>
    public void LateStep()
    {
        foreach (var button in buildButtons)
            if (button.Building is { } building)
                button.Position = ToLocal(building.ButtonPos);
    }

    private void OnBuildComplete()
    {
        buildingCount--;
        Stage!.Log.Info($"BuildComplete:{UserDataManager.totBuildStage}/{buildingCount}");
        if (BuildManager.BuildSceneComplete && buildingCount == 0)
            BuildManager.Instance.OnBuildAreaComplete();
    }

    /// <summary>Points at the first building and locks the others. If it can't, as without the area's art, the tutorial just ends.</summary>
    private void ShowTutorial()
    {
        var guide = GuideManager.Instance!;
        if (buildButtons is not [var guideBuildBtn, .. var others] || !guide.ShowGuide(GuideModelKey.BuildHome, 1, guideBuildBtn))
        {
            guide.StopGuiding();
            return;
        }
        others.ForEach(button => button.LockMe());
        buildButtons.ForEach(button => button.HideVFX());
    }

    private void EndTutorial()
    {
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.BuildHome, 2);
        GuideManager.Instance!.StopGuiding();
        buildButtons.ForEach(button => button.UnlockMe());
        UpdateButtonVFX();
    }
}
