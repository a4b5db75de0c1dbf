namespace Gemvault.Engine;

/// <summary>One node as it is drawn: with the opacity of all that it stands on, and the part of the screen that it may touch.</summary>
public readonly record struct DrawItem(Node Node, float Alpha, Box? Clip);

/// <summary>Everything that is seen on a stage, from back to front. The window draws it; the pointer finds its target in it.</summary>
public sealed class DrawList
{
    private readonly List<Group> groups = [];
    private readonly List<(DrawItem Item, int Next)> items = [];
    private readonly List<DrawItem> sorted = [];
    private int groupCount;

    /// <summary>Collects what is shown. The list is valid until the next call.</summary>
    public IReadOnlyList<DrawItem> Collect(Node root)
    {
        items.Clear();
        sorted.Clear();
        groupCount = 0;
        Add(root, 1, null, OpenGroup(Layer.BackgroundUICanvas, 0));
        groups.Sort(0, groupCount, Comparer<Group>.Default);
        for (int i = 0; i < groupCount; i++)
            for (int at = groups[i].First; at >= 0; at = items[at].Next) sorted.Add(items[at].Item);
        return sorted;
    }

    private void Add(Node node, float alpha, Box? clip, Group group)
    {
        alpha *= node.Alpha;
        if (alpha <= 0.002f) return;
        if (node.Layer is not null || node.Order is not null) group = OpenGroup(node.Layer ?? group.Layer, node.Order ?? group.Order);
        if (node.ClippedBy is { IsDestroyed: false } frame) clip = Cut(clip, frame);

        int index = items.Count;
        items.Add((new DrawItem(node, alpha, clip), -1));
        if (group.Last < 0) group.First = index;
        else items[group.Last] = items[group.Last] with { Next = index };
        group.Last = index;

        if (node.Clips) clip = Cut(clip, node);
        var children = node.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].IsShown || IsFading(children[i])) Add(children[i], alpha, clip, group);
    }

    /// <summary>A hidden node that lingers, or stands on one.</summary>
    private static bool IsFading(Node node) => node.Lingers || node.IsActive && node.Parent is { IsShown: false };

    private static Box Cut(Box? clip, Node frame)
    {
        var box = frame.Bounds.Transform(frame.World);
        return clip?.Common(box) ?? box;
    }

    private Group OpenGroup(Layer layer, int order)
    {
        if (groupCount == groups.Count) groups.Add(new Group());
        var group = groups[groupCount];
        (group.Layer, group.Order, group.Place, group.First, group.Last) = (layer, order, groupCount++, -1, -1);
        return group;
    }

    /// <summary>Nodes that lie in one layer and order, linked in the order of the tree.</summary>
    private sealed class Group : IComparable<Group>
    {
        public Layer Layer;
        public int Order, Place, First, Last;

        public int CompareTo(Group? other)
        {
            int result = Layer.CompareTo(other!.Layer);
            if (result == 0) result = Order.CompareTo(other.Order);
            return result == 0 ? Place.CompareTo(other.Place) : result;
        }
    }
}
