using System.Numerics;

namespace Gemvault.Engine;

/// <summary>What a puppet is made of and how it can move: one file of assets/animations, or a single picture.</summary>
public sealed class PuppetData
{
    internal static readonly PuppetPart Whole = new("all", null);
    internal static readonly PuppetData Nothing = new();

    /// <summary>The rectangle on which its parts were laid out.</summary>
    public Vector2 Size { get; internal init; }

    /// <summary>The point of that rectangle on which it stands and turns.</summary>
    public Vector2 Pivot { get; internal init; } = new(0.5f, 0.5f);

    public IReadOnlyDictionary<string, Clip> Clips { get; internal init; } = new Dictionary<string, Clip>();

    /// <summary>From back to front; the first is the whole puppet.</summary>
    internal PuppetPart[] Parts { get; init; } = [Whole];

    /// <summary>Reads what a file of assets/animations says; the README there describes it.</summary>
    public static PuppetData Read(string text, Assets assets) => new PuppetReader(assets).Read(text);

    /// <summary>A puppet of one picture, which moves by the ready motions.</summary>
    public static PuppetData Of(string? picture, Assets assets) =>
        new()
        {
            Size = picture is { Length: > 0 } ? assets.Picture(picture)?.Size ?? Vector2.Zero : Vector2.Zero,
            Parts = [Whole, new PuppetPart("picture", picture)],
        };
}

/// <summary>One picture of a puppet, a group of others, or a mere point: how it is while no clip changes it.</summary>
/// <param name="On">The part that carries it.</param>
/// <param name="Place">Where its pivot is, from the pivot of the part that carries it.</param>
internal sealed record PuppetPart(string Name, string? Picture, int On = 0, Vector2 Place = default)
{
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
    public Vector2 Scale { get; init; } = Vector2.One;
    public float Turn { get; init; }
    public float Alpha { get; init; } = 1;
    public Color Tint { get; init; } = Color.White;
    public Blend Blend { get; init; }
}
