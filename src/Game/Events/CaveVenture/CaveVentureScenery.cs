using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The figures and props that the cave's pages share.</summary>
internal static class CaveVentureScenery
{
    private const float AvatarWidth = 240;
    private const float MinerWidth = 340;

    public static AvatarDisplayer Avatar(Vector2 position, float width) =>
        new() { Position = position, UniformScale = width / AvatarWidth };

    /// <summary>The dog in a miner's helmet, standing at a position.</summary>
    public static Puppet Miner(Vector2 feet, float width, string clip) =>
        new Puppet("cave/miner") { Position = feet, UniformScale = width / MinerWidth }.Idling(clip);

    public static Sprite Chest(Vector2 position, float width, bool isOpen = false)
    {
        var chest = isOpen ? new Sprite("chests/chest_royal_open").FitInto(width) : new ClosedChest(width, "chests/chest_royal");
        chest.Position = position;
        chest.Children.Add(new Particles("twinkle") { UniformScale = width / 110 });
        return chest;
    }

    /// <summary>Sparks that rise from the lava within an area of the given scale.</summary>
    public static Particles Embers(Vector2 position, float scale = 1) => new("embers") { Position = position, UniformScale = scale };

    public static Ribbon Title(Hue hue, string key) =>
        new(hue, key)
        {
            Anchor = new(0.5f, 1),
            Y = -170,
            Size = new(1010, 168),
        };

    public static TapHint Hint(string key, float height) =>
        new(key)
        {
            Anchor = new(0.5f, 0),
            Position = new(0, height),
            Style = Theme.Light(Hue.Purple),
        };

    /// <summary>Scales the nodes to 0 for <see cref="PopIn"/>.</summary>
    public static void Collapse(IEnumerable<Node> nodes)
    {
        foreach (var node in nodes)
        {
            Stage.Current.Tweens.Kill(node);
            node.UniformScale = 0;
        }
    }

    /// <summary>Pops the nodes in, one after the other.</summary>
    public static async Flow PopIn(IEnumerable<Node> nodes)
    {
        foreach (var node in nodes)
        {
            _ = node.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
            await Flow.Delay(0.3f);
        }
    }
}
