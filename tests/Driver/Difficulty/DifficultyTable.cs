/*
 * Keeps a file of measured levels up to date, one level at a time. `Update` reads the rows already
 * in the file, replaces or adds the measured one, and writes the table anew together with an SVG
 * picture of the same name. The table is also the only store of earlier results: `Curve` parses
 * its numbers back out of the rows. The columns of `Header`, `RowOf` and `Curve` must therefore
 * change together.
 */
using System.Text;
using Gemvault.Board;
using Gemvault.LevelDrawing;

namespace Gemvault.Testing;

/// <summary>A Markdown table of measured levels, with a picture of the win rates beside it. Rows of other levels are kept.</summary>
public static class DifficultyTable
{
    public const string Header = "| level | moves |   band | greedy % | games |  hints % | close losses % | shuffled % |";

    private const int Margin = 40;
    private const int LevelWidth = 5;
    private const int PointHeight = 3;

    /// <summary>
    /// A level without a band shows "-" for its band and its close losses. The greedy and hints
    /// cells of a level with a band must read as whole numbers, since `Curve` parses them.
    /// </summary>
    public static string RowOf(LevelMeasurement level) =>
        $"| {level.Level, 5} | {level.Moves, 5} | {level.Band?.ToString() ?? "-", 6} | {level.Greedy, 8} | {level.Greedy.Total, 5} "
        + $"| {level.Hints, 8} | {(level.Band is null ? "-" : level.CloseLosses), 14} | {level.Shuffled, 10} |";

    public static void Update(string path, LevelMeasurement measured, LevelPlan plan)
    {
        SortedDictionary<int, string> rows = [];
        // The new row comes last, so it overwrites an older one of the same level. Only rows whose
        // first cell is a number pass, which drops the header, the rule beneath it and the prose;
        // all of those are written afresh.
        foreach (string row in (File.Exists(path) ? File.ReadAllLines(path) : []).Append(RowOf(measured)))
            if (row.Split('|') is ["", var first, ..] && int.TryParse(first, out int level))
                rows[level] = row;
        string picture = Path.ChangeExtension(path, "svg");
        File.WriteAllText(picture, Curve(rows, plan));
        File.WriteAllText(
            path,
            $"""
            # The difficulty of the levels

            Written by `tools/play.cs --table`. [The levels' README](../tools/levels/README.md#measuring) explains the columns.

            ![The win rates of the greedy and the hint player]({Path.GetFileName(picture)})

            {Header}
            |--:|--:|--:|--:|--:|--:|--:|--:|
            {string.Join('\n', rows.Values)}

            """
        );
    }

    private static string Curve(SortedDictionary<int, string> rows, LevelPlan plan)
    {
        // The leading "|" makes cell 0 empty, so cell 4 is the greedy rate and cell 6 that of the
        // hints. Bands come from the plan, not from the row, so old rows are drawn against the
        // current plan. Levels without a band are not drawn.
        var levels = (
            from row in rows
            let cells = row.Value.Split('|')
            let band = plan.BandOf(row.Key)
            where band is not null
            select (Number: row.Key, Band: band.Value, Greedy: int.Parse(cells[4]), Hints: int.Parse(cells[6]))
        ).ToArray();
        int right = X(LevelPlan.LastLevel);
        var svg = new StringBuilder();
        Add(
            $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 {right + Margin} {Y(0) + Margin}' "
                + "font-family='sans-serif' font-size='13'>"
        );
        Add("<rect width='100%' height='100%' fill='#fff'/>");
        Add(
            $"<text x='{Margin}' y='24'>Games won by the greedy player (blue normal, orange hard, red super hard) "
                + "in its band, and by the hint player (grey)</text>"
        );
        // SVG paints in document order, so the bands come first and the grid, line and dots lie
        // over them.
        foreach (var level in levels)
            Add($"<path d='M{X(level.Number)} {Y(level.Band.Low)}V{Y(level.Band.High)}' stroke='#dcebdc' stroke-width='{LevelWidth}'/>");
        for (int percent = 0; percent <= 100; percent += 25)
            Add($"<path d='M{Margin} {Y(percent)}H{right}' stroke='#ccc'/><text x='2' y='{Y(percent) + 4}'>{percent}%</text>");
        for (int number = 20; number <= LevelPlan.LastLevel; number += 20)
            Add($"<text x='{X(number)}' y='{Y(0) + 20}' text-anchor='middle'>{number}</text>");
        // The rows are sorted by level, so the line runs from left to right.
        Add(
            $"<polyline fill='none' stroke='#8fb0dd' "
                + $"points='{string.Join(' ', levels.Select(level => $"{X(level.Number)},{Y(level.Greedy)}"))}'/>"
        );
        foreach (var level in levels)
        {
            Add($"<circle cx='{X(level.Number)}' cy='{Y(level.Hints)}' r='1.5' fill='#888'/>");
            Add($"<circle cx='{X(level.Number)}' cy='{Y(level.Greedy)}' r='2.5' fill='{ColorOf(level.Number)}'/>");
        }
        Add("</svg>");
        return svg.ToString();

        void Add(string line) => svg.Append(line).Append('\n');
    }

    private static int X(int level) => Margin + level * LevelWidth;

    /// <summary>
    /// SVG's y grows downwards, so 100% lies at 40, 75% at 115 and 0% at 340.
    /// </summary>
    private static int Y(int percent) => Margin + (100 - percent) * PointHeight;

    private static string ColorOf(int level) =>
        LevelPlan.TypeOf(level) switch
        {
            GameLevel.Hard => "#e8890c",
            GameLevel.SuperHard => "#cc2233",
            _ => "#1f5fbf",
        };
}
