using System.Text.Json;
using Gemvault.Foundation;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private const string SaveFile = "UserData";
    private const string ImportFile = "UserDataTest";

    /// <summary>The preference that marks the save file as plain text, not inverted.</summary>
    private const string PlainTextPreference = "hasResetLocalPrice";

    private const char InvertedBrace = unchecked((char)~'{');
    private const char ReplacementChar = '\uFFFD';

    /// <summary>Unreadable files, renamed to a backup name before the next save.</summary>
    private readonly List<string> unreadable = [];

    private bool isSavePending;
    private bool isUnsaved;

    /// <summary>
    /// Schedules one save for the end of the current step, so that all changes made in a step
    /// are written together or not at all.
    /// </summary>
    public void SaveMe()
    {
        isUnsaved = true;
        if (isSavePending)
            return;
        isSavePending = true;
        Flow.Run(
            Flow.OnStage(async () =>
            {
                await Flow.EndOfFrame();
                isSavePending = false;
                WriteFile();
            })
        );
    }

    /// <summary>Saves and flushes immediately, before the program exits.</summary>
    public static void SaveToFile()
    {
        Instance.isUnsaved = true;
        Instance.WriteFile();
        Stage.Current.Platform.Data.Flush();
    }

    /// <summary>Writes the save file, replacing the old one atomically.</summary>
    public void EncodeSave()
    {
        Stage.Current.Platform.Data.Write(SaveFile, Json.Write(userData));
        Preferences.SetInt(PlainTextPreference, 1);
    }

    /// <summary>Reads the player's file; false when there is none, or none that can be read.</summary>
    public bool DecodeLoad() => TryLoad(SaveFile);

    private void WriteFile()
    {
        // Never overwrite the save file before it has been loaded.
        if (!isUnsaved || !initialized)
            return;
        var folder = Stage.Current.Platform.Data;
        try
        {
            foreach (string file in unreadable)
                folder.Rename(file, BackupName());
            unreadable.Clear();
            EncodeSave();
            if (folder.Exists(ImportFile))
                folder.Delete(ImportFile);
            isUnsaved = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The old file is intact, and UpdateTick retries in a second.
            Stage.Current.Log.WarnOnce($"The game could not be saved: {error.Message}");
        }
    }

    private bool TryLoad(string file)
    {
        var folder = Stage.Current.Platform.Data;
        if (!folder.Exists(file))
            return false;
        try
        {
            string text = Decode(folder.Read(file) ?? "");
            List<string> lost = [];
            var found = Json.Salvage<UserData>(text, lost.Add);
            if (found is { nextLevel: 0, dataCreateTime: 0 })
                throw new JsonException("It contains no player data.");
            if (lost.Count > 0)
            {
                Stage.Current.Log.Warning($"{file} is damaged; these members were reset: {string.Join(", ", lost)}");
                folder.Write(BackupName(), text);
            }
            Repair(found);
            userData = found;
            return true;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Stage.Current.Log.Warning($"{file} cannot be read and is kept under another name: {error.Message}");
            unreadable.Add(file);
            return false;
        }
    }

    /// <summary>An unused file name with the current date and time.</summary>
    private static string BackupName()
    {
        string dated = $"{SaveFile} {Stage.Current.Clock.LocalNow:yyyy-MM-dd HH.mm.ss}";
        string name = dated;
        for (int i = 2; Stage.Current.Platform.Data.Exists(name); i++)
            name = $"{dated} ({i})";
        return name;
    }

    /// <summary>
    /// Decodes the oldest save format, in which every character is bitwise inverted. Some characters, such as the
    /// euro sign, were lost when it was written and stay replacement characters.
    /// </summary>
    private static string Decode(string text) =>
        text.StartsWith(InvertedBrace) ? string.Concat(text.Select(letter => letter == ReplacementChar ? letter : (char)~letter)) : text;

    /// <summary>Fills in missing entries and clamps values to their valid ranges.</summary>
    private static void Repair(UserData data)
    {
        const int lastStage = 3;
        // Amounts stay well below int.MaxValue, so that adding a reward cannot overflow.
        const int maxAmount = 999_999_999;
        Array.Resize(ref data.startItems, 3);
        Array.Resize(ref data.gameItems, 4);
        Array.Resize(ref data.buildStage, 5);
        foreach (var item in AllItems)
            data.allGameItems.TryAdd(item, default);
        data.coins = Math.Clamp(data.coins, 0, maxAmount);
        data.newCoin = Math.Clamp(data.newCoin, 0, maxAmount);
        data.stars = Math.Clamp(data.stars, 0, maxAmount);
        for (int i = 0; i < data.startItems.Length; i++)
            data.startItems[i].value = Math.Clamp(data.startItems[i].value, 0, maxAmount);
        for (int i = 0; i < data.gameItems.Length; i++)
            data.gameItems[i] = Math.Clamp(data.gameItems[i], 0, maxAmount);
        for (int i = 0; i < data.buildStage.Length; i++)
            data.buildStage[i] = Math.Clamp(data.buildStage[i], 0, lastStage);
        data.nextLevel = Math.Clamp(data.nextLevel, 1, Math.Max(MaxLevelWithoutSeasons, GameConfigSO.maxLevel) + 1);
        data.levelVersion = Math.Max(1, data.levelVersion);
        data.currentScene = Math.Clamp(data.currentScene, 1, GameConfigSO.maxSceneID);
        data.life.value = Math.Max(0, data.life.value);
        data.robotWareHouseIndex = Math.Max(0, data.robotWareHouseIndex);
    }
}
