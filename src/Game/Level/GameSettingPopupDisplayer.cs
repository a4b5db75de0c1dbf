/*
 * Shows a level's settings as switch rows whose values are read from UserDataManager at each
 * opening, with buttons to continue or to go on to the quit popup. Opening also lifts the gear
 * button, which belongs to another node, into the popup layer. Closing gives the gear's layer and
 * order back, so ShowMe and HideMe must stay paired.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>The pause of a level: its switches, and the way out. The gear that opened it stays in sight and closes it.</summary>
public sealed class GameSettingPopupDisplayer : PopupPage
{
    /// <summary>
    /// Must exceed the popup's own order of 1 in the same layer, or the popup could cover the gear
    /// that closes it.
    /// </summary>
    private const int InFront = 200;

    private readonly SettingRow
        music = new("music", "SettingPopup_Music_Label", UserDataManager.SetMusic),
        sound = new("sound", "SettingPopup_Sound_Label", UserDataManager.SetSound),
        vibration = new("vibration", "SettingPopup_Vibration_Label", SetVibration),
        hint = new("hint", "SettingPopup_Hint_Label", UserDataManager.SetHint, "ui/icon_hint");

    private readonly Node buttonCanvas;

    /// <param name="buttonCanvas">The gear.</param>
    public GameSettingPopupDisplayer(Node buttonCanvas)
    {
        this.buttonCanvas = buttonCanvas;
        (Name, Layer, Order, IsActive) = ("GameSettingPopup", Engine.Layer.PopupUICanvas, 1, false);
        var panel = new PopupPanel("GameSettingPopup_Title");
        panel.Rows.Add([
            music, sound, vibration, hint, new Node(),
            new TextButton(Hue.Green, "Continue_Button") { Size = new(800, 164), clickEvent = OnClickCloseBtn },
            new TextButton(Hue.Blue, "GameSettingPopup_Leave_Button") { Icon = "ui/icon_quit", Size = new(800, 130), clickEvent = () => Flow.Run(PopupManager.ShowPopPageAsync("QuitPopup", jumpTo: true)) },
        ]);
        Children.Add(panel);
    }

    public override void ShowMe()
    {
        // Runs before the base call, so the popup doesn't appear with values from its last
        // opening.
        UpdateDisplay();
        base.ShowMe();
    }

    public void UpdateDisplay()
    {
        music.Show(UserDataManager.MusicOn);
        sound.Show(UserDataManager.SoundOn);
        vibration.Show(UserDataManager.VibrationOn);
        hint.Show(UserDataManager.HintOn);
        (buttonCanvas.Layer, buttonCanvas.Order) = (Engine.Layer.PopupUICanvas, InFront);
    }

    public override async Flow HideMe()
    {
        // The gear is lowered only after the closing has finished; resetting it earlier would drop
        // it behind the popup while that is still visible.
        await base.HideMe();
        (buttonCanvas.Layer, buttonCanvas.Order) = (null, null);
    }

    /// <summary>Gives a taste of what was switched on.</summary>
    public static void SetVibration(bool value)
    {
        // Stored first, so that the vibration is requested under the new setting.
        UserDataManager.SetVibration(value);
        GameBoardManager.instance.Vibrate();
    }
}
