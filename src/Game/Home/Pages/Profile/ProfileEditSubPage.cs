/*
 * Shows a scrolling grid of choices and remembers which one is selected. The owner sets
 * activeButtonID, calls Init to connect the buttons and hide the page, and then ShowMe to reveal
 * it with the selection marked. A tap goes through OnSelect, which moves the marks and tells the
 * owner through OnSelectChange.
 */
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>One tab of the profile editor: a grid of buttons, one of which is selected.</summary>
public class ProfileEditSubPage : Node
{
    private const float Edge = 16;

    private readonly Scroll scroll;
    private readonly Sprite selectMark = new("ui/button_yellow");
    private readonly Sprite check = new Sprite("ui/check").FitInto(72);

    /// <param name="buttons">One for each choice; its index is the choice's ID.</param>
    public ProfileEditSubPage(int columns, IEnumerable<SimpleButton> buttons)
    {
        // Copied into an array once, since the callers pass lazy queries that would create new
        // buttons each time they were enumerated.
        this.buttons = [.. buttons];
        contentArea = new GridLayout
        {
            Columns = columns,
            Spacing = new(14, 14),
            Padding = new(0, Edge),
            Children = { this.buttons },
        };
        scroll = new Scroll { Fill = new(Edge, 8), Content = contentArea };
        Children.Add([new Sprite("ui/panel_inner") { Fill = Vector2.Zero }, scroll]);
        Size = new(800, 716);
    }

    /// <summary>Called when the selection changes.</summary>
    public Action? OnSelectChange { get; set; }
    /// <summary>
    /// Setting this neither moves the marks nor calls OnSelectChange; the marks follow at the next
    /// ShowMe. It is -1 until a choice is set.
    /// </summary>
    public int activeButtonID { get; set; } = -1;

    protected GridLayout contentArea { get; }
    protected SimpleButton[] buttons { get; }

    public virtual void Init()
    {
        for (int i = 0; i < buttons.Length; i++)
        {
            // The lambda needs its own copy: it would otherwise share i, which equals
            // buttons.Length once the loop ends.
            int id = i;
            buttons[i].clickEvent = () => OnSelect(id);
        }
        HideMe();
    }

    public virtual void ShowMe()
    {
        scroll.StopScrolling();
        scroll.Offset = 0;
        MarkSelection();
        IsActive = true;
        contentArea.Alpha = 0;
        contentArea.FadeTo(1, 0.15f);
    }

    public void HideMe() => IsActive = false;

    public virtual void OnSelect(int id)
    {
        if (id == activeButtonID)
            return;
        activeButtonID = id;
        MarkSelection();
        check.PlayMotion(Motion.Grow);
        OnSelectChange?.Invoke();
    }

    private void MarkSelection()
    {
        // The ID is used as an index into buttons, so a frame's ID must equal its place in the
        // list. An ID out of range hides both marks.
        bool hasSelection = activeButtonID >= 0 && activeButtonID < buttons.Length;
        check.IsActive = hasSelection;
        selectMark.IsActive = hasSelection;
        if (!hasSelection)
            return;
        var chosen = buttons[activeButtonID];
        selectMark.Size = chosen.Size;
        chosen.Children.Insert(0, selectMark);
        chosen.Children.Add(check);
        // Near the lower right corner: a 240 x 230 button gives (80, -75) from its centre.
        check.Position = new(chosen.Width / 2 - 40, 40 - chosen.Height / 2);
    }
}
