using System.Reflection;
using System.Text.Json;

namespace Gemvault.Foundation.Tests;

public class ConfigFileTests
{
    private static readonly Type[] GameTypes = typeof(Configs).Assembly.GetTypes();

    private readonly Assets assets = Assets.Open();

    [Fact]
    public void Every_member_of_every_file_is_read()
    {
        string[] files = Directory.GetFiles(assets.PathOf("config"), "*.json");
        Assert.Empty(files.SelectMany(path => Unread(Path.GetFileNameWithoutExtension(path), File.ReadAllText(path))));
    }

    /// <summary>The members that none of the file's classes reads, or the file's name if it has no class.</summary>
    private static string[] Unread(string file, string text)
    {
        Type[] readers = ReadersOf(file);
        if (readers.Length == 0)
            return [file];
        foreach (var reader in readers)
            Assert.NotNull(JsonSerializer.Deserialize(text, reader, Json.Options));
        var unknownToEach = readers.Select(reader => UnknownMembers.Find(text, reader, file)).ToList();
        return [.. unknownToEach.SelectMany(paths => paths).Distinct().Where(IsUnknownToAll)];

        bool IsUnknownToAll(string path) => unknownToEach.All(paths => paths.Any(other => path == other || path.StartsWith($"{other}.")));
    }

    /// <summary>
    /// The classes that name the file in their attribute; otherwise the class "Name" for the file "Name" or "Name_Suffix".
    /// </summary>
    private static Type[] ReadersOf(string file)
    {
        Type[] declared = [.. GameTypes.Where(type => IsNamed(file, type.GetCustomAttribute<ConfigFileAttribute>()?.Name))];
        if (declared.Length > 0)
            return declared;
        return [.. GameTypes.Where(type => IsNamed(file, type.Name) && IsPlainData(type))];
    }

    private static bool IsNamed(string file, string? name) => file == name || file.StartsWith($"{name}_");

    /// <summary>Some files are named after the page or manager that they configure, which is not their reader.</summary>
    private static bool IsPlainData(Type type) =>
        type.GetConstructor([]) is not null
        && !type.IsAssignableTo(typeof(Node))
        && (type.GetProperty("Instance") is null || Json.Options.GetTypeInfo(type).Properties.Any(property => property.Set is not null));
}
