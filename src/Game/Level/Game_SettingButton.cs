using Gemvault.Board;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The gear in the bar below the board: it makes a pause, and ends it again. Meanwhile it has switches beside it.</summary>
public sealed class Game_SettingButton : IconButton
{
    private const float Apart = 146,
        ComeSeconds = 0.25f,
        ComeInterval = 0.05f;
    private static readonly Vector2 plateSize = new(598, 160);

    private static readonly string[] soundSprites = ["ui/icon_sound_on", "ui/icon_sound_off"],
        musicSprites = ["ui/icon_music_on", "ui/icon_music_off"],
        vibrationSprites = ["ui/icon_vibration_on", "ui/icon_vibration_off"];

    private readonly Sprite plate = new("ui/counter") { Pivot = new(1, 0.5f), X = 80 };
    private readonly IconButton soundButton,
        musicButton,
        vibrationButton;

    public Game_SettingButton()
        : base("ui/icon_settings")
    {
        (Size, IconPart, clickEvent) = (new(128, 128), 0.67f, OnClickSetBtn);
        (soundButton, musicButton, vibrationButton) = (
            Switch("Sound", SoundButton, 1),
            Switch("Music", MusicButton, 2),
            Switch("Vibration", VibrationButton, 3)
        );
        subButtonGroup.Children.Add([plate, soundButton, musicButton, vibrationButton]);
        Children.Insert(0, subButtonGroup);
    }

    /// <summary>The page that it opens; it stands in the scene already.</summary>
    public GameSettingPopupDisplayer? targetPage { get; set; }

    /// <summary>The switches for sound, music and vibration.</summary>
    public Node subButtonGroup { get; } = new() { IsActive = false };

    public void OnClickSetBtn()
    {
        if (targetPage is { IsActive: true })
            Flow.Run(PopupManager.CloseCurrentPageAsync());
        else if (targetPage is not null)
            Flow.Run(PopupManager.ShowPageAsync(targetPage));
    }

    /// <summary>Lets the switches come out one after the other.</summary>
    public void ShowSwitches()
    {
        UpdateDisplay();
        subButtonGroup.Appear();
        plate.Size = new(plateSize.Y);
        plate.ResizeTo(plateSize, ComeSeconds).Ease(Ease.OutCubic);
        foreach (var (i, button) in new[] { soundButton, musicButton, vibrationButton }.Index())
        {
            button.UniformScale = 0;
            button.ScaleTo(1, ComeSeconds).Ease(Ease.OutBack).Delay(i * ComeInterval);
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

    /// <summary>Gives a taste of what was switched on.</summary>
    public void VibrationButton()
    {
        UserDataManager.SetVibration(!UserDataManager.VibrationOn);
        UpdateDisplay();
        GameBoardManager.instance.Vibrate();
    }

    private static IconButton Switch(string name, Action flip, int place) =>
        new()
        {
            Name = name,
            Size = new(128, 128),
            IconPart = 0.62f,
            X = -Apart * place,
            clickEvent = flip,
        };
}
