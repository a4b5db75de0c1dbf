using System.Text.RegularExpressions;

namespace Gemvault.Foundation.Tests;

/// <summary>Which folder of src/Game may refer to which other. It reads the sources, because all events share one namespace.</summary>
public partial class ArchitectureTests
{
    /// <summary>Every event's play button calls this.</summary>
    private const string PlayAction = "ChampionsLeagueDataMgr.Instance.OnClickPlayBtnEvent";

    private static readonly string Sources = Path.GetFullPath(Assets.Open().PathOf("../src/Game"));

    /// <summary>
    /// Foundation refers to no other folder, and no event to another event, except as listed here: "file or folder -> folder".
    /// </summary>
    private static readonly string[] Allowed =
    [
        "Events/BattlePass -> Events/CardCollect",
        "Foundation/LocalizationUtil.cs -> Player",
        "Foundation/MainClock.cs -> Home",
        "Foundation/MainClock.cs -> Interface",
        "Foundation/MainClock.cs -> Kit",
        "Foundation/MainClock.cs -> Level",
        "Foundation/MainClock.cs -> Player",
    ];

    [Fact]
    public void Foundation_and_the_events_refer_only_to_the_folders_listed_for_them()
    {
        string[] found = [.. FoundationReferences(), .. EventReferences()];
        string[] problems =
        [
            .. found.Except(Allowed).Select(reference => $"Not allowed: {reference}"),
            .. Allowed.Except(found).Select(reference => $"No longer needed in the list: {reference}"),
        ];
        Assert.True(problems.Length == 0, string.Join('\n', problems));
    }

    /// <summary>Each folder is a namespace, so a reference is a using directive or a qualified name.</summary>
    private static IEnumerable<string> FoundationReferences() =>
        from file in FilesOf("Foundation")
        let code = CodeOf(file)
        from folder in FoldersOf("")
        where folder != "Foundation" && Regex.IsMatch(code, $@"\bGemvault\.{folder}\b|(?<![\w.]){folder}\.[A-Z]")
        select $"{RelativePath(file)} -> {folder}";

    /// <summary>An event refers to another when it names one of its top-level types.</summary>
    private static IEnumerable<string> EventReferences()
    {
        var code = FoldersOf("Events")
            .Where(folder => folder != "Events/Shared")
            .ToDictionary(folder => folder, folder => string.Join('\n', FilesOf(folder).Select(CodeOf)));
        return from user in code.Keys
            let names = Matches(Identifier(), code[user].Replace(PlayAction, "")).ToHashSet()
            from other in code.Keys
            where other != user && names.Overlaps(Matches(TopLevelType(), code[other]))
            select $"{user} -> {other}";
    }

    private static IEnumerable<string> FoldersOf(string folder) =>
        Directory.GetDirectories(Path.Combine(Sources, folder)).Select(RelativePath);

    private static string[] FilesOf(string folder) =>
        Directory.GetFiles(Path.Combine(Sources, folder), "*.cs", SearchOption.AllDirectories);

    private static string RelativePath(string path) => Path.GetRelativePath(Sources, path).Replace('\\', '/');

    private static string CodeOf(string file) => CommentOrString().Replace(File.ReadAllText(file), match => match.Groups["code"].Value);

    private static IEnumerable<string> Matches(Regex regex, string code) => regex.Matches(code).Select(match => match.Groups[1].Value);

    /// <summary>Interpolated strings may hold code, and are kept.</summary>
    [GeneratedRegex("""//.*|(?<code>\$"(\\.|[^"\\\n])*")|"(\\.|[^"\\\n])*["]""")]
    private static partial Regex CommentOrString();

    [GeneratedRegex(@"(?<![\w.])(\w+)")]
    private static partial Regex Identifier();

    [GeneratedRegex(@"^(?:[a-z]+ )*(?:class|struct|record|interface|enum) ([A-Z]\w*)", RegexOptions.Multiline)]
    private static partial Regex TopLevelType();
}
