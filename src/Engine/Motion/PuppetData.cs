using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The parts and clips of a <see cref="Puppet"/>: one file of assets/animations, or a single picture.</summary>
public sealed class PuppetData
{
    internal static readonly PuppetPart RootPart = new("all", null);
    internal static readonly PuppetData Empty = new();

    /// <summary>The size of the canvas on which the parts are laid out.</summary>
    public Vector2 Size { get; internal init; }

    /// <summary>The default <see cref="Node.Pivot"/> of the puppet.</summary>
    public Vector2 Pivot { get; internal init; } = new(0.5f, 0.5f);

    public IReadOnlyDictionary<string, Clip> Clips { get; internal init; } = new Dictionary<string, Clip>();

    /// <summary>From back to front; the first is the root part.</summary>
    internal PuppetPart[] Parts { get; init; } = [RootPart];

    /// <summary>Parses an animation file; assets/animations/README.md describes the format.</summary>
    public static PuppetData Read(string text, Assets assets) => new PuppetReader(assets).Read(text);

    /// <summary>Creates the data for a single picture, without clips of its own.</summary>
    public static PuppetData Of(string? picture, Assets assets) =>
        new()
        {
            Size = picture is { Length: > 0 } ? assets.Picture(picture)?.Size ?? Vector2.Zero : Vector2.Zero,
            Parts = [RootPart, new PuppetPart("picture", picture)],
        };
}

/// <summary>The rest pose of a puppet part: a picture, a group of other parts, or an attachment point.</summary>
/// <param name="Parent">The index of the parent part.</param>
/// <param name="Position">The position of its pivot, relative to the parent's pivot.</param>
internal sealed record PuppetPart(string Name, string? Picture, int Parent = 0, Vector2 Position = default)
{
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
    public Vector2 Scale { get; init; } = Vector2.One;
    public float Rotation { get; init; }
    public float Alpha { get; init; } = 1;
    public Color Tint { get; init; } = Color.White;
    public Blend Blend { get; init; }
}
