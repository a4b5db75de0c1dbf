/*
 * Stacks one looping puppet per file name under a scaled-down node, and swaps the whole stack when
 * Show gets another array.
 */
namespace Gemvault.Restoration;

/// <summary>A chapter's scene in miniature. Reducing its width cuts it off from the right.</summary>
public sealed class ChapterPicture : Node
{
    public const string IdleClip = "ani_idle";
    public const float FullWidth = 366;

    private readonly Node layers = new()
    {
        Position = new(FullWidth / 2, 16),
        UniformScale = 0.345f,
        IsMiniature = true,
    };
    private string[] files = [];

    public ChapterPicture()
    {
        // The pivot is on the left edge and X is minus half of the width, so that edge stays at
        // -183 when Size shrinks.
        Pivot = new(0, 0.5f);
        Size = new(FullWidth, 346);
        X = -FullWidth / 2;
        ClipsChildren = true;
        Children.Add(layers);
    }

    public void Show(string[] puppets)
    {
        // Compares the arrays by reference: the same array keeps its puppets running, while an
        // equal copy rebuilds them.
        if (files == puppets)
            return;
        files = puppets;
        foreach (var layer in layers.Children.ToArray())
            layer.Destroy();
        foreach (string file in puppets)
        {
            var layer = new Puppet(file);
            layers.Children.Add(layer);
            layer.Play(IdleClip, loop: true);
        }
    }
}
