namespace Gemvault.Engine;

/// <summary>A node that does something in every step while it is shown.</summary>
public interface IStep
{
    void Step();
}

/// <summary>A node that does something after all others have stepped.</summary>
public interface ILateStep
{
    void LateStep();
}

/// <summary>The nodes of a stage that want to be stepped, in the order in which they started.</summary>
internal sealed class StepList(Stage stage)
{
    private readonly List<Node> nodes = [];

    public void Add(Node node) => nodes.Add(node);

    public void Step()
    {
        int kept = 0, count = nodes.Count;
        for (int i = 0; i < count; i++)
        {
            var node = nodes[i];
            if (node.IsDestroyed) continue;
            nodes[kept++] = node;
            if (node.IsShown && node is IStep stepping) Run(node, stepping, null);
        }
        nodes.RemoveRange(kept, count - kept);
    }

    public void StepLate()
    {
        for (int i = 0, count = nodes.Count; i < count; i++)
            if (nodes[i] is { IsShown: true } node and ILateStep late) Run(node, null, late);
    }

    private void Run(Node node, IStep? step, ILateStep? late)
    {
        var flows = stage.Flows;
        var before = flows.Scope;
        flows.Scope = node.Scene?.Scope ?? before;
        try
        {
            step?.Step();
            late?.LateStep();
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            stage.Log.Error(error);
        }
        finally
        {
            flows.Scope = before;
        }
    }
}
