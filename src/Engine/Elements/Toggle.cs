using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A switch that a click turns on or off. It has no visuals: subclasses and subscribers provide them.</summary>
public class Toggle : Node
{
    private bool isOn;

    public Toggle() => IsTouchable = true;

    public event Action<bool>? Changed;

    /// <summary>Changing it raises <see cref="Changed"/>.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Makes it a radio button: at most one toggle of a group is on.</summary>
    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Members.Remove(this);
            field = value;
            value?.Members.Add(this);
            if (isOn)
                value?.Select(this);
        }
    }

    /// <summary>Sets <see cref="IsOn"/> without raising <see cref="Changed"/>.</summary>
    public void SetSilently(bool value)
    {
        isOn = value;
        OnSwitched();
        if (value)
            Group?.Select(this);
    }

    /// <summary>Called after every change, including silent ones.</summary>
    protected virtual void OnSwitched() { }

    protected internal override Node? HoverTarget(Vector2 position) => this;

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

    public Toggle? Selected => Members.Find(toggle => toggle.IsOn);

    internal void Select(Toggle selected)
    {
        foreach (var toggle in Members.ToArray())
            if (toggle != selected)
                toggle.IsOn = false;
    }
}
