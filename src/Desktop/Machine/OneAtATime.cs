namespace Gemvault.Desktop;

/// <summary>Keeps two games from writing into the same folder.</summary>
public sealed class OneAtATime : IDisposable
{
    private readonly FileStream? file;

    private OneAtATime(FileStream? file) => this.file = file;

    /// <summary>Null when another game is using the folder. A folder that can't be written needs no guard.</summary>
    public static OneAtATime? Enter(string folder)
    {
        string path = Path.Combine(folder, "lock");
        try
        {
            Directory.CreateDirectory(folder);
            if (!File.Exists(path)) File.WriteAllText(path, "");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new OneAtATime(null);
        }
        try
        {
            // Reading is enough to keep others away, and possible on a disk that takes nothing.
            return new OneAtATime(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None));
        }
        catch (UnauthorizedAccessException)
        {
            return new OneAtATime(null);
        }
        catch (IOException)
        {
            return null;
        }
    }

    public void Dispose() => file?.Dispose();
}
