namespace Gemvault.Engine;

/// <summary>The root of a tree that is loaded and unloaded as a whole. Its flows and tweens end with it.</summary>
public class Scene : Node
{
    public FlowScope Scope { get; internal set; } = new();

    protected internal override void ParentResized() => Size = Parent?.Size ?? Size;
}
