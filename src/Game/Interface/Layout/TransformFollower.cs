namespace Gemvault.Interface;

/// <summary>Follows the world position of <see cref="target"/>.</summary>
public class TransformFollower : Node, ILateStep
{
    public Node? target { get; set; }

    public void LateStep()
    {
        if (target is { IsDestroyed: false })
            WorldPosition = target.WorldPosition;
    }
}
