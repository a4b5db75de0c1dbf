using System.Diagnostics;
using System.Text;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>
/// The save folder. Writes are buffered in memory, visible to reads at once, and queued by <see cref="EndStep"/>. A background
/// thread then replaces each file atomically, so that a crash never leaves half a file.
/// </summary>
public sealed class FileFolder : IDataFolder, IDisposable
{
    private const string TempSuffix = ".new";
    private static readonly TimeSpan pauseAfterError = TimeSpan.FromSeconds(1);

    private readonly string root;
    private readonly Thread writer;
    private readonly object gate = new();

    /// <summary>The current step's writes in order; null marks a deleted file.</summary>
    private readonly OrderedDictionary<string, string?> written = [];

    /// <summary>The writes of finished steps that are not on disk yet.</summary>
    private readonly OrderedDictionary<string, string?> queued = [];

    /// <summary>What the last try could not write, in order, with the reasons.</summary>
    private OrderedDictionary<string, string> errors = [];
    private bool isClosing;
    private int begunTries;
    private int endedTries;

    public FileFolder(string root)
    {
        this.root = root;
        writer = new Thread(Work) { IsBackground = true, Name = "Files" };
        writer.Start();
    }

    /// <summary>How long a read waits for a file that another program holds, as backup and sync programs do.</summary>
    public TimeSpan ReadTimeout { get; init; } = TimeSpan.FromSeconds(10);

    public bool Exists(string name)
    {
        lock (gate)
            return (written.TryGetValue(name, out var text) || queued.TryGetValue(name, out text))
                ? text is not null
                : File.Exists(PathOf(name));
    }

    public string? Read(string name)
    {
        lock (gate)
            if (written.TryGetValue(name, out var text) || queued.TryGetValue(name, out text))
                return text;
        return ReadFile(PathOf(name));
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

    /// <summary>Why a file could not be written; null again once all are on disk.</summary>
    public string? Error
    {
        get
        {
            lock (gate)
                return errors.Values.FirstOrDefault();
        }
    }

    public string? ErrorOf(string name)
    {
        lock (gate)
            return errors.GetValueOrDefault(name);
    }

    /// <summary>Queues the current step's writes for the background thread.</summary>
    public void EndStep()
    {
        lock (gate)
            QueueWrites();
    }

    /// <summary>Blocks until everything is on disk or has been tried.</summary>
    public void Flush()
    {
        lock (gate)
        {
            QueueWrites();
            // A try that has already begun knows nothing of the latest writes.
            int next = begunTries + 1;
            while (queued.Count > 0 && endedTries < next)
            {
                // The game stands still meanwhile, so the next try must not pause after a failed one.
                Monitor.PulseAll(gate);
                Monitor.Wait(gate);
            }
        }
    }

    /// <summary>Tries once more to write what is not on disk.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            QueueWrites();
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

    private void QueueWrites()
    {
        if (written.Count == 0)
            return;
        foreach (var (name, text) in written)
            Put(queued, name, text);
        written.Clear();
        Monitor.PulseAll(gate);
    }

    private string PathOf(string name) => Path.Combine(root, name);

    /// <summary>Returns null only for a missing file. An unreadable one throws, or the game would start anew and overwrite it.</summary>
    private string? ReadFile(string path)
    {
        long start = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                return File.ReadAllText(path);
            }
            catch (IOException error) when (error is FileNotFoundException or DirectoryNotFoundException)
            {
                return null;
            }
            catch (IOException) when (Stopwatch.GetElapsedTime(start) < ReadTimeout)
            {
                Thread.Sleep(20);
            }
        }
    }

    /// <summary>Tries all queued writes in turn, so that a file that can't be written does not keep the others from the disk.</summary>
    private void Work()
    {
        bool isLastTry = false;
        while (!isLastTry)
        {
            KeyValuePair<string, string?>[] writes;
            lock (gate)
            {
                while (queued.Count == 0 && !isClosing)
                    Monitor.Wait(gate);
                isLastTry = isClosing;
                begunTries++;
                writes = [.. queued.OrderBy(write => write.Value is null)];
            }
            List<KeyValuePair<string, string?>> done = [];
            OrderedDictionary<string, string> failed = [];
            foreach (var (name, text) in writes)
            {
                // A file to delete may be the only copy of what could not be written.
                if (text is null && failed.Count > 0)
                    break;
                if (Replace(name, text) is { } error)
                    failed.Add(name, error);
                else
                    done.Add(new(name, text));
            }
            lock (gate)
            {
                foreach (var (name, text) in done)
                    if (ReferenceEquals(queued[name], text))
                        queued.Remove(name);
                errors = failed;
                endedTries++;
                Monitor.PulseAll(gate);
                if (errors.Count > 0 && !isClosing)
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
            using (var file = new FileStream(path + TempSuffix, FileMode.Create, FileAccess.Write))
            {
                file.Write(Encoding.UTF8.GetBytes(text));
                file.Flush(flushToDisk: true);
            }
            File.Move(path + TempSuffix, path, overwrite: true);
            return null;
        }
        catch (Exception error)
        {
            // After any failure the game goes on with the copy in memory, and the write is retried.
            return $"\"{name}\" can't be written: {error.Message}";
        }
    }
}
