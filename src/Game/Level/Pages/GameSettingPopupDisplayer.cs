/*
 * Pauses a level with a hint switch, a continue button and a leave button that opens the quit
 * popup. The popup borrows the gear button that is passed in: UpdateDisplay lifts it into the
 * popup layer and shows its switches, and HideMe gives it back. Each showing must therefore be
 * followed by HideMe, or the gear keeps its raised layer and order.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The pause popup of a level. The <see cref="Game_SettingButton"/> that opened it stays in front and closes it again.</summary>
public sealed class GameSettingPopupDisplayer : PopupPage
{
    private const int InFront = 200;

    private readonly SettingRow hint = new("hint", "SettingPopup_Hint_Label", UserDataManager.SetHint, "ui/icon_hint");
    private readonly Game_SettingButton gear;

    public GameSettingPopupDisplayer(Game_SettingButton gear)
    {
        this.gear = gear;
        Name = "GameSettingPopup";
        Layer = Engine.Layer.PopupUICanvas;
        Order = 1;
        IsActive = false;
        var panel = new PopupPanel("GameSettingPopup_Title");
        panel.Rows.Add([
            hint,
            new Node(),
            new TextButton(Hue.Green, "Continue_Button") { Size = new(800, 164), clickEvent = OnClickCloseBtn },
            new TextButton(Hue.Blue, "GameSettingPopup_Leave_Button")
            {
                Icon = "ui/icon_quit",
                Size = new(800, 130),
                clickEvent = () => Flow.Run(PopupManager.ShowPopPageAsync("QuitPopup", jumpTo: true)),
            },
        ]);
        Children.Add(panel);
    }

    public override void ShowMe()
    {
        UpdateDisplay();
        base.ShowMe();
    }

    public void UpdateDisplay()
    {
        hint.SetValue(UserDataManager.HintOn);
        gear.ShowSwitches();
        gear.Layer = Engine.Layer.PopupUICanvas;
        gear.Order = InFront;
    }

    public override async Flow HideMe()
    {
        await base.HideMe();
        // Runs after the base has finished hiding, so the gear stays in front until then. Null
        // removes the overrides set by UpdateDisplay.
        gear.Layer = null;
        gear.Order = null;
        gear.subButtonGroup.FadeOut();
    }
}
