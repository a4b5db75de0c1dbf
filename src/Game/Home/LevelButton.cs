/*
 * Shows the next level or the league's round, and leads to the page that suits the league's state.
 * UpdateDisplay derives the whole look from League and UserDataManager; it runs when the button is
 * shown and, while it is shown, whenever the double-token time changes. Other changes need a call
 * from outside. A click is sorted by the same league state in OnPointerClick, which handles the
 * special cases itself and leaves the rest to PopupButton.
 */
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The large button that leads to the next level.</summary>
public sealed class LevelButton : PopupButton
{
    /// <summary>The level number's Y without, and with, a difficulty label below it.</summary>
    private static readonly float[] textPos = [-14, 3];

    /// <summary>
    /// Holds the parts that pulse. The rays and the double-token display are its siblings, so they
    /// keep their scale.
    /// </summary>
    private readonly Node content = new();
    private readonly Sprite body = new("ui/level_button") { Size = new(470, 212) };
    private readonly LightText levelButtonText = new(66, null, Hue.Green) { MaxWidth = 380 };
    private readonly LightText difficultyText = new(36) { MaxWidth = 300, Y = -47 };
    private readonly DoubleHomeDisplayer doubleHomeDisplayer = new() { Y = 128, IsActive = false };
    private readonly Rays openEffect = new(12, 420, Theme.GlowGold, Blend.Normal) { IsActive = false };

    public LevelButton()
    {
        Size = body.Size;
        targetPageName = "StartPopup";
        content.Children.Add([body, levelButtonText, difficultyText]);
        Children.Add([openEffect, content, doubleHomeDisplayer]);
    }

    private static ChampionsLeagueDataMgr League => ChampionsLeagueDataMgr.Instance;

    public void UpdateDisplay()
    {
        openEffect.IsActive = League.activityState == EChampionsLeagueState.UnLock;
        // Only a running league shows its round. In the other states, UnLock included, the caption
        // is the next level's number.
        if (League.activityState == EChampionsLeagueState.InActivity)
            levelButtonText.SetKey("Champions_Round", League.RoundIndex);
        else
            levelButtonText.SetKey("Level", UserDataManager.NextLevelID);

        // The key also serves as the sign that there is a label. Types other than Hard and
        // SuperHard, and a missing GameLevel, give a null key and the plain green button.
        var (key, suffix, hue) = (UserDataManager.HasLevelToPlay ? UserDataManager.GameLevel?.levelType : 0) switch
        {
            GameLevel.Hard => ("Level_Hard", "_hard", Hue.Purple),
            GameLevel.SuperHard => ("Level_SuperHard", "_superhard", Hue.Red),
            _ => (null, "", Hue.Green),
        };
        body.Picture = $"ui/level_button{suffix}";
        levelButtonText.Style = Theme.Light(hue);
        difficultyText.Style = Theme.Light(hue);
        // With a label the number moves up from -14 to 3, which makes room for the text at -47.
        levelButtonText.Y = textPos[key is null ? 0 : 1];
        difficultyText.IsActive = key is not null;
        difficultyText.Key = key;
        doubleHomeDisplayer.IsActive = UserDataManager.InfiniteItem(RewardType.doubleTokenTime);
    }

    /// <summary>Plays the arrival sparks on the button.</summary>
    public void ShowParticalEffect() => Particles.Play("arrive", this).UniformScale *= 1.6f;

    protected override void OnShown()
    {
        StartPulse();
        // Paired with the removal in OnHidden, so a hidden button isn't updated. The call that
        // follows catches up on changes made while it was hidden.
        UserDataManager.userDoubleTimeChange += UpdateDisplay;
        UpdateDisplay();
    }

    protected override void OnHidden() => UserDataManager.userDoubleTimeChange -= UpdateDisplay;

    protected override void OnPointerClick(Pointer pointer)
    {
        switch (League.activityState)
        {
            // The guard matters: in the Normal state with levels left, the click falls through to
            // the default case.
            case EChampionsLeagueState.Normal when League.HasPlayedAll:
                ShowComingSoon();
                break;
            case EChampionsLeagueState.UnLock:
                OpenLeagueEntry();
                break;
            case EChampionsLeagueState.Reward or EChampionsLeagueState.Finished:
                Open(ChampionsLeaguePages.Ranking);
                break;
            default:
                base.OnPointerClick(pointer);
                break;
        }
    }

    private void StartPulse()
    {
        // A pulse from an earlier showing has to go first, or two tweens would scale the same
        // node. Since it may have stopped at, say, 1.02, the scale is set back to 1 before the new
        // one starts.
        Stage!.Tweens.Kill(content);
        content.UniformScale = 1;
        content.ScaleTo(1.03f, 1).Oscillate();
    }

    /// <summary>Says "coming soon", for a player who has finished every level.</summary>
    private void ShowComingSoon()
    {
        ClearTween();
        if (!CanClick())
            return;
        HomeSceneUIManager.PopupText(PopupText.CommonText.ComingSoon);
        PlayClick();
    }

    /// <summary>
    /// Lateness is checked before the areas, so a player who comes too late gets the tip even if
    /// areas are still unbuilt.
    /// </summary>
    private void OpenLeagueEntry()
    {
        ClearTween();
        if (League.IsTooLateToEnter)
            League.ShowChampOverTip();
        else
            Open(ChampionsLeagueDataMgr.HasBuiltAll ? ChampionsLeaguePages.Entry : ChampionsLeaguePages.AreasFirst);
    }

    private void Open(string page)
    {
        ClearTween();
        if (CanClick())
            PopupManager.Show(page);
    }
}
