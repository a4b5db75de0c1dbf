/*
 * Assembles a playable level from the text of its drawing. Build has ToBoard lay out cells, pieces
 * and spawners, then sets number, moves, type and fill. The goals come after these, because they
 * are counted on the level built so far. The validator runs last, over the complete level, and the
 * private helpers look up lines of the drawing by their first word.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.LevelDrawing;

/// <summary>Turns the drawing of a level into a valid <see cref="GameLevel"/>; every mistake is a <see cref="DrawingException"/>.</summary>
public sealed class LevelBuilder(string text, PieceConfigSO config)
{
    private readonly Drawing drawing = new(text);

    public GameLevel Build(int number)
    {
        var level = ToBoard();
        level.level = number;
        level.steps = ReadMoves();
        // Must be set before the goals are read, since only a reward level may lack them. Without
        // the line the type is 0, which is normal.
        level.levelType = Setting("type") is { } type ? TypeOf(ValueOf(type), type) : 0;
        // Without the line the fill is 1, the same as "all".
        level.fillType = Setting("fill") is { } fill ? FillTypeOf(fill) : 1;
        // A DrawingException from the goals is not caught here, so it keeps its line. The two
        // kinds caught below know no line and get 0.
        try
        {
            level.targetInfo = ReadGoals(level);
            LevelValidator.EnsurePlayable(level, config);
        }
        catch (Exception invalid) when (invalid is InvalidOperationException or NullReferenceException)
        {
            throw new DrawingException(0, invalid.Message);
        }
        return level;
    }

    private GameLevel ToBoard()
    {
        var board = drawing.Board;
        // Items and their words are flattened into one list, so a colour counts the same after a
        // comma or after a space. Without the line all basic pieces are used.
        int[] colors = Setting("colours") is { } line
            ? [.. line.ItemsAfter(1).SelectMany(words => words).Select(name => PieceNames.ColorOf(name, line))]
            : [.. Constants.BasicPieceIds];
        // Repeats count once, so "colours red, red" is refused.
        Setting("colours")?.Require(colors.Distinct().Count() >= 2, "a board needs two colours at least");
        var alphabet = new Alphabet(drawing.Letters, colors, config);
        var spawners = new DrawnSpawners(drawing, colors);
        var middle = new DrawnLayer(drawing, PieceLayer.Piece, alphabet);
        var upper = new DrawnLayer(drawing, PieceLayer.Upper, alphabet);
        // The sort is stable: pieces of equal rank keep their order, those of the middle layer
        // before those of the upper. Links and orders are both made from this one array, so they
        // see the same sequence.
        DrawnPiece[] pieces = [.. middle.Pieces.Concat(upper.Pieces).OrderBy(drawn => drawn.Letter.Rank).Select(drawn => drawn.Piece)];
        // Each row of slotInfo holds x, y, 1 for a cell or 0 for a hole, and 1 for a spawner. An
        // open cell at (3, 0) that spawns gives 3, 0, 1, 1.
        return new GameLevel
        {
            xMax = board.Width,
            yMax = board.Height,
            newVersionEditor = true,
            slotInfo =
            [
                .. board.Cells.Select(cell =>
                    new[] { cell.X, cell.Y, board[cell] == Picture.Hole ? 0 : 1, spawners.RuleAt(cell) is null ? 0 : 1 }
                ),
            ],
            bottomInfo = new DrawnLayer(drawing, PieceLayer.Bottom, alphabet).ToRows(),
            pieceInfo = middle.ToRows(),
            upperInfo = upper.ToRows(),
            emptyFillRule = spawners.ColorWeights,
            spawnerRuleInfo = spawners.ToRules(),
            spawnerRuleAllocation =
            [
                .. from cell in board.Cells
                let rule = spawners.RuleAt(cell)
                where rule is not null
                select new[] { cell.X, cell.Y, rule.Value },
            ],
            pieceLinkInfo = LinkRows.LinksOf(pieces),
            pieceOrderInfo = LinkRows.OrdersOf(pieces),
        };
    }

    private int ReadMoves()
    {
        var line = Setting("moves") ?? throw new DrawingException(0, "the line \"moves\" is missing");
        return line.ToNumber(ValueOf(line));
    }

    /// <summary>A level file always has four rows of goals; unused ones are zeros.</summary>
    private int[][] ReadGoals(GameLevel level)
    {
        if (Setting("goals") is null && level.levelType != GameLevel.Reward)
            throw new DrawingException(0, "the line \"goals\" is missing");
        int[][] goals = Setting("goals") is { } line ? new DrawnGoals(line, new LevelLayout(level, config), config).ToRows() : [];
        // Two goals are followed by two rows of zeros. The count cannot fall below zero, because
        // DrawnGoals refuses more than MaxGoals. A reward level without goals gets four rows of
        // zeros.
        return [.. goals, .. Enumerable.Repeat(new[] { 0, 0 }, DrawnGoals.MaxGoals - goals.Length)];
    }

    private SourceLine? Setting(string name) => drawing.Settings.GetValueOrDefault(name);

    /// <summary>
    /// The words include the setting's name, so "moves 25" gives 25, while "moves" and "moves 25
    /// 30" are errors.
    /// </summary>
    private static string ValueOf(SourceLine line) => line.Words is [_, var value] ? value : throw line.Error("expected one value");

    private static int TypeOf(string word, SourceLine line) =>
        word switch
        {
            "normal" => 0,
            "hard" => GameLevel.Hard,
            "superhard" => GameLevel.SuperHard,
            "reward" => GameLevel.Reward,
            _ => throw line.Error($"\"{word}\" is not normal, hard, superhard or reward"),
        };

    private static int FillTypeOf(SourceLine line) =>
        ValueOf(line) switch
        {
            "reachable" => 0,
            "all" => 1,
            var word => throw line.Error($"\"{word}\" is not all or reachable"),
        };
}
