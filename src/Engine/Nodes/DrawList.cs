namespace Gemvault.Engine;

/// <summary>A node to draw, with the opacity and the clip rectangle that it inherits from its ancestors.</summary>
public readonly record struct DrawItem(Node Node, float Alpha, Box? Clip)
{
    /// <summary>The translucent node, itself or an ancestor, whose subtree is faded as one picture.</summary>
    public OpacityGroup? OpacityGroup { get; init; }

    /// <summary>The nearest node up the tree that has a <see cref="Node.Tiling"/>, if any.</summary>
    public Node? TilingRoot { get; init; }

    /// <summary>The nearest node up the tree that has a <see cref="Node.HoverLight"/>, if any.</summary>
    public Node? LitRoot { get; init; }
}

/// <summary>A translucent subtree that is faded as one picture, so that its parts do not show through each other.</summary>
public readonly record struct OpacityGroup(Node Node, float Alpha);

/// <summary>The visible nodes of a stage from back to front, for drawing and for hit testing.</summary>
public sealed class DrawList
{
    private readonly List<DrawItem> items = [];
    private readonly List<DrawItem> sorted = [];
    private readonly List<int> next = [];
    private Group[] groups = new Group[64];
    private long[] sortKeys = new long[64];
    private int groupCount;

    /// <summary>Collects what is shown. The list is valid until the next call.</summary>
    public IReadOnlyList<DrawItem> Collect(Node root)
    {
        items.Clear();
        next.Clear();
        sorted.Clear();
        groupCount = 0;
        Add(root, 1, null, null, null, null, OpenGroup(Layer.BackgroundUICanvas, 0));
        Array.Sort(sortKeys, groups, 0, groupCount);
        for (int i = 0; i < groupCount; i++)
        {
            for (int at = groups[i].First; at >= 0; at = next[at])
                sorted.Add(items[at]);
        }
        return sorted;
    }

    private void Add(Node node, float alpha, Node? litRoot, OpacityGroup? opacityGroup, Node? tilingRoot, Box? clip, int group)
    {
        alpha *= node.Alpha;
        if (alpha <= 0.002f)
            return;
        if (node.HoverLight > 0)
            litRoot = node;
        bool opensOpacityGroup = alpha < 1 && opacityGroup is null && (node.Children.Count > 0 || node is Label);
        if (opensOpacityGroup)
            opacityGroup = new OpacityGroup(node, alpha);
        if (node.Layer is not null || node.Order is not null)
            group = OpenGroup(node.Layer ?? groups[group].Layer, node.Order ?? groups[group].Order);
        if (node.Tiling is not null)
            tilingRoot = node;
        if (node.ClippedBy is { IsDestroyed: false } frame)
            clip = ClipTo(clip, frame);

        int index = items.Count;
        int last = groups[group].Last;
        items.Add(
            new DrawItem(node, alpha, clip)
            {
                OpacityGroup = opacityGroup,
                TilingRoot = tilingRoot,
                LitRoot = litRoot,
            }
        );
        next.Add(-1);
        if (last < 0)
            groups[group].First = index;
        else
            next[last] = index;
        groups[group].Last = index;

        if (node.ClipsChildren)
            clip = ClipTo(clip, node);
        var children = node.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].IsShown || IsFading(children[i]))
                Add(children[i], alpha, litRoot, opacityGroup, tilingRoot, clip, group);
        if (opensOpacityGroup && !HasOverlap(index))
            ClearOpacityGroup(index);
    }

    /// <summary>
    /// Whether the items from this index on could show through each other when faded singly. Blended effects don't count.
    /// </summary>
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

    private void ClearOpacityGroup(int first)
    {
        for (int i = first; i < items.Count; i++)
            items[i] = items[i] with { OpacityGroup = null };
    }

    /// <summary>Whether a hidden node is still drawn, by its own or an ancestor's <see cref="Node.DrawsWhileHidden"/>.</summary>
    private static bool IsFading(Node node) => node.DrawsWhileHidden || node.IsActive && node.Parent is { IsShown: false };

    private static Box ClipTo(Box? clip, Node frame)
    {
        var box = frame.Bounds.Transform(frame.World);
        return clip?.Intersect(box) ?? box;
    }

    private int OpenGroup(Layer layer, int order)
    {
        if (groupCount == groups.Length)
        {
            Array.Resize(ref groups, 2 * groupCount);
            Array.Resize(ref sortKeys, 2 * groupCount);
        }
        groups[groupCount] = new Group
        {
            Layer = layer,
            Order = order,
            First = -1,
            Last = -1,
        };
        // Sort by layer, then by order, then by position in the tree.
        sortKeys[groupCount] = (long)layer << 56 | ((long)order - int.MinValue) << 24 | (long)groupCount;
        return groupCount++;
    }

    /// <summary>A linked list, in tree order, of nodes with the same layer and order.</summary>
    private struct Group
    {
        public Layer Layer;
        public int Order;
        public int First;
        public int Last;
    }
}
