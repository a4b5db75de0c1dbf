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
    private readonly List<Node> lateNodes = [];

    public void Add(Node node)
    {
        if (node is IStep)
            nodes.Add(node);
        if (node is ILateStep)
            lateNodes.Add(node);
    }

    public void Step() => StepAll(nodes, static node => ((IStep)node).Step());

    public void StepLate() => StepAll(lateNodes, static node => ((ILateStep)node).LateStep());

    private static void StepAll(List<Node> nodes, Action<Node> step)
    {
        int kept = 0;
        int count = nodes.Count;
        for (int i = 0; i < count; i++)
        {
            var node = nodes[i];
            if (node.IsDestroyed)
                continue;
            if (kept != i)
                nodes[kept] = node;
            kept++;
            if (node.IsShown)
                node.InvokeSafely(step);
        }
        nodes.RemoveRange(kept, count - kept);
    }
}
