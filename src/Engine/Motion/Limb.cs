using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A part of a puppet on the screen: its sprite, and how that looks while no clip changes it.</summary>
internal sealed class Limb
{
    private readonly PuppetPart rest;
    private string? picture;

    public Limb(PuppetPart rest)
    {
        this.rest = rest;
        picture = rest.Picture;
        Sprite = new Sprite(picture)
        {
            Name = rest.Name,
            Pivot = rest.Pivot,
            Blend = rest.Blend,
        };
        for (var channel = Channel.Move; channel < Channel.Picture; channel++)
            Rest(channel);
    }

    public Sprite Sprite { get; }

    /// <summary>The picture that it wears at rest.</summary>
    public string? Picture
    {
        get => picture;
        set => Sprite.Picture = picture = value;
    }

    public void Rest(Channel channel)
    {
        if (channel == Channel.Picture)
            Sprite.Picture = picture;
        else
            Set(channel, RestOf(channel));
    }

    /// <summary>Movements, turns and scales start from those at rest; everything else is what it is.</summary>
    public void Set(Channel channel, Vector4 value)
    {
        switch (channel)
        {
            case Channel.Move:
                Sprite.Position = rest.Place + new Vector2(value.X, value.Y);
                break;
            case Channel.Turn:
                Sprite.Rotation = rest.Turn + value.X;
                break;
            case Channel.Scale:
                Sprite.Scale = rest.Scale * new Vector2(value.X, value.Y);
                break;
            case Channel.Alpha:
                Sprite.Alpha = value.X;
                break;
            case Channel.Tint:
                Sprite.Tint = new Color(value.X, value.Y, value.Z, value.W);
                break;
            case Channel.Light:
                Glow.Set(Sprite, value.X);
                break;
        }
    }

    private Vector4 RestOf(Channel channel) =>
        channel switch
        {
            Channel.Scale => Vector4.One,
            Channel.Alpha => new Vector4(rest.Alpha),
            Channel.Tint => new Vector4(rest.Tint.R, rest.Tint.G, rest.Tint.B, rest.Tint.A),
            _ => Vector4.Zero,
        };
}
