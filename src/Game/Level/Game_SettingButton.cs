/*
 * Opens and closes the pause popup from the gear, and offers quick switches for sound, music and
 * vibration on a plate that unfolds to the left. Each switch flips its value in UserDataManager
 * and then redraws the icons from there, so the buttons hold no state of their own. The popup must
 * be assigned to targetPage before a click has any effect.
 */
using Gemvault.Board;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>
/// The gear in the bottom bar. It toggles the pause popup, and shows the audio and vibration switches while that is open.
/// </summary>
public sealed class Game_SettingButton : IconButton
{
    private const float SwitchSpacing = 146;
    private const float AppearSeconds = 0.25f;
    private const float AppearInterval = 0.05f;
    private static readonly Vector2 plateSize = new(598, 160);

    /// <summary>
    /// In all three sprite arrays index 0 is the icon for on and index 1 the one for off;
    /// UpdateDisplay relies on this order.
    /// </summary>
    private static readonly string[] soundSprites = ["ui/icon_sound_on", "ui/icon_sound_off"];
    private static readonly string[] musicSprites = ["ui/icon_music_on", "ui/icon_music_off"];
    private static readonly string[] vibrationSprites = ["ui/icon_vibration_on", "ui/icon_vibration_off"];

    /// <summary>
    /// The pivot on the right edge keeps that edge at X 80 while the plate changes width, so it
    /// grows only leftwards, at full width to 80 - 598 = -518.
    /// </summary>
    private readonly Sprite plate = new("ui/counter") { Pivot = new(1, 0.5f), X = 80 };
    private readonly IconButton soundButton;
    private readonly IconButton musicButton;
    private readonly IconButton vibrationButton;

    public Game_SettingButton()
        : base("ui/icon_settings")
    {
        Size = new(128, 128);
        IconRatio = 0.67f;
        clickEvent = OnClickSetBtn;
        screen_module_name = "settings";
        soundButton = Switch("Sound", SoundButton, 1);
        musicButton = Switch("Music", MusicButton, 2);
        vibrationButton = Switch("Vibration", VibrationButton, 3);
        subButtonGroup.Children.Add([plate, soundButton, musicButton, vibrationButton]);
        // Inserted as the first child so that the plate, which reaches across the gear's own area,
        // lies behind the gear's icon.
        Children.Insert(0, subButtonGroup);
    }

    /// <summary>The pause popup, which is already part of the scene.</summary>
    public GameSettingPopupDisplayer? targetPage { get; set; }

    /// <summary>The switches for sound, music and vibration.</summary>
    public Node subButtonGroup { get; } = new() { IsActive = false };

    public void OnClickSetBtn()
    {
        // Closing goes through the popup manager's current page, not through targetPage itself.
        if (targetPage is { IsActive: true })
            Flow.Run(PopupManager.CloseCurrentPageAsync());
        else if (targetPage is not null)
            Flow.Run(PopupManager.ShowPageAsync(targetPage));
    }

    /// <summary>Animates the switches in, one after the other.</summary>
    public void ShowSwitches()
    {
        UpdateDisplay();
        subButtonGroup.FadeIn();
        // Starts as a 160 by 160 square, because the one-argument vector sets both sides, and then
        // widens to 598.
        plate.Size = new(plateSize.Y);
        plate.ResizeTo(plateSize, AppearSeconds).Ease(Ease.OutCubic);
        foreach (var (i, button) in new[] { soundButton, musicButton, vibrationButton }.Index())
        {
            button.UniformScale = 0;
            // The delays are 0, 0.05 and 0.1 seconds, so the switch nearest the gear pops up first
            // and the last one is done after 0.35 seconds.
            button.ScaleTo(1, AppearSeconds).Ease(Ease.OutBack).Delay(i * AppearInterval);
        }
    }

    public void UpdateDisplay()
    {
        soundButton.Icon = soundSprites[UserDataManager.SoundOn ? 0 : 1];
        musicButton.Icon = musicSprites[UserDataManager.MusicOn ? 0 : 1];
        vibrationButton.Icon = vibrationSprites[UserDataManager.VibrationOn ? 0 : 1];
    }

    public void SoundButton()
    {
        UserDataManager.SetSound(!UserDataManager.SoundOn);
        UpdateDisplay();
    }

    public void MusicButton()
    {
        UserDataManager.SetMusic(!UserDataManager.MusicOn);
        UpdateDisplay();
    }

    /// <summary>Toggles vibration, and vibrates once as feedback when it is on.</summary>
    public void VibrationButton()
    {
        UserDataManager.SetVibration(!UserDataManager.VibrationOn);
        UpdateDisplay();
        GameBoardManager.instance.Vibrate();
    }

    /// <summary>
    /// Counts positions leftwards from the gear, starting at 1 because 0 would lie on the gear
    /// itself; index 3 gives X = -438, still within the plate.
    /// </summary>
    private static IconButton Switch(string name, Action toggle, int index) =>
        new()
        {
            Name = name,
            Size = new(128, 128),
            IconRatio = 0.62f,
            X = -SwitchSpacing * index,
            clickEvent = toggle,
        };
}
