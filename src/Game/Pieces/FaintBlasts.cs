namespace Gemvault.Pieces;

/// <summary>
/// Shows the pictures of all blasts at the start of a level, too faint to be seen. So the window has drawn them before the first blast,
/// and that one does not stutter.
/// </summary>
internal sealed class FaintBlasts : Node
{
    private const float Faint = 0.003f,
        Seconds = 0.5f;

    /// <summary>What grows large is drawn in both sizes.</summary>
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
        ],
        large = ["fx/explosion", "fx/flash", "fx/ring", "fx/glow", "fx/rainbow_rays", "fx/rainbow_ring"];

    public FaintBlasts()
    {
        (Layer, Alpha) = (Engine.Layer.FloorAndFrame, Faint);
        Children.Add(small.Concat(large).Select(picture => new Sprite(picture)));
        Children.Add(large.Select(picture => new Sprite(picture) { UniformScale = 2.6f }));
    }

    protected override void OnStart() => Destroy(Seconds);
}
