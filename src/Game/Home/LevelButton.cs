using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home;

/// <summary>The large button that leads to the next level.</summary>
public sealed class LevelButton : PopupButton
{
    private const long SafeTimeToEnter = 3600;

    /// <summary>Where the level's number stands alone, and above a word about its difficulty.</summary>
    private static readonly float[] textPos = [-14, 3];

    private readonly Node face = new();
    private readonly Sprite body = new("ui/level_button") { Size = new(470, 212) };
    private readonly LightText levelButtonText = new(66, null, Hue.Green) { MaxWidth = 380 },
        difficultyText = new(36) { MaxWidth = 300, Y = -47 };
    private readonly DoubleHomeDisplayer doubleHomeDisplayer = new() { Y = 128, IsActive = false };
    private readonly Rays openEffect = new(12, 420, Theme.Glow.Fade(0.8f)) { IsActive = false };

    public LevelButton()
    {
        (Size, targetPageName) = (body.Size, "StartPopup");
        face.Children.Add([body, levelButtonText, difficultyText]);
        Children.Add([openEffect, face, doubleHomeDisplayer]);
    }

    private static ChampionsLeagueDataMgr League => ChampionsLeagueDataMgr.Instance;

    public void UpdateDisplay()
    {
        openEffect.IsActive = League.activityState == EChampionsLeagueState.UnLock;
        if (League.activityState == EChampionsLeagueState.InActivity)
            levelButtonText.Say("Champions_Round", League.RoundIndex);
        else
            levelButtonText.Say("Level", UserDataManager.NextLevelID);

        var (key, look, hue) = (UserDataManager.MaxLevelReached ? 0 : UserDataManager.GameLevel?.levelType) switch
        {
            GameLevel.Hard => ("Level_Hard", "_hard", Hue.Purple),
            GameLevel.SuperHard => ("Level_SuperHard", "_superhard", Hue.Red),
            _ => (null, "", Hue.Green),
        };
        body.Picture = $"ui/level_button{look}";
        levelButtonText.Style = difficultyText.Style = Theme.Light(hue);
        levelButtonText.Y = textPos[key is null ? 0 : 1];
        difficultyText.IsActive = key is not null;
        difficultyText.Key = key;
        doubleHomeDisplayer.IsActive = UserDataManager.InfiniteItem(RewardType.doubleTokenTime);
    }

    /// <summary>Sparks where something has arrived.</summary>
    public void ShowParticalEffect() => Particles.Play("arrive", this).UniformScale *= 1.6f;

    protected override void OnShown()
    {
        Beckon();
        UserDataManager.userDoubleTimeChange += UpdateDisplay;
        UpdateDisplay();
    }

    protected override void OnHidden() => UserDataManager.userDoubleTimeChange -= UpdateDisplay;

    protected override void OnPointerClick(Pointer pointer)
    {
        switch (League.activityState)
        {
            case EChampionsLeagueState.Normal when League.HasPlayedAll:
                Announce();
                break;
            case EChampionsLeagueState.UnLock:
                LeadIntoLeague();
                break;
            case EChampionsLeagueState.Reward or EChampionsLeagueState.Finished:
                Open("ChampionsLeagueMainPopup");
                break;
            default:
                base.OnPointerClick(pointer);
                break;
        }
    }

    /// <summary>Breathes, so that the eye finds it.</summary>
    private void Beckon()
    {
        Stage!.Tweens.Kill(face);
        face.UniformScale = 1;
        face.ScaleTo(1.03f, 1).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);
    }

    /// <summary>Every level has been played.</summary>
    private void Announce()
    {
        ClearTween();
        if (!CanClick())
            return;
        HomeSceneUIManager.PopupText(PopupText.CommonText.ComingSoon);
        PlayClick();
    }

    private void LeadIntoLeague()
    {
        ClearTween();
        bool hasBuiltAll = UserDataManager.CurrentSceneID >= UserDataManager.SceneCount && BuildManager.BuildSceneComplete;
        if (League.NextEndTime - SafeTimeToEnter < Stage!.Clock.Now)
            League.ShowChampOverTip();
        else
            Open(hasBuiltAll ? "ChampionsLeagueEnterPopup" : "ChampionsLeagueAreaPopup");
    }

    private void Open(string page)
    {
        ClearTween();
        if (CanClick())
            PopupManager.Show(page);
    }
}
