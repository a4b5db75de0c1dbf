namespace Gemvault.Engine;

/// <summary>The root of everything that comes and goes together. Its flows and tweens end with it.</summary>
public class Scene : Node
{
    public FlowScope Scope { get; internal set; } = new();

    protected internal override void ParentResized() => Size = Parent?.Size ?? Size;
}
