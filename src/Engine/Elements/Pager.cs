using System.Numerics;

namespace Gemvault.Engine;

/// <summary>Pages side by side, each the size of the viewport. A drag moves to the neighbouring page or snaps back.</summary>
public class Pager : Scroll
{
    private const float TurnThreshold = 0.2f;
    private const float FlickSpeed = 700;

    private int page;
    private bool isArranging;

    public Pager()
    {
        Direction = ScrollDirection.Right;
        HasInertia = false;
        Content = new PageContainer(this);
        DragEnded += SnapToPage;
    }

    public event Action? PageChanged;

    /// <summary>A drag ends on the nearer page, however fast it was. Otherwise a short drag or a flick turns the page.</summary>
    public bool SnapsToNearest { get; init; }

    public NodeList Pages => Content!.Children;

    /// <summary>The current page, or the one being scrolled to. Setting it jumps there.</summary>
    public int Page
    {
        get => page;
        set
        {
            SetPage(value);
            StopScrolling();
            Offset = page * Width;
        }
    }

    /// <summary>Scrolls to a page.</summary>
    public Tween TurnTo(int to, float seconds = 0.3f)
    {
        SetPage(to);
        return ScrollTo(page * Width, seconds);
    }

    protected override void UpdateLayout()
    {
        if (Content is null || isArranging)
            return;
        isArranging = true;
        Content.Size = new Vector2(Width * Pages.Count, Height);
        for (int i = 0; i < Pages.Count; i++)
        {
            var child = Pages[i];
            child.Size = Size;
            child.Position = new Vector2((i - (Pages.Count - 1) / 2f) * Width, 0) + (child.Pivot - new Vector2(0.5f)) * Size;
        }
        isArranging = false;
        base.UpdateLayout();
    }

    protected override void OnResized()
    {
        UpdateLayout();
        Page = page;
    }

    private void SnapToPage()
    {
        float turned = Offset / MathF.Max(1, Width) - page;
        bool isFlick = MathF.Abs(Speed) > FlickSpeed && turned * Speed > 0;
        int step = isFlick || MathF.Abs(turned) > TurnThreshold ? MathF.Sign(turned) : 0;
        TurnTo(page + (SnapsToNearest ? (int)MathF.Round(turned) : step));
    }

    private void SetPage(int next)
    {
        next = Math.Clamp(next, 0, Math.Max(0, Pages.Count - 1));
        if (page == next)
            return;
        page = next;
        PageChanged?.Invoke();
    }

    private sealed class PageContainer(Pager pager) : Node
    {
        protected internal override void ChildrenChanged() => pager.UpdateLayout();
    }
}
