using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>One thing that the player can choose on the page of his look: its buttons, in rows, one of them marked.</summary>
public class ProfileEditSubPage : Node
{
    private const float Edge = 16;

    private readonly Scroll window;
    private readonly Sprite selectMark = new("ui/button_yellow"),
        check = new Sprite("ui/check").FitInto(72);

    /// <param name="buttons">One for each choice; its place in the list is the choice's number.</param>
    public ProfileEditSubPage(int columns, IEnumerable<SimpleButton> buttons)
    {
        this.buttons = [.. buttons];
        contentArea = new Tiles
        {
            Columns = columns,
            Spacing = new(14, 14),
            Padding = new(0, Edge),
            Children = { this.buttons },
        };
        Children.Add([
            new Sprite("ui/panel_inner") { Fill = Vector2.Zero },
            window = new Scroll { Fill = new(Edge, 8), Content = contentArea },
        ]);
        Size = new(800, 716);
    }

    /// <summary>Called after another choice.</summary>
    public Action? OnSelectChange { get; set; }
    public int activeButtonID { get; set; } = -1;

    protected Tiles contentArea { get; }
    protected SimpleButton[] buttons { get; }

    public virtual void Init()
    {
        for (int i = 0; i < buttons.Length; i++)
        {
            int id = i;
            buttons[i].clickEvent = () => OnSelect(id);
        }
        HideMe();
    }

    public virtual void ShowMe()
    {
        window.Halt();
        window.Offset = 0;
        Mark();
        (IsActive, contentArea.Alpha) = (true, 0);
        contentArea.FadeTo(1, 0.15f);
    }

    public void HideMe() => IsActive = false;

    public virtual void OnSelect(int id)
    {
        if (id == activeButtonID)
            return;
        activeButtonID = id;
        Mark();
        check.PlayMotion(Motion.Grow);
        OnSelectChange?.Invoke();
    }

    private void Mark()
    {
        selectMark.IsActive = check.IsActive = activeButtonID >= 0 && activeButtonID < buttons.Length;
        if (!selectMark.IsActive)
            return;
        var chosen = buttons[activeButtonID];
        selectMark.Size = chosen.Size;
        chosen.Children.Insert(0, selectMark);
        chosen.Children.Add(check);
        check.Position = new(chosen.Width / 2 - 40, 40 - chosen.Height / 2);
    }
}
