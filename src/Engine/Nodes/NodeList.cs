using System.Collections;

namespace Gemvault.Engine;

/// <summary>The children of a node, from back to front.</summary>
public sealed class NodeList(Node owner) : IReadOnlyList<Node>
{
    private readonly List<Node> nodes = [];

    public int Count => nodes.Count;
    public Node this[int index] => nodes[index];

    public void Add(Node node) => Insert(nodes.Count, node);

    /// <summary>Adds several at once.</summary>
    public void Add(IEnumerable<Node> several)
    {
        foreach (var node in several)
            Add(node);
    }

    public void Insert(int index, Node node)
    {
        if (node.IsDestroyed)
            throw new InvalidOperationException($"{node} is destroyed and can't be used again.");
        node.Parent?.Children.Take(node);
        // Whoever comes too late, after some await, may still build as if nothing had happened.
        if (owner.IsDestroyed)
        {
            node.Destroy();
            return;
        }
        nodes.Insert(Math.Clamp(index, 0, nodes.Count), node);
        node.Join(owner);
        owner.ChildrenChanged();
    }

    /// <summary>Takes a node out without destroying it.</summary>
    public void Remove(Node node)
    {
        if (node.Parent == owner)
            node.TakeOut();
    }

    /// <summary>Destroys all of them.</summary>
    public void Clear()
    {
        // Some may be on their way out already, and others go with them.
        for (int i = nodes.Count - 1; i >= 0; i--)
            if (i < nodes.Count)
                nodes[i].Destroy();
    }

    public int IndexOf(Node node) => nodes.IndexOf(node);

    internal void Take(Node node)
    {
        if (!nodes.Remove(node))
            return;
        node.Leave();
        owner.ChildrenChanged();
    }

    internal void Shift(Node node, int index)
    {
        nodes.Remove(node);
        nodes.Insert(Math.Min(index, nodes.Count), node);
        owner.ChildrenChanged();
    }

    public List<Node>.Enumerator GetEnumerator() => nodes.GetEnumerator();

    IEnumerator<Node> IEnumerable<Node>.GetEnumerator() => nodes.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => nodes.GetEnumerator();
}
