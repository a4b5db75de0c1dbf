/*
 * Checks levels against the plan and against one another, from their layouts alone. The
 * constructor reads each level of the folder once, keeps the layouts by number and groups the
 * numbers by the text that Describe makes of their boards. ProblemsOf judges one level, with its
 * twins from those groups and the level before it from the layouts. ProblemsOfKinds looks across
 * the whole set. Layouts are not read again, so a level changed later needs a new instance.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Obstacles;

namespace Gemvault.LevelDrawing;

/// <summary>The rules for the set of levels that can be checked without playing.</summary>
public sealed class LevelRules
{
    private const int MaxKinds = 4;
    private const int MinLevelsOfKind = 8;
    private const int TooLongAbsence = 40;
    private const int Purple = Constants.PiecePurpleId;

    private readonly LevelFolder folder;
    private readonly SortedDictionary<int, LevelLayout> layouts = [];
    /// <summary>
    /// The key is the text from Describe with obstacles, so levels under one key look alike or are
    /// mirror images.
    /// </summary>
    private readonly ILookup<string, int> levelsByBoard;

    /// <summary>Reads all levels. One with a mistake is left out; building it reports that.</summary>
    public LevelRules(LevelFolder folder)
    {
        this.folder = folder;
        foreach (int number in folder.Numbers)
            try
            {
                layouts[number] = new LevelLayout(folder.Read(number), folder.Pieces);
            }
            catch (DrawingException) { }
        // ToLookup runs at once, so it has to follow the loop that fills the layouts.
        levelsByBoard = layouts.Keys.ToLookup(number => Describe(layouts[number], withObstacles: true));
    }

    /// <summary>The rules that one level breaks.</summary>
    public IEnumerable<string> ProblemsOf(int number)
    {
        // The number must be one that was read without a mistake, or else this throws. As the
        // method is an iterator, that happens when the result is enumerated, not at the call.
        var layout = layouts[number];
        string[] kinds = KindsOf(layout);
        // A level that exists only as a file has no drawing and is exempt.
        if (folder.DrawingOf(number) is { } drawing && !drawing.StartsWith("//"))
            yield return "its first line must be a comment that gives its idea";
        if (layout.Level.levelType != LevelPlan.TypeOf(number))
            yield return "its type does not fit its number";
        // Both limits are allowed: 15 and 40 moves pass, 14 and 41 do not.
        if (layout.Level.steps is < LevelPlan.MinMoves or > LevelPlan.MaxMoves)
            yield return $"its moves must lie between {LevelPlan.MinMoves} and {LevelPlan.MaxMoves}";
        if (kinds.Length > MaxKinds)
            yield return $"it mixes more than {MaxKinds} kinds: {string.Join(", ", kinds)}";
        if (CanRunOutOfPurple(layout))
            yield return "hats are its only source of purple, so it may have a purple goal or a purple collector, but not both";
        foreach (string problem in ProblemsOfLooks(layout))
            yield return problem;
        // If a kind is introduced in level 30, level 29 may not contain it and level 30 must. From
        // level 31 on it is optional.
        foreach (var (kind, greeting) in folder.Plan.Greetings)
        {
            if (greeting > number && kinds.Contains(kind))
                yield return $"{kind} is not introduced before level {greeting}";
            if (greeting == number && !kinds.Contains(kind))
                yield return $"it introduces {kind}, but has none";
        }
        // The group contains the level itself, which is filtered out. Two twins each report the
        // other.
        foreach (int twin in levelsByBoard[Describe(layout, withObstacles: true)].Where(other => other != number))
            yield return $"it has the outline and obstacles of level {twin}";
        // Only the holes are compared here, so other obstacles on the same outline don't help. If
        // the level before is absent or was left out, nothing is compared.
        if (
            layouts.TryGetValue(number - 1, out var before)
            && Describe(before, withObstacles: false) == Describe(layout, withObstacles: false)
        )
            yield return "it has the outline of the level before";
    }

    /// <summary>What looks wrong in a level file, even one from the level editor. It can be played all the same.</summary>
    public static IEnumerable<string> ProblemsOfLooks(LevelLayout layout) =>
        from piece in layout.Pieces
        where piece.Kind.piecePrefab == nameof(BombBox) && piece.Colors.Chunk(2).Any(pair => pair[0] != pair[^1])
        select $"the bomb box at {piece.Cell} needs one colour for both fuses of a pair, since a match may light either";

    /// <summary>The kinds that come too seldom. They are judged only once all levels are drawn.</summary>
    public IEnumerable<string> ProblemsOfKinds()
    {
        // A single level that is missing or was left out for a mistake holds back all of these
        // checks.
        if (!Enumerable.Range(1, LevelPlan.LastLevel).All(layouts.ContainsKey))
            yield break;
        foreach (string kind in folder.Plan.Greetings.Keys)
        {
            int[] levels = [.. layouts.Keys.Where(number => KindsOf(layouts[number]).Contains(kind))];
            if (levels.Length < MinLevelsOfKind)
                yield return $"{kind} is in {levels.Length} levels, fewer than {MinLevelsOfKind}";
            // Each level is paired with the next one that has the kind, and the final one with
            // 321, so a gap at the end counts too. A kind last seen in level 280 gives 321 - 280 =
            // 41, which is over 40, and is reported absent from 281 to 320. The stretch before its
            // first level is not measured.
            foreach (var (last, next) in levels.Zip(levels.Skip(1).Append(LevelPlan.LastLevel + 1)))
                if (next - last > TooLongAbsence)
                    yield return $"{kind} is absent from level {last + 1} to {next - 1}";
        }
    }

    /// <summary>Hats make just the gems that are asked for, and a collector swallows the surplus of its last match.</summary>
    private static bool CanRunOutOfPurple(LevelLayout layout) =>
        layout.HasGoal(Purple)
        && layout.Pieces.Any(piece => piece.Validator.IsCollector && piece.Colors.Contains(Purple))
        && layout.Spawns.Kinds.All(kind => kind.pieceId != Purple);

    /// <summary>
    /// Pieces that only spawn count as well as drawn ones. KindOf gives null for gems, powerups and
    /// coins, and OfType drops those.
    /// </summary>
    private string[] KindsOf(LevelLayout layout) =>
        [
            .. layout
                .Pieces.Select(piece => piece.Kind)
                .Concat(layout.Spawns.Kinds)
                .Select(piece => folder.Plan.KindOf(piece.pieceId))
                .OfType<string>()
                .Distinct(),
        ];

    /// <summary>A text that is the same for equal boards and their mirror images, whatever their hits and colours.</summary>
    private string Describe(LevelLayout layout, bool withObstacles)
    {
        int[] columns = [.. Enumerable.Range(0, layout.Level.xMax)];
        int[] rows = [.. Enumerable.Range(0, layout.Level.yMax)];
        // The board is written four ways: as it is, flipped across, flipped down, and both.
        var images =
            from xs in new[] { columns, Enumerable.Reverse(columns) }
            from ys in new[] { rows, Enumerable.Reverse(rows) }
            select string.Join('\n', ys.Select(y => string.Join(' ', xs.Select(x => Cell(new(x, y))))));
        // Taking the smallest text makes the result independent of which mirror image was drawn.
        // The rows "# . ." and ". . #" both give "# . .", as "#" sorts before "." in ordinal
        // order.
        return images.Min(StringComparer.Ordinal)!;

        // Kinds are joined in the order of the layers, and a layer without an obstacle leaves its
        // place empty, so the same kind on another layer reads differently. Crates of different
        // colours share a kind and read the same.
        string Cell(GridPosition cell) =>
            !layout.IsActive(cell) ? "#"
            : !withObstacles ? "."
            : string.Join(
                '+',
                Enum.GetValues<PieceLayer>().Select(layer => folder.Plan.KindOf(layout.PieceAt(cell, layer)?.Kind.pieceId ?? 0))
            );
    }
}
