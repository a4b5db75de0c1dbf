/*
 * Advances each listed puppet once per step while it is shown and the stage is not paused. Add
 * lists a puppet once, guarded by IsScheduled, and Step drops it when it is hidden or has nothing
 * left to play.
 */
namespace Gemvault.Engine;

/// <summary>Steps the puppets of a stage that are playing; idle ones cost nothing.</summary>
internal sealed class Puppets
{
    private readonly List<Puppet> moving = [];

    public void Add(Puppet puppet)
    {
        if (puppet.IsScheduled)
            return;
        puppet.IsScheduled = true;
        moving.Add(puppet);
    }

    public void Step(bool isPaused)
    {
        int kept = 0;
        // Puppets added during the loop lie beyond this count, so they are kept and first advance
        // in the next step.
        int count = moving.Count;
        for (int i = 0; i < count; i++)
        {
            var puppet = moving[i];
            if (puppet.IsShown && !isPaused)
                puppet.InvokeSafely(static node => ((Puppet)node).Advance());
            puppet.IsScheduled = puppet is { IsShown: true, IsMoving: true };
            if (puppet.IsScheduled)
                moving[kept++] = puppet;
            else if (puppet.IsDestroyed)
                puppet.Stop();
        }
        moving.RemoveRange(kept, count - kept);
    }
}
