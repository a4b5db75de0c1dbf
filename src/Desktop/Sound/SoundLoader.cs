using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Gemvault.Desktop;

/// <summary>
/// Keeps an audio device open and decodes sounds on a background thread: music first, then requested effects, then all others.
/// </summary>
public sealed class SoundLoader : IDisposable
{
    private const int RetryMilliseconds = 5000;

    private readonly Mixer? output;
    private readonly Thread thread;
    private readonly ConcurrentStack<Sound> requested;
    private readonly AutoResetEvent work = new(false);
    private volatile MusicVoice? music;
    private volatile bool isClosing;
    private volatile bool hasNoDevice;
    private AudioDevice? device;
    private long nextOpening;

    /// <param name="output">What the audio device plays; null opens no device.</param>
    public SoundLoader(IEnumerable<Sound> effects, Mixer? output)
    {
        this.output = output;
        requested = new(effects);
        thread = new Thread(Work) { IsBackground = true, Name = "Sounds" };
    }

    /// <summary>Error messages that have not been logged yet.</summary>
    public ConcurrentQueue<string> Errors { get; } = new();

    /// <summary>True while the audio device can't be opened.</summary>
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
        var read = new HashSet<Sound>();
        MusicVoice? streamed = null;
        while (!isClosing)
        {
            if (output is not null)
                KeepDeviceOpen(output);
            var wanted = music;
            if (wanted != streamed)
                streamed?.Close();
            streamed = wanted;
            if (streamed is not null && TryDecodeMusic(streamed))
                continue;
            if (!requested.TryPop(out var sound))
                work.WaitOne(100);
            else if (read.Add(sound))
                Try($"The sound \"{sound.File}\" can't be played", () => sound.Samples = ReadMono(sound.File));
        }
        streamed?.Close();
        device?.Dispose();
    }

    /// <summary>Opens the default device, and tries again every few seconds while there is none: headphones come and go.</summary>
    private void KeepDeviceOpen(Mixer source)
    {
        if (device is { IsLost: false } || Environment.TickCount64 < nextOpening)
            return;
        device?.Dispose();
        device = null;
        try
        {
            device = new AudioDevice(source);
        }
        catch (Exception error)
        {
            if (!hasNoDevice)
                Errors.Enqueue($"The audio device can't be opened: {error.Message}");
        }
        hasNoDevice = device is null;
        nextOpening = Environment.TickCount64 + RetryMilliseconds;
    }

    /// <summary>Decodes one more chunk if the voice needs it. Gives the voice up after an error.</summary>
    private bool TryDecodeMusic(MusicVoice voice)
    {
        bool hasDecoded = false;
        bool succeeded = Try("This music can't be played", () => hasDecoded = voice.DecodeChunk());
        if (!succeeded)
            Interlocked.CompareExchange(ref music, null, voice);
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
