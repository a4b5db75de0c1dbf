/*
 * Turns a title, column names and rows into the lines of a Markdown table, closed by an empty
 * line.
 */
namespace Gemvault.Testing.Days;

/// <summary>Writes the reports' tables in Markdown.</summary>
internal static class Tables
{
    public static IEnumerable<string> Table(string title, IEnumerable<string> columns, IEnumerable<object[]> rows) =>
        [$"### {title}", Row(columns), Row(columns.Select(_ => "---")), .. rows.Select(Row), ""];

    private static string Row(IEnumerable<object> cells) => $"| {string.Join(" | ", cells)} |";
}
