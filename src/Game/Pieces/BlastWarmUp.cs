namespace Gemvault.Pieces;

/// <summary>
/// Draws the pictures of all blasts almost transparent at the start of a level, so that they are rasterised before the first blast
/// and it does not stutter.
/// </summary>
internal sealed class BlastWarmUp : Node
{
    private const float Faint = 0.003f;
    private const float Seconds = 0.5f;

    private static readonly string[] small =
    [
        "fx/beam",
        "fx/trail",
        "fx/smoke",
        "fx/spark",
        "fx/star_small",
        "fx/shard_red",
        "fx/shard_yellow",
        "fx/shard_blue",
        "fx/shard_green",
        "fx/shard_purple",
        "powerups/rocket_head",
        "powerups/flybomb_body",
        "powerups/flybomb_wing",
    ];

    /// <summary>Pictures that are scaled up during a blast, and so are needed in two sizes.</summary>
    private static readonly string[] large = ["fx/explosion", "fx/flash", "fx/ring", "fx/glow", "fx/rainbow_rays", "fx/rainbow_ring"];

    public BlastWarmUp()
    {
        Layer = Engine.Layer.FloorAndFrame;
        Alpha = Faint;
        Children.Add(small.Concat(large).Select(picture => new Sprite(picture)));
        Children.Add(large.Select(picture => new Sprite(picture) { UniformScale = 2.6f }));
    }

    protected override void OnStart() => Destroy(Seconds);
}
