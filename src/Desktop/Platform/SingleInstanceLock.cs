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
            // Opening for reading is enough for an exclusive lock, and works on a read-only disk.
            var mode = File.Exists(path) ? FileMode.Open : FileMode.OpenOrCreate;
            return new SingleInstanceLock(new FileStream(path, mode, FileAccess.Read, FileShare.None));
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new SingleInstanceLock(null);
        }
    }

    public void Dispose() => file?.Dispose();
}
