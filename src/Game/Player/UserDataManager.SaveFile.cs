using System.Text.Json;
using Gemvault.Foundation;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private const string SaveFile = "UserData",
        ImportFile = "UserDataTest";

    /// <summary>The preference that tells other readers of the file that its characters stand as they are.</summary>
    private const string CurrentForm = "hasResetLocalPrice";

    private const char InvertedBrace = unchecked((char)~'{'),
        LostSign = '\uFFFD';

    /// <summary>Files that could not be read. They are put out of the way before the first new one is written.</summary>
    private readonly List<string> unreadable = [];

    private bool isSavePending,
        isUnsaved;

    /// <summary>
    /// Saves everything at the end of the running step: what one moment has changed, in however many places,
    /// reaches the file whole or not at all.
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

    /// <summary>Saves at once, for a program that is about to end.</summary>
    public static void SaveToFile()
    {
        Instance.isUnsaved = true;
        Instance.WriteFile();
        Stage.Current.Platform.Data.Flush();
    }

    /// <summary>Writes the record. The folder replaces the old file in one go, so that there is a whole one at any moment.</summary>
    public void EncodeSave()
    {
        Stage.Current.Platform.Data.Write(SaveFile, Json.Write(userData));
        Preferences.SetInt(CurrentForm, 1);
    }

    /// <summary>Reads the player's file; false when there is none, or none that can be read.</summary>
    public bool DecodeLoad() => TryLoad(SaveFile);

    private void WriteFile()
    {
        // Before the player is loaded there is nothing that may take the file's place.
        if (!isUnsaved || !initialized)
            return;
        var folder = Stage.Current.Platform.Data;
        try
        {
            foreach (string file in unreadable)
                folder.Rename(file, SpareName());
            unreadable.Clear();
            EncodeSave();
            if (folder.Exists(ImportFile))
                folder.Delete(ImportFile);
            isUnsaved = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The old file still stands, and the next second tries again.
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
            string text = Plain(folder.Read(file) ?? "");
            List<string> lost = [];
            var found = Json.Salvage<UserData>(text, lost.Add);
            if (found is { nextLevel: 0, dataCreateTime: 0 })
                throw new JsonException("It holds no player.");
            if (lost.Count > 0)
            {
                Stage.Current.Log.Warning($"{file} was damaged and has lost: {string.Join(", ", lost)}");
                folder.Write(SpareName(), text);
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

    /// <summary>A dated name that no file has yet.</summary>
    private static string SpareName()
    {
        string dated = $"{SaveFile} {Stage.Current.Clock.LocalNow:yyyy-MM-dd HH.mm.ss}",
            name = dated;
        for (int i = 2; Stage.Current.Platform.Data.Exists(name); i++)
            name = $"{dated} ({i})";
        return name;
    }

    /// <summary>
    /// The oldest files have every character turned into its opposite, and so begin unlike the newer ones. Some signs, like that of the
    /// euro, were lost on the way to the disk.
    /// </summary>
    private static string Plain(string text) =>
        text.StartsWith(InvertedBrace) ? string.Concat(text.Select(letter => letter == LostSign ? letter : (char)~letter)) : text;

    /// <summary>Fills what a file lacks, and brings back into bounds what the game could not go on with.</summary>
    private static void Repair(UserData data)
    {
        // To the largest number that there is the next reward would add up to less than nothing.
        const int lastStage = 3,
            most = 999_999_999;
        Array.Resize(ref data.startItems, 3);
        Array.Resize(ref data.gameItems, 4);
        Array.Resize(ref data.buildStage, 5);
        foreach (var item in AllItems)
            data.allGameItems.TryAdd(item, default);
        data.coins = Math.Clamp(data.coins, 0, most);
        data.newCoin = Math.Clamp(data.newCoin, 0, most);
        data.stars = Math.Clamp(data.stars, 0, most);
        for (int i = 0; i < data.startItems.Length; i++)
            data.startItems[i].value = Math.Clamp(data.startItems[i].value, 0, most);
        for (int i = 0; i < data.gameItems.Length; i++)
            data.gameItems[i] = Math.Clamp(data.gameItems[i], 0, most);
        for (int i = 0; i < data.buildStage.Length; i++)
            data.buildStage[i] = Math.Clamp(data.buildStage[i], 0, lastStage);
        data.nextLevel = Math.Clamp(data.nextLevel, 1, Math.Max(MaxLevelWithoutSeasons, GameConfigSO.maxLevel) + 1);
        data.levelVersion = Math.Max(1, data.levelVersion);
        data.currentScene = Math.Clamp(data.currentScene, 1, GameConfigSO.maxSceneID);
        data.life.value = Math.Max(0, data.life.value);
        data.robotWareHouseIndex = Math.Max(0, data.robotWareHouseIndex);
    }
}
