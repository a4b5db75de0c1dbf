namespace Gemvault.Desktop;

/// <summary>Keeps two games from writing into the same folder.</summary>
public sealed class SingleInstanceLock : IDisposable
{
    private readonly FileStream? file;

    private SingleInstanceLock(FileStream? file) => this.file = file;

    /// <summary>Null when another game is using the folder. A folder that can't be written needs no guard.</summary>
    public static SingleInstanceLock? Enter(string folder)
    {
        string path = Path.Combine(folder, "lock");
        try
        {
            Directory.CreateDirectory(folder);
            if (!File.Exists(path))
                File.WriteAllText(path, "");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new SingleInstanceLock(null);
        }
        try
        {
            // Reading is enough to keep others away, and possible on a disk that takes nothing.
            return new SingleInstanceLock(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None));
        }
        catch (UnauthorizedAccessException)
        {
            return new SingleInstanceLock(null);
        }
        catch (IOException)
        {
            return null;
        }
    }

    public void Dispose() => file?.Dispose();
}
