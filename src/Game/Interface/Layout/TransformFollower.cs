namespace Gemvault.Interface;

/// <summary>Stands wherever another thing stands.</summary>
public class TransformFollower : Node, ILateStep
{
    public Node? target { get; set; }

    public void LateStep()
    {
        if (target is { IsDestroyed: false })
            WorldPosition = target.WorldPosition;
    }
}
