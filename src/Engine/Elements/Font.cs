using System.Buffers.Binary;

namespace Gemvault.Engine;

/// <summary>Character widths read from a font file, so that text can be measured without a window.</summary>
public sealed class Font
{
    /// <summary>The space between characters, as a fraction of the font size.</summary>
    public const float LetterSpacing = 0.02f;

    private static readonly Lazy<Font> defaultFont = new(() => new Font(ReadFile()));

    private readonly Dictionary<int, float> widths = [];

    /// <param name="data">A TrueType file.</param>
    public Font(byte[] data)
    {
        Data = data;
        var tables = new Dictionary<string, int>();
        for (int i = 0, count = UInt16At(4); i < count; i++)
            tables[System.Text.Encoding.ASCII.GetString(data, 12 + i * 16, 4)] = (int)UInt32At(12 + i * 16 + 8);
        float unitsPerEm = UInt16At(tables["head"] + 18);
        int metricsCount = UInt16At(tables["hhea"] + 34);
        foreach (var (character, glyph) in ReadCharacterMap(tables["cmap"]))
            widths[character] = UInt16At(tables["hmtx"] + 4 * Math.Min(glyph, metricsCount - 1)) / unitsPerEm;
        // The font lacks the narrow no-break space; use the width of the thin space.
        widths['\u202F'] = widths.GetValueOrDefault('\u2009');
    }

    /// <summary>The font of every label that is given no other.</summary>
    public static Font Default => defaultFont.Value;

    /// <summary>The font file, for the renderer.</summary>
    public byte[] Data { get; }

    /// <summary>The advance of a character at font size 1, including <see cref="LetterSpacing"/>.</summary>
    public float WidthOf(char character) => widths.GetValueOrDefault(character, 0.6f) + LetterSpacing;

    public float WidthOf(ReadOnlySpan<char> text, float size)
    {
        float width = 0;
        foreach (char character in text)
            width += WidthOf(character);
        return MathF.Max(0, width - LetterSpacing) * size;
    }

    private static byte[] ReadFile()
    {
        using var stream = typeof(Font).Assembly.GetManifestResourceStream("font.ttf")!;
        var data = new byte[stream.Length];
        stream.ReadExactly(data);
        return data;
    }

    private int UInt16At(int at) => BinaryPrimitives.ReadUInt16BigEndian(Data.AsSpan(at));

    private uint UInt32At(int at) => BinaryPrimitives.ReadUInt32BigEndian(Data.AsSpan(at));

    /// <summary>Reads the glyph index of each character from the format 4 subtable of "cmap".</summary>
    private IEnumerable<(int Character, int Glyph)> ReadCharacterMap(int cmap)
    {
        int table = Enumerable
            .Range(0, UInt16At(cmap + 2))
            .Select(i => cmap + (int)UInt32At(cmap + 4 + i * 8 + 4))
            .First(at => UInt16At(at) == 4);
        int segments = UInt16At(table + 6) / 2;
        for (int i = 0; i < segments; i++)
        {
            int end = UInt16At(table + 14 + i * 2);
            int start = UInt16At(table + 16 + segments * 2 + i * 2);
            int delta = UInt16At(table + 16 + segments * 4 + i * 2);
            int offsetAt = table + 16 + segments * 6 + i * 2;
            int offset = UInt16At(offsetAt);
            for (int character = start; character <= end && character < 0xFFFF; character++)
            {
                int glyph = offset == 0 ? character : UInt16At(offsetAt + offset + (character - start) * 2);
                if (glyph != 0)
                    yield return (character, (glyph + delta) & 0xFFFF);
            }
        }
    }
}
