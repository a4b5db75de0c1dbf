namespace Gemvault.Engine;

/// <summary>One node as it is drawn: with the opacity of all that it stands on, and the part of the screen that it may touch.</summary>
public readonly record struct DrawItem(Node Node, float Alpha, Box? Clip)
{
    /// <summary>The pale node that it stands on, which is seen through as one picture together with all its parts.</summary>
    public OpacityGroup? OpacityGroup { get; init; }

    /// <summary>The node with tiles that it stands on, if any.</summary>
    public Node? Ground { get; init; }
}

public readonly record struct OpacityGroup(Node Node, float Alpha);

/// <summary>Everything that is seen on a stage, from back to front. The window draws it; the pointer finds its target in it.</summary>
public sealed class DrawList
{
    private readonly List<DrawItem> items = [],
        sorted = [];
    private readonly List<int> next = [];
    private Group[] groups = new Group[64];
    private long[] places = new long[64];
    private int groupCount;

    /// <summary>Collects what is shown. The list is valid until the next call.</summary>
    public IReadOnlyList<DrawItem> Collect(Node root)
    {
        items.Clear();
        next.Clear();
        sorted.Clear();
        groupCount = 0;
        Add(root, 1, null, null, null, OpenGroup(Layer.BackgroundUICanvas, 0));
        Array.Sort(places, groups, 0, groupCount);
        for (int i = 0; i < groupCount; i++)
        for (int at = groups[i].First; at >= 0; at = next[at])
            sorted.Add(items[at]);
        return sorted;
    }

    private void Add(Node node, float alpha, OpacityGroup? veil, Node? ground, Box? clip, int group)
    {
        alpha *= node.Alpha;
        if (alpha <= 0.002f)
            return;
        bool opensVeil = alpha < 1 && veil is null && (node.Children.Count > 0 || node is Label);
        if (opensVeil)
            veil = new OpacityGroup(node, alpha);
        if (node.Layer is not null || node.Order is not null)
            group = OpenGroup(node.Layer ?? groups[group].Layer, node.Order ?? groups[group].Order);
        if (node.Tiling is not null)
            ground = node;
        if (node.ClippedBy is { IsDestroyed: false } frame)
            clip = Cut(clip, frame);

        int index = items.Count,
            last = groups[group].Last;
        items.Add(new DrawItem(node, alpha, clip) { OpacityGroup = veil, Ground = ground });
        next.Add(-1);
        if (last < 0)
            groups[group].First = index;
        else
            next[last] = index;
        groups[group].Last = index;

        if (node.Clips)
            clip = Cut(clip, node);
        var children = node.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].IsShown || IsFading(children[i]))
                Add(children[i], alpha, veil, ground, clip, group);
        if (opensVeil && !HasOverlap(index))
            Unveil(index);
    }

    /// <summary>Whether one picture could shine through another among the items from here on. Light and sparks may.</summary>
    private bool HasOverlap(int first)
    {
        int pictures = 0;
        for (int i = first; i < items.Count; i++)
            pictures += items[i].Node switch
            {
                Label { Text.Length: > 0 } => 2,
                Sprite { Picture: not null, Blend: Blend.Normal } => 1,
                _ => 0,
            };
        return pictures > 1;
    }

    private void Unveil(int first)
    {
        for (int i = first; i < items.Count; i++)
            items[i] = items[i] with { OpacityGroup = null };
    }

    /// <summary>A hidden node that lingers, or stands on one.</summary>
    private static bool IsFading(Node node) => node.Lingers || node.IsActive && node.Parent is { IsShown: false };

    private static Box Cut(Box? clip, Node frame)
    {
        var box = frame.Bounds.Transform(frame.World);
        return clip?.Common(box) ?? box;
    }

    private int OpenGroup(Layer layer, int order)
    {
        if (groupCount == groups.Length)
        {
            Array.Resize(ref groups, 2 * groupCount);
            Array.Resize(ref places, 2 * groupCount);
        }
        groups[groupCount] = new Group
        {
            Layer = layer,
            Order = order,
            First = -1,
            Last = -1,
        };
        // The layer decides, then the order, then the place in the tree.
        places[groupCount] = (long)layer << 56 | ((long)order - int.MinValue) << 24 | (long)groupCount;
        return groupCount++;
    }

    /// <summary>Nodes that lie in one layer and order, linked in the order of the tree.</summary>
    private struct Group
    {
        public Layer Layer;
        public int Order,
            First,
            Last;
    }
}
