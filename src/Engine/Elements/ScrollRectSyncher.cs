namespace Gemvault.Engine;

/// <summary>
/// Couples a sideways view with an upright scroll view inside it. <see cref="Input"/> gives each drag to the one that scrolls its way;
/// this reports the drags of each <see cref="Scroll"/>, and can keep them from the outer view.
/// </summary>
public sealed class ScrollRectSyncher
{
    public ScrollRectSyncher(Node mainScrollRect, Scroll subScrollRect)
    {
        this.mainScrollRect = mainScrollRect;
        this.subScrollRect = subScrollRect;
        foreach (var scroll in new[] { mainScrollRect, subScrollRect }.OfType<Scroll>())
        {
            scroll.DragMoved += OnDrag;
            scroll.DragEnded += OnEndDrag;
        }
    }

    /// <summary>Raised at every movement of a drag, and once more at its end.</summary>
    public event Action? dragEvent;
    public event Action? dragEndEvent;

    public Node mainScrollRect { get; }
    public Scroll subScrollRect { get; }

    /// <summary>While false, the outer view can't be dragged and no drag is reported.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            mainScrollRect.IsDraggable = value;
        }
    } = true;

    private void OnDrag()
    {
        if (IsEnabled)
            dragEvent?.Invoke();
    }

    private void OnEndDrag()
    {
        OnDrag();
        if (IsEnabled)
            dragEndEvent?.Invoke();
    }
}
