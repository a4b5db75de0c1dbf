using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The large button that leads to the next level.</summary>
public class LevelButton : PopupButton
{
    private readonly Sprite body = new("ui/level_button") { Size = new(470, 200) };
    private readonly Label levelButtonText = new LightText(66, null, Hue.Green) { MaxWidth = 380 };
    private readonly Label difficultyText = new LightText(34) { MaxWidth = 300, Y = 46 };

    public LevelButton()
    {
        (Size, targetPageName) = (body.Size, "StartPopup");
        Children.Add([body, levelButtonText, difficultyText]);
    }

    public void UpdateDisplay()
    {
        var league = ChampionsLeagueDataMgr.Instance;
        if (league.activityState == EChampionsLeagueState.InActivity) levelButtonText.Say("Champions_Round", league.RoundIndex);
        else levelButtonText.Say("Level", UserDataManager.NextLevelID);

        int type = UserDataManager.MaxLevelReached ? 0 : UserDataManager.GameLevel?.levelType ?? 0;
        (string? key, body.Picture) = type switch
        {
            1 => ("Level_Hard", "ui/level_button_hard"),
            2 => ("Level_SuperHard", "ui/level_button_superhard"),
            _ => (null, "ui/level_button"),
        };
        difficultyText.IsActive = key is not null;
        difficultyText.Key = key;
        levelButtonText.Y = key is null ? 0 : -16;
    }

    protected override void OnShown() => UpdateDisplay();

    protected override void OnPointerClick(Pointer pointer)
    {
        if (UserDataManager.NextLevelID <= UserDataManager.MaxLevel || ChampionsLeagueDataMgr.Instance.activityState != EChampionsLeagueState.Normal)
        {
            base.OnPointerClick(pointer);
            return;
        }
        ClearTween();
        if (!CanClick()) return;
        PlayClick();
        PopupManager.PopupText(LocalizationUtil.GetTextTableString("ComingSoon"));
    }
}
