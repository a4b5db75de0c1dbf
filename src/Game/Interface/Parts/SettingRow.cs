namespace Gemvault.Interface;

/// <summary>Something that is on or off. Its picture follows the switch.</summary>
public sealed class SettingRow : ListRow
{
    private readonly SettingSlider slider;
    private readonly string onIcon,
        offIcon;

    /// <param name="name">Its name in reports, and of its pictures.</param>
    /// <param name="key">The key of the name that players read.</param>
    /// <param name="store">Keeps what the player has chosen, and acts on it.</param>
    /// <param name="icon">The one picture of a setting that has not got two.</param>
    public SettingRow(string name, string key, Action<bool> store, string? icon = null)
        : base(null, key)
    {
        (onIcon, offIcon) = (icon ?? $"ui/icon_{name}_on", icon ?? $"ui/icon_{name}_off");
        Right = slider = new SettingSlider
        {
            switchEvent = isOn =>
            {
                ButtonBase.ScreenModuleLog($"put{(isOn ? "on" : "off")}_{name}");
                store(isOn);
                ShowIcon(isOn);
            },
        };
    }

    /// <summary>Shows what is kept, without telling anybody.</summary>
    public void Show(bool isOn)
    {
        slider.SetValue(isOn);
        ShowIcon(isOn);
    }

    private void ShowIcon(bool isOn) => Icon = isOn ? onIcon : offIcon;
}
