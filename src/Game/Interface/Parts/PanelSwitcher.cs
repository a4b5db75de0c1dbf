using Gemvault.Board;

namespace Gemvault.Interface;

/// <summary>Colours a panel for a level: blue for normal, purple for hard, red for super hard, gold for a reward level.</summary>
public class PanelSwitcher(PopupPanel panel) : AssetSwitcher
{
    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        var (picture, hue) = difficulty switch
        {
            DifficultyLevel.Hard => ("ui/panel_hard", Hue.Purple),
            DifficultyLevel.SuperHard => ("ui/panel_superhard", Hue.Red),
            _ => ("ui/panel", Hue.Blue),
        };
        Apply(picture, hue);
    }

    public override void SetDifficultyLevel(GameLevel gameLevel)
    {
        base.SetDifficultyLevel(gameLevel);
        if (gameLevel.levelType == GameLevel.Reward)
            Apply("ui/panel_gold", Hue.Yellow);
    }

    private void Apply(string picture, Hue hue)
    {
        panel.Body.Picture = picture;
        panel.Ribbon.Hue = hue;
    }
}
