namespace Gemvault.Engine;

/// <summary>The puppets of a stage that are moving. One at rest costs nothing.</summary>
internal sealed class Puppets(Stage stage)
{
    private readonly List<Puppet> moving = [];

    public void Add(Puppet puppet)
    {
        if (puppet.IsListed) return;
        puppet.IsListed = true;
        moving.Add(puppet);
    }

    public void Step()
    {
        int kept = 0, count = moving.Count;
        for (int i = 0; i < count; i++)
        {
            var puppet = moving[i];
            puppet.IsListed = puppet.IsShown && Advance(puppet) && puppet.IsShown;
            if (puppet.IsListed) moving[kept++] = puppet;
            else if (puppet.IsDestroyed) puppet.Stop();
        }
        moving.RemoveRange(kept, count - kept);
    }

    private bool Advance(Puppet puppet)
    {
        var flows = stage.Flows;
        var before = flows.Scope;
        flows.Scope = puppet.Scene?.Scope ?? before;
        try
        {
            return puppet.Advance(stage.Clock.Delta);
        }
        catch (Exception error)
        {
            if (error is not OperationCanceledException) stage.Log.Error(error);
            return true;
        }
        finally
        {
            flows.Scope = before;
        }
    }
}
