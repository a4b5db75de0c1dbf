namespace Gemvault.Engine;

/// <summary>Something that a click switches on or off. What that looks like is up to whoever hears of it.</summary>
public class Toggle : Node
{
    private bool isOn;

    public Toggle() => IsTouchable = true;

    public event Action<bool>? Changed;

    /// <summary>Setting it tells everybody who listens.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            Set(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Those of which one at most is on.</summary>
    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Members.Remove(this);
            field = value;
            value?.Members.Add(this);
            if (isOn)
                value?.Choose(this);
        }
    }

    /// <summary>Switches it without telling anybody.</summary>
    public void Set(bool value)
    {
        isOn = value;
        OnSwitched();
        if (value)
            Group?.Choose(this);
    }

    /// <summary>Called after every change, told or not.</summary>
    protected virtual void OnSwitched() { }

    protected internal override void OnPointerClick(Pointer pointer)
    {
        if (!isOn || Group is null)
            IsOn = !isOn;
    }
}

/// <summary>Toggles of which only one is on.</summary>
public sealed class ToggleGroup
{
    internal List<Toggle> Members { get; } = [];

    public Toggle? Chosen => Members.Find(toggle => toggle.IsOn);

    internal void Choose(Toggle chosen)
    {
        foreach (var toggle in Members.ToArray())
            if (toggle != chosen)
                toggle.IsOn = false;
    }
}
