namespace Gemvault.Engine;

/// <summary>The puppets of a stage that are moving. One at rest costs nothing.</summary>
internal sealed class Puppets
{
    private readonly List<Puppet> moving = [];

    public void Add(Puppet puppet)
    {
        if (puppet.IsListed)
            return;
        puppet.IsListed = true;
        moving.Add(puppet);
    }

    public void Step()
    {
        int kept = 0,
            count = moving.Count;
        for (int i = 0; i < count; i++)
        {
            var puppet = moving[i];
            if (puppet.IsShown)
                puppet.Guard(static node => ((Puppet)node).Advance());
            puppet.IsListed = puppet is { IsShown: true, IsMoving: true };
            if (puppet.IsListed)
                moving[kept++] = puppet;
            else if (puppet.IsDestroyed)
                puppet.Stop();
        }
        moving.RemoveRange(kept, count - kept);
    }
}
