using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A long list that only has the items that can be seen; those that leave the window are used again for those that come.</summary>
public class ListView : Scroll
{
    private readonly Dictionary<string, Stack<Node>> resting = [];
    private readonly Dictionary<Node, string> templates = [];
    private readonly SortedDictionary<int, Node> shown = [];
    private Func<int, Node?> itemAt = _ => null;
    private float[] lengths = [];
    private float spacing,
        usualLength = 100;
    private bool isFilling;

    public ListView() => Content = new Node();

    /// <summary>How many items the list has.</summary>
    public int Count
    {
        get => lengths.Length;
        set
        {
            int known = lengths.Length;
            Array.Resize(ref lengths, value);
            if (value > known)
                lengths.AsSpan(known).Fill(usualLength);
            foreach (int index in shown.Keys.Where(index => index >= value).ToArray())
                PutAway(index);
            Place();
        }
    }

    public float Spacing
    {
        get => spacing;
        set
        {
            spacing = value;
            Place();
        }
    }

    /// <summary>What an item takes along the list as long as it has not been seen.</summary>
    public float UsualLength
    {
        get => usualLength;
        set
        {
            for (int i = 0; i < lengths.Length; i++)
                if (lengths[i] == usualLength)
                    lengths[i] = value;
            usualLength = value;
            Place();
        }
    }

    protected override float ContentLength => MathF.Max(0, StartOf(Count) - spacing);

    /// <summary>Fills the list.</summary>
    /// <param name="count">How many items it has.</param>
    /// <param name="itemAt">Gives the item for an index, best one of <see cref="Item"/>; null leaves its place empty.</param>
    public void Init(int count, Func<int, Node?> itemAt)
    {
        this.itemAt = itemAt;
        Count = count;
        Refresh();
    }

    /// <summary>An item of a kind: one that has left the window, or a new one.</summary>
    public T Item<T>(string template, Func<T> make)
        where T : Node
    {
        if (resting.TryGetValue(template, out var free) && free.TryPop(out var found) && !found.IsDestroyed)
            return (T)found;
        var made = make();
        templates[made] = template;
        return made;
    }

    /// <summary>The item of an index while it can be seen.</summary>
    public Node? Shown(int index) => shown.GetValueOrDefault(index);

    /// <summary>All items that can be seen, from the beginning on.</summary>
    public IEnumerable<(int Index, Node Item)> AllShown => shown.Select(pair => (pair.Key, pair.Value));

    /// <summary>Asks again for all items that can be seen.</summary>
    public void Refresh()
    {
        // The last first, so that each finds the same item again.
        foreach (int index in shown.Keys.Reverse().ToArray())
            PutAway(index);
        Place();
    }

    /// <summary>Shows an item so far from the beginning of the window, or as near as there is room. An index behind the last is the last.</summary>
    public void MoveTo(int index, float distance = 0)
    {
        if (Count == 0)
            return;
        Halt();
        index = Math.Clamp(index, 0, Count - 1);
        // Items that come into view may be longer or shorter than expected.
        for (int i = 0; i < 3; i++)
            Offset = Math.Clamp(StartOf(index) - distance, 0, MaxOffset);
    }

    protected override void Place()
    {
        if (isFilling || Content is null)
            return;
        isFilling = true;
        try
        {
            FillWindow();
            Content.Size = Direction == Direction.Right ? new Vector2(ContentLength, Height) : new Vector2(Width, ContentLength);
            var start = Content.Bounds.Middle - Way * ContentLength / 2;
            foreach (var (index, item) in shown)
                item.Position = start + Way * (StartOf(index) + lengths[index] / 2) + (item.Pivot - new Vector2(0.5f)) * item.Size;
        }
        finally
        {
            isFilling = false;
        }
        base.Place();
    }

    /// <summary>Fetches what has come into the window, and puts away what has left it.</summary>
    private void FillWindow()
    {
        float start = 0;
        for (int index = 0; index < Count; index++)
        {
            bool isSeen = start + lengths[index] > Offset && start < Offset + Length;
            if (!isSeen)
                PutAway(index);
            else if (!shown.TryGetValue(index, out var item) || item.IsDestroyed)
                Fetch(index, start);
            start += lengths[index] + spacing;
        }
    }

    private void Fetch(int index, float start)
    {
        float length = 0;
        if (itemAt(index) is { } item)
        {
            shown[index] = item;
            if (item.Parent != Content)
                Content!.Children.Add(item);
            item.IsActive = true;
            length = Along(item.Size);
        }
        if (start < Offset)
            Shift(length - lengths[index]);
        lengths[index] = length;
    }

    private void PutAway(int index)
    {
        if (!shown.Remove(index, out var item) || item.IsDestroyed)
            return;
        if (templates.TryGetValue(item, out var template))
        {
            item.IsActive = false;
            if (!resting.TryGetValue(template, out var free))
                resting[template] = free = new Stack<Node>();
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
