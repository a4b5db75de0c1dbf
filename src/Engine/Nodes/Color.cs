/*
 * Holds a colour as an immutable value, so parsing, fading and blending return a new one, and none
 * of them clamps components to 0 to 1.
 */
using System.Globalization;

namespace Gemvault.Engine;

/// <summary>An RGBA colour with components from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);

    /// <summary>Reads "#rrggbb" or "#rrggbbaa".</summary>
    public static Color Hex(string text, float alpha = 1)
    {
        uint number = uint.Parse(text.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        if (text.Length == 9)
        {
            // Alpha digits in the text override the parameter: "#ff000080" gives 128 / 255, about
            // 0.5.
            alpha = (number & 255) / 255f;
            // Drops the alpha byte, leaving 0xff0000 here, so that the shifts below suit both
            // lengths.
            number >>= 8;
        }
        return new Color((number >> 16 & 255) / 255f, (number >> 8 & 255) / 255f, (number & 255) / 255f, alpha);
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>
    /// A t outside 0 to 1 extrapolates.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) =>
        new(Math2D.Lerp(from.R, to.R, t), Math2D.Lerp(from.G, to.G, t), Math2D.Lerp(from.B, to.B, t), Math2D.Lerp(from.A, to.A, t));
}
