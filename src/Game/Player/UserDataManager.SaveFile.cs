using Gemvault.Foundation;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private const string SaveFile = "UserData";
    private const string SpareFile = "UserData.spare";
    private const string ImportFile = "UserDataTest";

    /// <summary>The preference that marks the save file as plain text, not inverted.</summary>
    private const string PlainTextPreference = "hasResetLocalPrice";

    /// <summary>The texts of damaged files, kept under dated names by the next save before it replaces them.</summary>
    private readonly List<string> damagedTexts = [];

    private bool isSavePending;
    private bool isUnsaved;

    /// <summary>The key of the text that tells the player what loading had to do about a damaged save; null if all was well.</summary>
    public string? LoadNotice { get; private set; }

    /// <summary>Why the last save has not reached the disk; null if it has, or is on its way.</summary>
    public string? SaveError
    {
        get => field ?? Stage.Current.Platform.Data.Error;
        private set;
    }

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

    /// <summary>Saves at once and waits for the disk. Returns false if the save did not get there.</summary>
    public static bool SaveToFile()
    {
        Instance.isUnsaved = true;
        Instance.WriteFile();
        Stage.Current.Platform.Data.Flush();
        return !Instance.isUnsaved && Instance.SaveError is null;
    }

    /// <summary>Writes the save file and then its spare copy, replacing each atomically.</summary>
    public void EncodeSave()
    {
        string text = Json.Write(userData);
        Stage.Current.Platform.Data.Write(SaveFile, text);
        Stage.Current.Platform.Data.Write(SpareFile, text);
        Preferences.SetInt(PlainTextPreference, 1);
    }

    /// <summary>Reads the player from the best file there is; false when none holds a player.</summary>
    public bool DecodeLoad()
    {
        var save = SaveText.Read(SaveFile) ?? SaveText.Read(ImportFile);
        var spare = save is { IsSound: true } ? null : SaveText.Read(SpareFile);
        SaveText[] files = [.. new[] { save, spare }.OfType<SaveText>()];
        var best = files.Where(file => file.Player is not null).MinBy(file => (file.Damage.Count, file.OutOfRange.Count));
        foreach (var file in files.Where(file => !file.IsSound))
            KeepCopy(file);
        if (best?.Player is not { } player)
        {
            LoadNotice = files.Length > 0 ? "SaveNotice_Lost_Text" : null;
            return false;
        }
        if (best == spare)
            Stage.Current.Log.Warning($"The player was restored from {SpareFile}.");
        LoadNotice =
            !best.IsWhole ? "SaveNotice_Repaired_Text"
            : best == spare ? "SaveNotice_Restored_Text"
            : null;
        userData = player;
        return true;
    }

    private void KeepCopy(SaveText file)
    {
        string faults = string.Join(", ", file.Damage.Concat(file.OutOfRange));
        Stage.Current.Log.Warning($"{file.File} is damaged, and is kept under a dated name: {faults}");
        if (!damagedTexts.Contains(file.Text))
            damagedTexts.Add(file.Text);
    }

    private void WriteFile()
    {
        // A record that is half loaded, or was read with a damaged configuration, must not replace the file.
        if (!isUnsaved || !initialized || Stage.Current.Platform.Device.Failure is not null)
            return;
        var folder = Stage.Current.Platform.Data;
        try
        {
            foreach (string text in damagedTexts)
                folder.Write(BackupName(), text);
            damagedTexts.Clear();
            EncodeSave();
            if (folder.Exists(ImportFile))
                folder.Delete(ImportFile);
            isUnsaved = false;
            SaveError = null;
        }
        catch (Exception error)
        {
            // The old file is intact, and UpdateTick retries in a second.
            SaveError = error.Message;
            Stage.Current.Log.WarnOnce($"The game could not be saved: {error.Message}");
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
}
