using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The picture of the piece that the current run counts.</summary>
internal sealed class CollectToken : Sprite
{
    private const string RedGem = "events/token_red_piece";
    private const string WingedBomb = "events/token_flybomb";

    public CollectToken(float width)
    {
        Size = new(width);
        Children.Add(new CollectEventImageAssetSwitcher(this, RedGem, WingedBomb));
    }

    public static string CurrentPicture => CollectDataMgr.CurTargetIdIndex == 0 ? RedGem : WingedBomb;

    /// <summary>The token as the treasure that floats over the temple.</summary>
    public static Node Treasure(Vector2 position) =>
        new Node
        {
            Position = position,
            Children =
            {
                new Rays(12, 250, Color.White.WithAlpha(0.45f)),
                new CollectToken(170),
                new Particles("twinkle") { UniformScale = 2 },
            },
        }.Floating();
}
