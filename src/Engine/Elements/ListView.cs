using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A virtualized list: only the visible items exist, and those that scroll out of view are recycled.</summary>
public class ListView : Scroll
{
    private readonly Dictionary<string, Stack<Node>> recycled = [];
    private readonly Dictionary<Node, string> templates = [];
    private readonly SortedDictionary<int, Node> visible = [];
    private Func<int, Node?> itemAt = _ => null;
    private float[] lengths = [];
    private float spacing;
    private float estimatedLength = 100;
    private bool isFilling;

    public ListView() => Content = new Node();

    public int Count
    {
        get => lengths.Length;
        set
        {
            int known = lengths.Length;
            Array.Resize(ref lengths, value);
            if (value > known)
                lengths.AsSpan(known).Fill(estimatedLength);
            foreach (int index in visible.Keys.Where(index => index >= value).ToArray())
                Recycle(index);
            UpdateLayout();
        }
    }

    public float Spacing
    {
        get => spacing;
        set
        {
            spacing = value;
            UpdateLayout();
        }
    }

    /// <summary>The length assumed for items that have not been visible yet.</summary>
    public float EstimatedItemLength
    {
        get => estimatedLength;
        set
        {
            for (int i = 0; i < lengths.Length; i++)
                if (lengths[i] == estimatedLength)
                    lengths[i] = value;
            estimatedLength = value;
            UpdateLayout();
        }
    }

    protected override float ContentLength => MathF.Max(0, StartOf(Count) - spacing);

    /// <summary>Sets the contents of the list.</summary>
    /// <param name="count">The number of items.</param>
    /// <param name="itemAt">Returns the node for an index, preferably from <see cref="GetOrCreateItem"/>; null skips the index.</param>
    public void Init(int count, Func<int, Node?> itemAt)
    {
        this.itemAt = itemAt;
        Count = count;
        Refresh();
    }

    /// <summary>Returns a recycled item of a template, or creates one.</summary>
    public T GetOrCreateItem<T>(string template, Func<T> create)
        where T : Node
    {
        if (recycled.TryGetValue(template, out var free) && free.TryPop(out var found) && !found.IsDestroyed)
            return (T)found;
        var created = create();
        templates[created] = template;
        return created;
    }

    /// <summary>The item at an index, or null if it is out of view.</summary>
    public Node? VisibleItem(int index) => visible.GetValueOrDefault(index);

    /// <summary>The visible items in index order.</summary>
    public IEnumerable<(int Index, Node Item)> VisibleItems => visible.Select(pair => (pair.Key, pair.Value));

    /// <summary>Requests all visible items again.</summary>
    public void Refresh()
    {
        // Recycle in reverse order, so that each index gets the same node again.
        foreach (int index in visible.Keys.Reverse().ToArray())
            Recycle(index);
        UpdateLayout();
    }

    /// <summary>
    /// Jumps so that an item is at a distance from the start of the viewport, as far as the list allows. The index is clamped.
    /// </summary>
    public void JumpToItem(int index, float distance = 0)
    {
        if (Count == 0)
            return;
        StopScrolling();
        index = Math.Clamp(index, 0, Count - 1);
        // Items that come into view may be longer or shorter than expected.
        for (int i = 0; i < 3; i++)
            Offset = Math.Clamp(StartOf(index) - distance, 0, MaxOffset);
    }

    protected override void UpdateLayout()
    {
        if (isFilling || Content is null)
            return;
        isFilling = true;
        try
        {
            FillViewport();
            Content.Size = Direction == ScrollDirection.Right ? new Vector2(ContentLength, Height) : new Vector2(Width, ContentLength);
            var start = Content.Bounds.Center - Axis * ContentLength / 2;
            foreach (var (index, item) in visible)
                item.Position = start + Axis * (StartOf(index) + lengths[index] / 2) + (item.Pivot - new Vector2(0.5f)) * item.Size;
        }
        finally
        {
            isFilling = false;
        }
        base.UpdateLayout();
    }

    /// <summary>Loads the items that have entered the viewport and recycles those that have left it.</summary>
    private void FillViewport()
    {
        float start = 0;
        for (int index = 0; index < Count; index++)
        {
            bool isVisible = start + lengths[index] > Offset && start < Offset + ViewportLength;
            if (!isVisible)
                Recycle(index);
            else if (!visible.TryGetValue(index, out var item) || item.IsDestroyed)
                LoadItem(index, start);
            start += lengths[index] + spacing;
        }
    }

    private void LoadItem(int index, float start)
    {
        float length = 0;
        if (itemAt(index) is { } item)
        {
            visible[index] = item;
            if (item.Parent != Content)
                Content!.Children.Add(item);
            item.IsActive = true;
            length = AlongAxis(item.Size);
        }
        if (start < Offset)
            ShiftOffset(length - lengths[index]);
        lengths[index] = length;
    }

    private void Recycle(int index)
    {
        if (!visible.Remove(index, out var item) || item.IsDestroyed)
            return;
        if (templates.TryGetValue(item, out var template))
        {
            item.IsActive = false;
            if (!recycled.TryGetValue(template, out var free))
            {
                free = new Stack<Node>();
                recycled[template] = free;
            }
            free.Push(item);
        }
        else
        {
            item.Destroy();
        }
    }

    private float StartOf(int index)
    {
        float start = index * spacing;
        for (int i = 0; i < index; i++)
            start += lengths[i];
        return start;
    }
}
