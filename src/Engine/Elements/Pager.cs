using System.Numerics;

namespace Gemvault.Engine;

/// <summary>Pages beside each other, each as large as the window. A drag turns to the next one, or falls back.</summary>
public class Pager : Scroll
{
    private const float TurningPart = 0.2f,
        FlickSpeed = 700;

    private int page;
    private bool isPlacing;

    public Pager()
    {
        Direction = Direction.Right;
        HasInertia = false;
        Content = new Sheets(this);
        DragEnded += Settle;
    }

    public event Action? PageChanged;

    public NodeList Pages => Content!.Children;

    /// <summary>The page that is shown, or that it turns to. Setting it jumps there.</summary>
    public int Page
    {
        get => page;
        set
        {
            Choose(value);
            Halt();
            Offset = page * Width;
        }
    }

    /// <summary>Turns to a page.</summary>
    public Tween TurnTo(int to, float seconds = 0.3f)
    {
        Choose(to);
        return ScrollTo(page * Width, seconds);
    }

    protected override void Place()
    {
        if (Content is null || isPlacing)
            return;
        isPlacing = true;
        Content.Size = new Vector2(Width * Pages.Count, Height);
        for (int i = 0; i < Pages.Count; i++)
        {
            var sheet = Pages[i];
            sheet.Size = Size;
            sheet.Position = new Vector2((i - (Pages.Count - 1) / 2f) * Width, 0) + (sheet.Pivot - new Vector2(0.5f)) * Size;
        }
        isPlacing = false;
        base.Place();
    }

    protected override void OnResized()
    {
        Place();
        Page = page;
    }

    private void Settle()
    {
        float turned = Offset / MathF.Max(1, Width) - page;
        int step = MathF.Abs(turned) > TurningPart || MathF.Abs(Speed) > FlickSpeed && turned * Speed > 0 ? MathF.Sign(turned) : 0;
        TurnTo(page + step);
    }

    private void Choose(int next)
    {
        next = Math.Clamp(next, 0, Math.Max(0, Pages.Count - 1));
        if (page == next)
            return;
        page = next;
        PageChanged?.Invoke();
    }

    private sealed class Sheets(Pager pager) : Node
    {
        protected internal override void ChildrenChanged() => pager.Place();
    }
}
