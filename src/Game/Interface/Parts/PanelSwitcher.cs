using Gemvault.Board;

namespace Gemvault.Interface;

/// <summary>Gives a panel the colours of the next level: blue, purple when it is hard, red when it is super hard, gold when it is a gift.</summary>
public class PanelSwitcher(PopupPanel panel) : AssetSwitcher
{
    public override void SetDifficultyLevel(DifficultyLevel difficulty) =>
        (panel.Body.Picture, panel.Ribbon.Hue) = difficulty switch
        {
            DifficultyLevel.Hard => ("ui/panel_hard", Hue.Purple),
            DifficultyLevel.SuperHard => ("ui/panel_superhard", Hue.Red),
            _ => ("ui/panel", Hue.Blue),
        };

    public override void SetDifficultyLevel(GameLevel gameLevel)
    {
        base.SetDifficultyLevel(gameLevel);
        if (gameLevel.levelType == GameLevel.Reward)
            (panel.Body.Picture, panel.Ribbon.Hue) = ("ui/panel_gold", Hue.Yellow);
    }
}
