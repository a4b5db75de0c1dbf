using System.Buffers.Binary;

namespace Gemvault.Engine;

/// <summary>The widths of the game's letters, read from its font file, so that texts are measured without a window.</summary>
public sealed class Font
{
    /// <summary>Space between letters, as a part of their size.</summary>
    public const float Spacing = 0.02f;

    private static readonly Lazy<Font> usual = new(() => new Font(ReadFile()));

    private readonly Dictionary<int, float> widths = [];

    private Font(byte[] data)
    {
        Data = data;
        var tables = new Dictionary<string, int>();
        for (int i = 0, count = Word(4); i < count; i++)
            tables[System.Text.Encoding.ASCII.GetString(data, 12 + i * 16, 4)] = (int)Long(12 + i * 16 + 8);
        float unitsPerSize = Word(tables["head"] + 18);
        int measured = Word(tables["hhea"] + 34);
        foreach (var (letter, glyph) in ReadLetters(tables["cmap"]))
            widths[letter] = Word(tables["hmtx"] + 4 * Math.Min(glyph, measured - 1)) / unitsPerSize;
        // The font lacks the narrow space that does not break; it is as wide as the one that does.
        widths['\u202F'] = widths.GetValueOrDefault('\u2009');
    }

    /// <summary>The one font of the game.</summary>
    public static Font Usual => usual.Value;

    /// <summary>The whole font file, for whoever draws the letters.</summary>
    public byte[] Data { get; }

    /// <summary>Width of a letter with its spacing, at size 1.</summary>
    public float WidthOf(char letter) => widths.GetValueOrDefault(letter, 0.6f) + Spacing;

    public float WidthOf(ReadOnlySpan<char> text, float size)
    {
        float width = 0;
        foreach (char letter in text)
            width += WidthOf(letter);
        return MathF.Max(0, width - Spacing) * size;
    }

    private static byte[] ReadFile()
    {
        using var stream = typeof(Font).Assembly.GetManifestResourceStream("font.ttf")!;
        var data = new byte[stream.Length];
        stream.ReadExactly(data);
        return data;
    }

    private int Word(int at) => BinaryPrimitives.ReadUInt16BigEndian(Data.AsSpan(at));

    private uint Long(int at) => BinaryPrimitives.ReadUInt32BigEndian(Data.AsSpan(at));

    /// <summary>The letters of the basic plane with the numbers of their glyphs.</summary>
    private IEnumerable<(int Letter, int Glyph)> ReadLetters(int cmap)
    {
        int table = Enumerable.Range(0, Word(cmap + 2)).Select(i => cmap + (int)Long(cmap + 4 + i * 8 + 4)).First(at => Word(at) == 4);
        int segments = Word(table + 6) / 2;
        for (int i = 0; i < segments; i++)
        {
            int end = Word(table + 14 + i * 2),
                start = Word(table + 16 + segments * 2 + i * 2);
            int delta = Word(table + 16 + segments * 4 + i * 2),
                place = table + 16 + segments * 6 + i * 2,
                offset = Word(place);
            for (int letter = start; letter <= end && letter < 0xFFFF; letter++)
            {
                int glyph = offset == 0 ? letter : Word(place + offset + (letter - start) * 2);
                if (glyph != 0)
                    yield return (letter, glyph + delta & 0xFFFF);
            }
        }
    }
}
