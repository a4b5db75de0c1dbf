namespace Gemvault.Interface;

/// <summary>A list row with an on/off switch and an icon that follows it.</summary>
public sealed class SettingRow : ListRow
{
    private readonly SettingSlider slider;
    private readonly string onIcon;
    private readonly string offIcon;

    /// <param name="name">Its name in analytics events and in the file names of its icons.</param>
    /// <param name="key">The text key of its label.</param>
    /// <param name="store">Stores and applies the player's choice.</param>
    /// <param name="icon">A single icon for both states.</param>
    public SettingRow(string name, string key, Action<bool> store, string? icon = null)
        : base(null, key)
    {
        onIcon = icon ?? $"ui/icon_{name}_on";
        offIcon = icon ?? $"ui/icon_{name}_off";
        slider = new SettingSlider
        {
            switchEvent = isOn =>
            {
                ButtonBase.ScreenModuleLog($"put{(isOn ? "on" : "off")}_{name}");
                store(isOn);
                ShowIcon(isOn);
            },
        };
        Right = slider;
    }

    /// <summary>Shows a value without storing or logging it.</summary>
    public void SetValue(bool isOn)
    {
        slider.SetValue(isOn);
        ShowIcon(isOn);
    }

    private void ShowIcon(bool isOn) => Icon = isOn ? onIcon : offIcon;
}
