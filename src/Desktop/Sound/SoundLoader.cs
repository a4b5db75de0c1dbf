using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Gemvault.Desktop;

/// <summary>
/// Opens the audio device and decodes sounds on a background thread: music first, then requested effects, then all others.
/// </summary>
public sealed class SoundLoader : IDisposable
{
    private readonly Mixer? output;
    private readonly Thread thread;
    private readonly ConcurrentStack<Sound> requested;
    private readonly AutoResetEvent work = new(false);
    private volatile MusicVoice? music;
    private volatile bool isClosing;
    private volatile bool hasNoDevice;

    /// <param name="output">What the audio device plays; null opens no device.</param>
    public SoundLoader(IEnumerable<Sound> effects, Mixer? output)
    {
        this.output = output;
        requested = new(effects);
        thread = new Thread(Work) { IsBackground = true, Name = "Sounds" };
    }

    /// <summary>Error messages that have not been logged yet.</summary>
    public ConcurrentQueue<string> Errors { get; } = new();

    /// <summary>True once opening the audio device has failed.</summary>
    public bool HasNoDevice => hasNoDevice;

    public void Start()
    {
        if (thread.ThreadState.HasFlag(ThreadState.Unstarted))
            thread.Start();
    }

    public void Prioritize(Sound sound)
    {
        requested.Push(sound);
        work.Set();
    }

    /// <summary>Streams this voice in place of the previous one.</summary>
    public void Stream(MusicVoice voice)
    {
        music = voice;
        work.Set();
    }

    public void Dispose()
    {
        isClosing = true;
        work.Set();
        if (!thread.ThreadState.HasFlag(ThreadState.Unstarted))
            thread.Join();
    }

    private void Work()
    {
        AudioDevice? device = null;
        hasNoDevice = output is not null && !Try("The audio device can't be opened", () => device = new AudioDevice(output));
        using (device)
            if (!hasNoDevice)
                Decode();
    }

    private void Decode()
    {
        var read = new HashSet<Sound>();
        MusicVoice? streamed = null;
        while (!isClosing)
        {
            if (music != streamed)
                streamed?.Close();
            streamed = music;
            if (streamed is not null && TryDecodeMusic(streamed))
                continue;
            if (!requested.TryPop(out var sound))
                work.WaitOne(100);
            else if (read.Add(sound))
                Try($"The sound \"{sound.File}\" can't be played", () => sound.Samples = ReadMono(sound.File));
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

    private static short[] ReadMono(string file)
    {
        using var track = new OggReader(file);
        var samples = MemoryMarshal.Cast<byte, short>(track.ReadAll().AsSpan());
        var mono = new short[samples.Length / track.Channels];
        for (int i = 0; i < mono.Length; i++)
            mono[i] = samples[i * track.Channels];
        return mono;
    }
}
