namespace Gemvault.Desktop;

/// <summary>A lock file that keeps two processes from using the same data folder.</summary>
public sealed class SingleInstanceLock : IDisposable
{
    private readonly FileStream? file;

    private SingleInstanceLock(FileStream? file) => this.file = file;

    /// <summary>Returns null when another process holds the lock. A read-only folder needs no lock and always succeeds.</summary>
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
            // Read access is enough for an exclusive lock, and works on a read-only disk.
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
