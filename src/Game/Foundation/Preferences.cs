using System.Text.Json;

namespace Gemvault.Foundation;

/// <summary>A few numbers that are kept beside the player's record, because they must be known before it is read or outlive it.</summary>
public sealed class Preferences
{
    private const string File = "Preferences";

    private readonly Dictionary<string, int> values = Load();

    public static int GetInt(string name, int missing = 0) => Stage.Current.Get<Preferences>().values.GetValueOrDefault(name, missing);

    public static void SetInt(string name, int value)
    {
        var values = Stage.Current.Get<Preferences>().values;
        if (values.TryGetValue(name, out int known) && known == value) return;
        values[name] = value;
        Stage.Current.Platform.Data.Write(File, Json.Write(values));
    }

    private static Dictionary<string, int> Load()
    {
        try
        {
            return Stage.Current.Platform.Data.Read(File) is { } text ? Json.Read<Dictionary<string, int>>(text) : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
