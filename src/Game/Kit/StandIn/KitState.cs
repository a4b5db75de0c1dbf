using System.Text.Json;

namespace Gemvault.Kit;

/// <summary>What the <see cref="DesktopKit"/> keeps between runs. It is one file; a damaged one counts as new.</summary>
internal sealed class KitState
{
    private const string FileName = "DesktopKit";

    public string uid { get; init; } = "";
    public string pseudoId { get; init; } = "";
    public List<string> unconsumed { get; init; } = [];
    public int orders { get; set; }

    /// <summary>Null until the player has been asked.</summary>
    public int? consentLevel { get; set; }

    public static KitState Load()
    {
        if (Read() is { uid.Length: > 0, pseudoId.Length: > 0, unconsumed: not null } saved)
            return saved;
        var state = new KitState { uid = NewId(), pseudoId = NewId() };
        state.Save();
        return state;
    }

    public void Save() => Stage.Current.Platform.Data.Write(FileName, Json.Write(this));

    private static KitState? Read()
    {
        try
        {
            return Stage.Current.Platform.Data.Read(FileName) is { } text ? Json.Read<KitState>(text) : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Stage.Current.Log.Warning($"{FileName} can't be read and is replaced: {error.Message}");
            return null;
        }
    }

    /// <summary>Not from the gameplay numbers, so that a seed plays the same with and without the kit.</summary>
    private static string NewId() => string.Concat(Enumerable.Range(0, 16).Select(_ => $"{Stage.Current.VisualRandom.Int(16):x}"));
}
