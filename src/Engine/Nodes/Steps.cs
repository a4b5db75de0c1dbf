namespace Gemvault.Engine;

/// <summary>A node that is updated in every step while it is shown.</summary>
public interface IStep
{
    void Step();
}

/// <summary>A node that is updated after every <see cref="IStep"/> node.</summary>
public interface ILateStep
{
    void LateStep();
}

/// <summary>The nodes of a stage that want to be stepped, in the order in which they started.</summary>
internal sealed class StepList
{
    private readonly List<Node> nodes = [];

    public void Add(Node node) => nodes.Add(node);

    public void Step()
    {
        int kept = 0;
        int count = nodes.Count;
        for (int i = 0; i < count; i++)
        {
            var node = nodes[i];
            if (node.IsDestroyed)
                continue;
            nodes[kept++] = node;
            if (node is { IsShown: true } and IStep)
                node.InvokeSafely(static node => ((IStep)node).Step());
        }
        nodes.RemoveRange(kept, count - kept);
    }

    public void StepLate()
    {
        for (int i = 0, count = nodes.Count; i < count; i++)
            if (nodes[i] is { IsShown: true } node and ILateStep)
                node.InvokeSafely(static node => ((ILateStep)node).LateStep());
    }
}
