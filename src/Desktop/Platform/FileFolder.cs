using System.Text;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>
/// The game's files on the disk. What a step writes is kept in memory, seen by every read, and handed over when the step ends;
/// a thread of its own then replaces each file in one go, so that a file is always whole, whenever the program dies.
/// </summary>
public sealed class FileFolder : IDataFolder, IDisposable
{
    private const string Unfinished = ".new";
    private static readonly TimeSpan pauseAfterError = TimeSpan.FromSeconds(1);

    private readonly string root;
    private readonly Thread writer;
    private readonly object gate = new();

    /// <summary>The newest texts that are not on the disk yet, in the order in which they were written; null for a deleted file.</summary>
    private readonly OrderedDictionary<string, string?> written = [],
        handedOver = [];
    private bool isClosing;
    private string? trouble;
    private int refusals;

    public FileFolder(string root)
    {
        this.root = root;
        writer = new Thread(Work) { IsBackground = true, Name = "Files" };
        writer.Start();
    }

    public bool Exists(string name)
    {
        lock (gate)
            return (written.TryGetValue(name, out var text) || handedOver.TryGetValue(name, out text))
                ? text is not null
                : File.Exists(PathOf(name));
    }

    public string? Read(string name)
    {
        lock (gate)
            if (written.TryGetValue(name, out var text) || handedOver.TryGetValue(name, out text))
                return text;
        try
        {
            return ReadFile(PathOf(name));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // What can't be read is not written over either.
            lock (gate)
                trouble = $"\"{name}\" can't be read: {error.Message}";
            throw;
        }
    }

    public void Write(string name, string text)
    {
        lock (gate)
            Put(written, name, text);
    }

    public void Delete(string name)
    {
        lock (gate)
            Put(written, name, null);
    }

    public void Rename(string name, string newName)
    {
        if (Read(name) is not { } text)
            return;
        Write(newName, text);
        Delete(name);
    }

    /// <summary>What keeps the game from its files, for as long as it does.</summary>
    public string? Trouble
    {
        get
        {
            lock (gate)
                return trouble;
        }
    }

    /// <summary>Hands over what the step has written.</summary>
    public void EndStep()
    {
        lock (gate)
            HandOver();
    }

    /// <summary>Waits until everything is on the disk; gives up when the disk refuses.</summary>
    public void Flush()
    {
        lock (gate)
        {
            HandOver();
            for (int before = refusals; handedOver.Count > 0 && refusals == before; )
                Monitor.Wait(gate);
        }
    }

    public void Dispose()
    {
        Flush();
        lock (gate)
        {
            isClosing = true;
            Monitor.PulseAll(gate);
        }
        writer.Join();
    }

    private static void Put(OrderedDictionary<string, string?> files, string name, string? text)
    {
        files.Remove(name);
        files.Add(name, text);
    }

    private void HandOver()
    {
        if (written.Count == 0)
            return;
        foreach (var (name, text) in written)
            Put(handedOver, name, text);
        written.Clear();
        Monitor.PulseAll(gate);
    }

    private string PathOf(string name) => Path.Combine(root, name);

    /// <summary>An unreadable file is never taken for a missing one: the game would begin anew and overwrite it.</summary>
    private static string? ReadFile(string path)
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                return File.Exists(path) ? File.ReadAllText(path) : null;
            }
            catch (FileNotFoundException)
            {
                return null;
            }
            catch (IOException) when (attempt < 10)
            {
                Thread.Sleep(20);
            }
        }
    }

    private void Work()
    {
        while (true)
        {
            KeyValuePair<string, string?> next;
            lock (gate)
            {
                while (handedOver.Count == 0)
                {
                    if (isClosing)
                        return;
                    Monitor.Wait(gate);
                }
                next = handedOver.GetAt(0);
            }
            string? problem = Replace(next.Key, next.Value);
            lock (gate)
            {
                if (problem is null && ReferenceEquals(handedOver[next.Key], next.Value))
                    handedOver.Remove(next.Key);
                trouble = problem;
                if (problem is not null)
                    refusals++;
                Monitor.PulseAll(gate);
                if (problem is null)
                    continue;
                if (isClosing)
                    return;
                Monitor.Wait(gate, pauseAfterError);
            }
        }
    }

    private string? Replace(string name, string? text)
    {
        string path = PathOf(name);
        try
        {
            if (text is null)
            {
                File.Delete(path);
                return null;
            }
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using (var file = new FileStream(path + Unfinished, FileMode.Create, FileAccess.Write))
            {
                file.Write(Encoding.UTF8.GetBytes(text));
                file.Flush(flushToDisk: true);
            }
            File.Move(path + Unfinished, path, overwrite: true);
            return null;
        }
        catch (Exception error)
        {
            // Whatever it is: the game goes on with what it has in memory, and tries again.
            return $"\"{name}\" can't be written: {error.Message}";
        }
    }
}
