namespace Gemvault.Engine;

/// <summary>The game's private folder of text files. Writes are atomic, and reads see them immediately.</summary>
public interface IDataFolder
{
    /// <summary>Why a file could not be written; null again once all are on the disk.</summary>
    string? Error => null;

    /// <summary>Why this file could not be written; null if it is on the disk, or has yet to be tried.</summary>
    string? ErrorOf(string name) => null;

    bool Exists(string name);
    string? Read(string name);
    void Write(string name, string text);
    void Delete(string name);

    /// <summary>Returns when everything written so far is safe on the disk.</summary>
    void Flush();
}

/// <summary>A data folder that lives in memory only.</summary>
public sealed class MemoryFolder : IDataFolder
{
    private readonly Dictionary<string, string> files = [];

    public int Writes { get; private set; }

    /// <summary>The texts of all files, by name.</summary>
    public IReadOnlyDictionary<string, string> Files => files;

    public MemoryFolder Copy()
    {
        var copy = new MemoryFolder();
        foreach (var (name, text) in files)
            copy.Write(name, text);
        return copy;
    }

    public bool Exists(string name) => files.ContainsKey(name);

    public string? Read(string name) => files.GetValueOrDefault(name);

    public void Delete(string name) => files.Remove(name);

    public void Flush() { }

    public void Write(string name, string text)
    {
        files[name] = text;
        Writes++;
    }
}
