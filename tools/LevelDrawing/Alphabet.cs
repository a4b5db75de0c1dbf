/*
 * Turns lines such as "d = drill 12 blue left" into letters that hold a piece kind, hits, colours,
 * a direction and a group. The constructor reads the built-in lines and then the given ones
 * through the same Read, so both obey the same rules. Read sorts the words after the piece's name,
 * and then checks them against the kind and fills in defaults. GroupOf and ColorsOf settle the
 * parts that depend on other letters or on the level's colours.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.LevelDrawing;

/// <summary>The letters of a drawing: the built-in ones, and those explained by lines such as "d = drill 12 blue left".</summary>
internal sealed class Alphabet
{
    private static readonly string[] builtIn =
    [
        "R = red",
        "Y = yellow",
        "B = blue",
        "G = green",
        "P = purple",
        "o = flybomb",
        "x = bomb",
        "- = hrocket",
        "| = vrocket",
        "* = rainbow",
    ];

    /// <summary>Kinds with a colour for each hit, and how many hits in a row share it: every bottle has its own, a pair of fuses has one.</summary>
    private static readonly Dictionary<string, int> hitsOfOneColor = new() { [nameof(SodaCupboard)] = 1, [nameof(BombBox)] = 2 };
    private static readonly Dictionary<string, GridPosition> directions = new()
    {
        ["right"] = GridPosition.Right,
        ["left"] = GridPosition.Left,
        ["up"] = GridPosition.Up,
        ["down"] = GridPosition.Down,
    };

    private readonly Dictionary<char, Letter> letters = [];
    private readonly PieceConfigSO config;
    private readonly int[] levelColors;

    public Alphabet(IEnumerable<SourceLine> lines, int[] levelColors, PieceConfigSO config)
    {
        this.config = config;
        this.levelColors = levelColors;
        // The built-in lines come first, so a drawing that gives R a new meaning is rejected at
        // its own line.
        foreach (var line in builtIn.Select(text => new SourceLine(0, text)).Concat(lines))
        {
            char letter = line.Text[0];
            line.Require(
                letter is not (Picture.Empty or Picture.Hole) && !letters.ContainsKey(letter),
                $"'{letter}' already has a meaning"
            );
            // Read runs before the letter is stored, so "with" can name only earlier letters, and
            // letters.Count is the letter's position: R gets 0, the first one after the ten
            // built-in ones gets 10.
            letters[letter] = Read(line);
        }
    }

    public Letter? Find(char letter) => letters.GetValueOrDefault(letter);

    private Letter Read(SourceLine line)
    {
        // Words 0 and 1 are the letter and "=", so the line needs at least three words. Drawing
        // lets only such lines through.
        var kind = config.allRegisteredPieces[PieceNames.IdOf(line.Words[2], line)];
        var words = new Queue<string>(line.Words[3..]);
        int? hits = null;
        List<int> colors = [];
        var direction = GridPosition.Zero;
        // Without "with", a letter is a group of its own.
        char group = line.Text[0];
        while (words.TryDequeue(out string? word))
        {
            // Only the first number sets the hits; a second one falls through to the branches
            // below.
            if (char.IsDigit(word[0]) && hits is null)
                hits = line.ToNumber(word);
            else if (PieceNames.IsColor(word))
                colors.Add(PieceNames.ColorOf(word, line));
            else if (word == "with")
                group = GroupOf(words.TryDequeue(out string? other) ? other : "", kind, line);
            else
                line.Require(directions.TryGetValue(word, out direction), $"expected the hits, a colour or a direction, not \"{word}\"");
        }
        // One comparison checks both ways: a drill without a direction fails, and so does a crate
        // with one.
        bool points = kind.piecePrefab is nameof(Drill) or nameof(Timbersaw);
        line.Require(points == (direction != GridPosition.Zero), points ? "say right, left, up or down" : "this piece has no direction");
        line.Require(hits is null || kind.piecePrefab != nameof(Timbersaw), "a saw has one hit for each cell of log that is drawn");
        // A cupboard with three colours and no number gets three hits. This has to precede the
        // kind's default below, which would fill the gap first.
        if (kind.piecePrefab == nameof(SodaCupboard) && colors.Count > 0)
            hits ??= colors.Count;
        hits ??= kind.pieceInsArgs.pieceClearNum;
        return new Letter(kind, hits.Value, ColorsOf(kind, hits.Value, [.. colors], line), direction, group, letters.Count);
    }

    private char GroupOf(string other, RegisteredPiece kind, SourceLine line)
    {
        line.Require(LinkRows.FormsGroups(kind), "only cups and ice form groups");
        line.Require(other.Length == 1 && Find(other[0])?.Kind == kind, "\"with\" needs an earlier letter of the same kind");
        // Taking the other letter's group, not the letter itself, keeps chains together: if b is
        // with a and c with b, all three have group a.
        return letters[other[0]].Group;
    }

    private int[] ColorsOf(RegisteredPiece kind, int hits, int[] stated, SourceLine line)
    {
        int[] cycle = stated.Length > 0 ? stated : levelColors;
        if (hitsOfOneColor.TryGetValue(kind.piecePrefab, out int share))
        {
            line.Require(stated.Length * share <= hits, $"there are {stated.Length} colours, but {hits / share} at most are possible");
            // With a share of 2, six hits and the colours red and blue, the result is red, red,
            // blue, blue, red, red.
            return [.. Enumerable.Range(0, hits).Select(index => cycle[index / share % cycle.Length])];
        }
        if (kind.piecePrefab == nameof(LightBox))
            return cycle;
        if (PieceValidator.Of(kind).IsCollector)
        {
            line.Require(stated.Length == 1, "say the one colour that it collects");
            return stated;
        }
        line.Require(stated.Length == 0, "this piece takes no colour");
        // Colour ids count from 1 and flags from bit 0, so id 3 is tested with 1 << 2 = 4.
        return [.. Constants.BasicPieceIds.Where(id => kind.pieceInsArgs.pieceColors.HasFlag((PieceColors)(1 << (id - 1))))];
    }
}
