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
        Sprite = new Sprite(picture) { Name = rest.Name, Pivot = rest.Pivot, Blend = rest.Blend };
        for (var channel = Channel.Move; channel < Channel.Picture; channel++) Rest(channel);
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
        if (channel == Channel.Picture) Sprite.Picture = picture;
        else Set(channel, channel is Channel.Move or Channel.Turn or Channel.Light ? Vector4.Zero : Vector4.One);
    }

    /// <summary>Moves away from rest. Movements and turns are added to it, everything else is multiplied with it.</summary>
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
                Sprite.Alpha = rest.Alpha * value.X;
                break;
            case Channel.Tint:
                Sprite.Tint = new Color(rest.Tint.R * value.X, rest.Tint.G * value.Y, rest.Tint.B * value.Z, rest.Tint.A * value.W);
                break;
            case Channel.Light:
                Glow.Set(Sprite, value.X);
                break;
        }
    }
}
