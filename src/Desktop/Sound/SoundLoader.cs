using System.Collections.Concurrent;
using Gemvault.Engine;
using Microsoft.Xna.Framework.Audio;

namespace Gemvault.Desktop;

/// <summary>
/// Opens the audio device and decodes sounds on a background thread: music first, then requested effects, then all others.
/// </summary>
public sealed class SoundLoader : IDisposable
{
    private readonly Assets assets;
    private readonly Thread thread;
    private readonly ConcurrentStack<string> requested;
    private readonly ConcurrentQueue<(string Name, SoundEffect Sound)> finished = new();
    private readonly AutoResetEvent work = new(false);
    private volatile MusicVoice? music;
    private volatile bool isClosing;

    public SoundLoader(Assets assets)
    {
        this.assets = assets;
        requested = new(assets.List("sounds").Where(name => !name.StartsWith("BGM")));
        thread = new Thread(Work) { IsBackground = true, Name = "Sounds" };
    }

    /// <summary>Error messages that have not been logged yet.</summary>
    public ConcurrentQueue<string> Errors { get; } = new();

    public void Start()
    {
        if (thread.ThreadState.HasFlag(ThreadState.Unstarted))
            thread.Start();
    }

    public void Prioritize(string name)
    {
        requested.Push(name);
        work.Set();
    }

    /// <summary>Streams this voice in place of the previous one.</summary>
    public void Stream(MusicVoice voice)
    {
        music = voice;
        work.Set();
    }

    public bool TryTake(out (string Name, SoundEffect Sound) next) => finished.TryDequeue(out next);

    public void Dispose()
    {
        isClosing = true;
        work.Set();
        if (!thread.ThreadState.HasFlag(ThreadState.Unstarted))
            thread.Join();
    }

    private void Work()
    {
        if (!Try("The audio device can't be opened", SoundEffect.Initialize))
            return;
        var read = new HashSet<string>();
        MusicVoice? streamed = null;
        while (!isClosing)
        {
            if (music != streamed)
                streamed?.Close();
            streamed = music;
            if (streamed is not null && TryDecodeMusic(streamed))
                continue;
            if (!requested.TryPop(out string? name))
                work.WaitOne(100);
            else if (read.Add(name))
                Try($"The sound \"{name}\" can't be played", () => finished.Enqueue((name, Read(name))));
        }
        streamed?.Close();
    }

    /// <summary>Decodes one more chunk if the voice needs it. Gives the voice up after an error.</summary>
    private bool TryDecodeMusic(MusicVoice voice)
    {
        bool hasDecoded = false;
        bool succeeded = Try("This music can't be played", () => hasDecoded = voice.DecodeChunk());
        if (!succeeded)
            music = null;
        return hasDecoded;
    }

    private bool Try(string problem, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception error)
        {
            Errors.Enqueue($"{problem}: {error.Message}");
            return false;
        }
    }

    private SoundEffect Read(string name)
    {
        using var track = new OggReader(assets.PathOf($"sounds/{name}.ogg"));
        return new SoundEffect(track.ReadAll(), track.Rate, (AudioChannels)track.Channels);
    }
}
