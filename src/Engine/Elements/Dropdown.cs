using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// Chooses one of several options from a list that opens below it. It has no visuals: a subclass shows the value and makes the rows.
/// A click beside the list or <see cref="Key.Back"/> closes it without a choice.
/// </summary>
public abstract class Dropdown : Node, IStep
{
    /// <summary>Large enough to cover the screen from anywhere on it.</summary>
    private static readonly Vector2 blockerSize = new(10_000);

    private Node? popup;

    protected Dropdown(IReadOnlyList<string> options)
    {
        Options = options;
        IsTouchable = true;
    }

    /// <summary>Raised when the player chooses another option.</summary>
    public event Action<int>? Changed;

    public IReadOnlyList<string> Options { get; }
    public bool IsOpen => popup is not null;

    /// <summary>The index of the chosen option. Setting it does not raise <see cref="Changed"/>.</summary>
    public int Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, Options.Count - 1);
            ShowValue();
        }
    }

    public void Step()
    {
        if (Stage!.Input.WasPressed(Key.Back))
            Close();
    }

    protected abstract void ShowValue();

    /// <summary>Makes the empty list, with its background and padding.</summary>
    protected abstract Column MakeList();

    /// <summary>Makes the visuals of an option's row, with their size.</summary>
    protected abstract Node MakeRow(int index);

    protected override void OnStart() => ShowValue();

    protected override void OnHidden() => Close();

    protected internal override Node? HoverTarget(Vector2 position) => this;

    protected internal override void OnPointerClick(Pointer pointer) => Open();

    private void Open()
    {
        var blocker = new TouchArea { Size = blockerSize };
        blocker.Down += _ => Close();
        var list = MakeList();
        list.Pivot = new(0.5f, 1);
        list.Position = new(Bounds.Center.X, Bounds.Min.Y);
        list.Children.Add(Enumerable.Range(0, Options.Count).Select(MakeChoice));
        popup = new Node { Layer = Engine.Layer.PopupUICanvas, Children = { blocker, list } };
        Children.Add(popup);
    }

    private Node MakeChoice(int index)
    {
        var row = MakeRow(index);
        var choice = new TouchArea { Size = row.Size, Children = { row } };
        choice.Click += _ => Choose(index);
        return choice;
    }

    private void Choose(int index)
    {
        Close();
        if (index == Value)
            return;
        Value = index;
        Changed?.Invoke(index);
    }

    private void Close()
    {
        popup?.Destroy();
        popup = null;
    }
}
