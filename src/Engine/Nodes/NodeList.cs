using System.Collections;

namespace Gemvault.Engine;

/// <summary>The children of a node, from back to front.</summary>
public sealed class NodeList(Node owner) : IReadOnlyList<Node>
{
    private readonly List<Node> nodes = [];

    public int Count => nodes.Count;
    public Node this[int index] => nodes[index];

    public void Add(Node node) => Insert(nodes.Count, node);

    public void Add(IEnumerable<Node> children)
    {
        foreach (var node in children)
            Add(node);
    }

    public void Insert(int index, Node node)
    {
        if (node.IsDestroyed)
            throw new InvalidOperationException($"{node} is destroyed and can't be used again.");
        node.Parent?.Children.Unlink(node);
        // Code that resumes after an await may still add to a destroyed parent; that is not an error.
        if (owner.IsDestroyed)
        {
            node.Destroy();
            return;
        }
        nodes.Insert(Math.Clamp(index, 0, nodes.Count), node);
        node.OnAddedTo(owner);
        owner.ChildrenChanged();
    }

    /// <summary>Removes a child without destroying it.</summary>
    public void Remove(Node node)
    {
        if (node.Parent == owner)
            node.RemoveAndHide();
    }

    /// <summary>Destroys all children.</summary>
    public void Clear()
    {
        // Destroying one child may remove others from the list.
        for (int i = nodes.Count - 1; i >= 0; i--)
            if (i < nodes.Count)
                nodes[i].Destroy();
    }

    public int IndexOf(Node node) => nodes.IndexOf(node);

    internal void Unlink(Node node)
    {
        if (!nodes.Remove(node))
            return;
        node.OnRemoved();
        owner.ChildrenChanged();
    }

    internal void Move(Node node, int index)
    {
        nodes.Remove(node);
        nodes.Insert(Math.Min(index, nodes.Count), node);
        owner.ChildrenChanged();
    }

    public List<Node>.Enumerator GetEnumerator() => nodes.GetEnumerator();

    IEnumerator<Node> IEnumerable<Node>.GetEnumerator() => nodes.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => nodes.GetEnumerator();
}
