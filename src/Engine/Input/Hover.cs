namespace Gemvault.Engine;

/// <summary>
/// Lights up what the mouse points at. The node under the pointer names it in <see cref="Node.HoverTarget"/>; the window shows a
/// hand while there is one, or a text cursor if it is a <see cref="TextField"/>.
/// </summary>
public sealed class Hover
{
    private const float RisePerStep = 1 / 4f;
    private const float FadePerStep = 1 / 9f;

    private readonly List<Node> lit = [];

    /// <summary>What a press would act on, or null.</summary>
    public Node? Target { get; private set; }

    internal void Step(Node? target)
    {
        Target = target;
        if (target is not null && !lit.Contains(target))
            lit.Add(target);
        for (int i = lit.Count - 1; i >= 0; i--)
        {
            var node = lit[i];
            node.HoverLight = Math.Clamp(node.HoverLight + (node == target ? RisePerStep : -FadePerStep), 0, 1);
            if (node.HoverLight == 0)
                lit.RemoveAt(i);
        }
    }
}
