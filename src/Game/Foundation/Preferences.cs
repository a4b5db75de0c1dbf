/*
 * Keeps all integers in one dictionary, read when the stage's instance is created and written back
 * whole on every change.
 */
using System.Text.Json;

namespace Gemvault.Foundation;

/// <summary>Integers stored outside the save file, because they are needed before it is loaded or must survive its reset.</summary>
public sealed class Preferences
{
    private const string File = "Preferences";

    private readonly Dictionary<string, int> values = Load();

    private static Dictionary<string, int> Values => Stage.Current.Get<Preferences>().values;

    public static int GetInt(string name, int missing = 0) => Values.GetValueOrDefault(name, missing);

    public static void SetInt(string name, int value)
    {
        // An unchanged value causes no write, but a name not stored yet is written even when its
        // value is 0.
        if (Values.TryGetValue(name, out int known) && known == value)
            return;
        Values[name] = value;
        Stage.Current.Platform.Data.Write(File, Json.Write(Values));
    }

    private static Dictionary<string, int> Load()
    {
        try
        {
            return Stage.Current.Platform.Data.Read(File) is { } text ? Json.Read<Dictionary<string, int>>(text) : [];
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            // A damaged or unreadable file counts as empty, so GetInt then returns the caller's
            // default.
            return [];
        }
    }
}
