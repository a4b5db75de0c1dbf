/*
 * Builds the nodes for films of moving things: the helper's clips, the built-in motions and the
 * particle styles. The last two go through the assets of the current stage, so a stage must exist
 * first, and a newly added motion or style shows up without a change here.
 */
namespace Gemvault.Gallery.Shows;

/// <summary>Films of puppet clips and motions.</summary>
public static class Motions
{
    [Film(8, 18)]
    public static Node Dog_idle() => Dog("idle");

    [Film(8, 20)]
    public static Node Dog_look() => Dog("look");

    [Film(8, 16)]
    public static Node Dog_worried() => Dog("worried");

    [Film(8, 24)]
    public static Node Dog_sad() => Dog("sad");

    [Film(8, 7)]
    public static Node Dog_cheer() => Dog("cheer");

    /// <summary>The built-in motions, each on a crate.</summary>
    [Film(10, 3)]
    public static Node BuiltIn()
    {
        var all = new Node { Size = new(180, 1600) };
        foreach (string motion in Stage.Current.Platform.Assets.Motions.Keys)
        {
            // The count is read before the crate is added, so the first stands at 700, the second
            // at 530 and so on downwards.
            var crate = new Puppet("obstacles/crate_4") { Position = new(0, 700 - 170 * all.Children.Count) };
            // Sway and Breathe are repeated, while the other motions play once.
            crate.Play(motion, loop: motion is Motion.Sway or Motion.Breathe);
            all.Children.Add(crate);
        }
        return all;
    }

    /// <summary>All kinds of particles.</summary>
    [Film(5, 9)]
    public static Node Particles()
    {
        var all = new Node { Size = new(1080, 1900) };
        foreach (string style in Stage.Current.Platform.Assets.ParticleStyles.Keys)
        {
            // A style adds two children, its particles and its label, so half the count is the
            // style's index. Index 5 falls in column 1 of row 1, at (-130, 460).
            int index = all.Children.Count / 2;
            var position = new Vector2(index % 4 * 260 - 390, 760 - index / 4 * 300);
            all.Children.Add(new Particles(style) { Position = position });
            all.Children.Add(new Label(style) { Position = position - new Vector2(0, 120), FontSize = 30 });
        }
        return all;
    }

    private static Node Dog(string clip)
    {
        var dog = new Puppet("character/helper") { Y = -160 };
        dog.Play(clip, loop: true);
        return new Node { Size = new(320, 380), Children = { dog } };
    }
}
