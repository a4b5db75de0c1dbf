using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Testing;

/// <summary>
/// What the letters of a drawn board stand for. Every legend knows the basic pieces (RYBGP) and the powerups (o x - | *); a test adds
/// its own obstacles: <c>new Legend { ['v'] = new(nameof(Vase)) { Hits = 2 } }</c>.
/// </summary>
public sealed class Legend
{
    public const char Empty = '.';
    public const char Hole = '#';

    /// <summary>A basic piece that the game chooses.</summary>
    public const char AnyPiece = '?';

    private const char Unknown = '!';

    private readonly Dictionary<char, LegendEntry> entries = new()
    {
        ['R'] = new(Constants.PieceRedId),
        ['Y'] = new(Constants.PieceYellowId),
        ['B'] = new(Constants.PieceBlueId),
        ['G'] = new(Constants.PieceGreenId),
        ['P'] = new(Constants.PiecePurpleId),
        ['o'] = new(Constants.PieceFlyBombId),
        ['x'] = new(Constants.PieceBombId),
        ['-'] = new(Constants.PieceHRocketId),
        ['|'] = new(Constants.PieceVRocketId),
        ['*'] = new(Constants.PieceRainbowId),
    };

    /// <summary>A letter can be given only once.</summary>
    public LegendEntry this[char letter]
    {
        get => entries.GetValueOrDefault(letter) ?? throw new ArgumentException($"The legend has no letter '{letter}'.");
        set => entries.Add(letter, value);
    }

    /// <summary>The letter of an entry; a new one gets the next unused letter.</summary>
    public char GetOrAdd(LegendEntry entry)
    {
        char letter = 'a';
        while (!char.IsLetter(letter) || entries.GetValueOrDefault(letter, entry) != entry)
            letter++;
        entries[letter] = entry;
        return letter;
    }

    /// <summary>The letter of a piece's kind; of several, the one that states the hits that it has left.</summary>
    public char LetterOf(Piece piece) =>
        entries
            .Where(entry => entry.Value.Kind.pieceId == piece.id)
            .OrderByDescending(entry => entry.Value.Hits == piece.ClearNum)
            .Select(entry => entry.Key)
            .FirstOrDefault(Unknown);

    public override string ToString() => string.Join(", ", entries.Select(entry => $"{entry.Key} = {entry.Value}"));
}
