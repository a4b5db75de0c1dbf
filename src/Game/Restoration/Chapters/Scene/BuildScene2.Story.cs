using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Restoration;

// The dialogues, and the reward and celebration of a finished chapter.
public sealed partial class BuildScene2
{
    private const int OpeningTextID = 1;

    /// <summary>The number of the dialogue being told, for analytics.</summary>
    private int textID = None;
    private bool isRewarding;

    public static CommonReward[] DefaultRewards => Configs.Get<ChapterConfig>().defaultRewards_Dynamic.GetRewards();

    /// <summary>Tells the dialogue that is owed.</summary>
    public void EnterStoryMode()
    {
        pageManager.SlideLock();
        var stage = areaInfo.areaStageInfos.ElementAtOrDefault(Record.activeDialog - 1);
        textID = stage?.textID ?? OpeningTextID;
        storyManager.SetText(stage?.finishText ?? areaInfo.enterText);
        UIRoot.IsActive = false;
        buttonRoot.IsActive = false;
        Flow.Run(storyManager.ShowMe(hideAnimation: model.BuildEventComplete));
        ChapterAnalytics.DialogStarted(currentSceneID, textID);
    }

    public void ExitStoryMode(bool skipExit)
    {
        UIRoot.IsActive = true;
        buttonRoot.IsActive = true;
        if (Record is { sceneID: 0, activeDialog: BuildScene2SaveData.OpeningDialog })
            buttonList.Find(button => button.buttonIndex == 0)?.ShowGuide();
        Record.activeDialog = None;
        model.SaveEventData();
        model.UpdateIcon?.Invoke();
        ChapterAnalytics.DialogClosed(currentSceneID, textID, skipExit);
        pageManager.SlideUnlock();
        ResumeStory();
    }

    public void ShowReward() =>
        PopupManager.ShowTip(
            new()
            {
                type = CommonTipType.Reward,
                rewards = DefaultRewards,
                pos = rewardPos.WorldPosition,
                clickObj = rewardPos,
            }
        );

    /// <summary>Goes on with whatever is due: a dialogue, or the end of the chapter.</summary>
    private void ResumeStory()
    {
        // Both lock the pager, which would hold the player on another page for good. They wait for the return to this one.
        if (pageManager is BuildEventPageManager { IsInFront: false })
            return;
        if (Record.activeDialog != None)
            EnterStoryMode();
        else if (model.CheckAreaFinish())
            BuildReward();
    }

    private void BuildReward()
    {
        isRewarding = true;
        pageManager.SlideLock();
        var rewards = DefaultRewards;
        UserDataManager.Instance.ObtainReward(rewards, LogEventRewardItemGetSource.SAVE_reward);
        ChapterAnalytics.ChapterCompleted(currentSceneID, tokenDisplayNum);
        HomeSceneUIManager.DeckCompleteDelayCheck = true;
        PopupManager.SetNeedAwaitClose();
        PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.BuildEventReward, rewards = rewards });
        Flow.Run(BuildComplete());
    }

    private async Flow BuildComplete()
    {
        // In a popup of its own, the screen is back before all popups are closed.
        await Flow.Until(() => !PopupManager.IsNeedAwaitClose() || !PopupManager.IsBusy && PopupManager.CurrentPage == pageManager);
        AudioManager.StopBGM();
        AudioManager.StopAllLoopAudio();
        AudioManager.PlayAudio("e_housefix_chapter_complete");
        await ShowCongratulation();
        pageManager.SlideUnlock();
        pageManager.SwitchToList();
        model.UpdateIcon?.Invoke();
        if (!model.BuildEventComplete)
            await LoadWithBundle();
        isRewarding = false;
        // After a slow load, the player may have opened the next chapter already.
        if (IsShown && pageManager.IsInFront && !PopupManager.IsBusy)
            EnterCheck();
    }

    private async Flow ShowCongratulation()
    {
        using var hold = ButtonBase.Hold();
        congratsImage.Picture = areaInfo.finishImage;
        UIRoot.IsActive = false;
        await congratsDisplayer.ShowMe(noAudio: true);
        UIRoot.IsActive = true;
    }
}
