/*
 * Applies animated channel values to one sprite, combining them with the pose of its part. Set
 * writes a value to the sprite, and Reset puts a channel back by passing Set its rest value. The
 * picture takes a separate route, because it is a string and not a vector.
 */
using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The runtime instance of a <see cref="PuppetPart"/>: its sprite and its rest pose.</summary>
internal sealed class Limb
{
    private readonly PuppetPart rest;
    /// <summary>
    /// Kept apart from Sprite.Picture, so that Reset can bring it back after a clip has shown
    /// another one.
    /// </summary>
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
        // Relies on Picture being the last channel of the enum; the sprite already got its picture
        // above.
        for (var channel = Channel.Move; channel < Channel.Picture; channel++)
            Reset(channel);
    }

    public Sprite Sprite { get; }

    /// <summary>The picture shown while no clip overrides it.</summary>
    public string? Picture
    {
        get => picture;
        set
        {
            picture = value;
            Sprite.Picture = value;
        }
    }

    public void Reset(Channel channel)
    {
        if (channel == Channel.Picture)
            Sprite.Picture = picture;
        else
            Set(channel, RestValueOf(channel));
    }

    /// <summary>Sets a channel. Position, rotation and scale are relative to the rest pose; the others are absolute.</summary>
    public void Set(Channel channel, Vector4 value)
    {
        switch (channel)
        {
            case Channel.Move:
                Sprite.Position = rest.Position + new Vector2(value.X, value.Y);
                break;
            case Channel.Turn:
                Sprite.Rotation = rest.Rotation + value.X;
                break;
            case Channel.Scale:
                // Multiplies per axis: a rest scale of 0.5 and a value of 2 give 1.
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

    /// <summary>
    /// Relative channels rest at their neutral value, 1 for scale and 0 for movement and rotation,
    /// since Set adds the pose itself. Opacity and tint are absolute, so they need the part's own
    /// values. Light rests at 0, which means no glow.
    /// </summary>
    private Vector4 RestValueOf(Channel channel) =>
        channel switch
        {
            Channel.Scale => Vector4.One,
            Channel.Alpha => new Vector4(rest.Alpha),
            Channel.Tint => new Vector4(rest.Tint.R, rest.Tint.G, rest.Tint.B, rest.Tint.A),
            _ => Vector4.Zero,
        };
}
