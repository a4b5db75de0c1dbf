namespace Gemvault.Interface;

/// <summary>A setting with its switch. Its picture shows too whether it is on.</summary>
public class SettingRow : ListRow
{
    private readonly string on, off;
    private readonly SettingSlider slider = new();

    /// <param name="on">Its picture while it is on.</param>
    /// <param name="set">Told when the player has switched it.</param>
    public SettingRow(string on, string off, string key, Action<bool> set) : base(on, key)
    {
        (this.on, this.off, Right) = (on, off, slider);
        slider.switchEvent = value =>
        {
            Icon = value ? on : off;
            set(value);
        };
    }

    /// <summary>Shows how it is set.</summary>
    public bool IsOn
    {
        set
        {
            slider.SetValue(value);
            Icon = value ? on : off;
        }
    }
}
