using System.Collections.Frozen;
using Gemvault.Board;
using Gemvault.Obstacles;
using Gemvault.Powerups;

namespace Gemvault.Pieces;

/// <summary>The class of each kind that the registry names.</summary>
public static class PieceKinds
{
    private static readonly FrozenDictionary<string, Func<Piece>> makers = new Dictionary<string, Func<Piece>>
    {
        ["BasicPiece"] = () => new BasicPiece(),
        ["FlyBomb"] = () => new FlyBomb(),
        ["Bomb"] = () => new Bomb(),
        ["Rocket"] = () => new Rocket(),
        ["Rainbow"] = () => new Rainbow(),
        ["Crate"] = () => new Crate(),
        ["Crate_Colorful"] = () => new Crate_Colorful(),
        ["Coin"] = () => new Coin(),
        ["Coinjar"] = () => new Coinjar(),
        ["Ball"] = () => new Ball(),
        ["Vase"] = () => new Vase(),
        ["Shell"] = () => new Shell(),
        ["Sculpture"] = () => new Sculpture(),
        ["SafetyBox"] = () => new SafetyBox(),
        ["Lawn"] = () => new Lawn(),
        ["Grass"] = () => new Grass(),
        ["Butter"] = () => new Butter(),
        ["Cup_127"] = () => new Cup_127(),
        ["Curtain"] = () => new Curtain(),
        ["IceWall"] = () => new IceWall(),
        ["MagicHat"] = () => new MagicHat(),
        ["Mailbox"] = () => new Mailbox(),
    }.ToFrozenDictionary();

    public static bool Exists(string prefab) => makers.ContainsKey(prefab);

    public static Piece Make(string prefab) =>
        makers.TryGetValue(prefab, out var make) ? make() : throw new InvalidOperationException($"There is no kind of piece \"{prefab}\".");
}
