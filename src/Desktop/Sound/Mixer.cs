using System.Numerics;

namespace Gemvault.Desktop;

/// <summary>
/// Sums all voices and limits the sum. The gains bring the files, whose levels tools/sounds.cs sets, to about -19 LUFS with the
/// effects in front of the music. Thread-safe.
/// </summary>
public sealed class Mixer
{
    /// <summary>Frames a second, of the output and of every sound file.</summary>
    public const int Rate = 44100;

    private const int MaxEffects = 40;
    private const float MusicGain = 1.3f;
    private const float EffectGain = 1.9f;

    private readonly Lock gate = new();
    private readonly List<Voice> voices = [];
    private readonly Compressor compressor = new();
    private readonly Limiter limiter = new();

    /// <summary>While set, the output is silent and no voice advances.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Starts a voice.</summary>
    public void Add(Voice voice)
    {
        lock (gate)
        {
            // Without a device nothing is mixed, and stopped voices would pile up.
            if (voices.Count >= MaxEffects)
                voices.RemoveAll(other => other.IsStopped);
            voices.Add(voice);
        }
    }

    /// <summary>Starts a voice, unless so many are playing that it would not be heard.</summary>
    public void AddIfRoom(Voice voice)
    {
        lock (gate)
            if (voices.Count < MaxEffects)
                voices.Add(voice);
    }

    /// <summary>Fades out all voices of a kind.</summary>
    public void StopAll<T>()
        where T : Voice
    {
        lock (gate)
            foreach (var voice in voices.OfType<T>())
                voice.Stop();
    }

    /// <summary>Fills a buffer with the next stereo frames.</summary>
    public void Mix(Span<Vector2> frames)
    {
        frames.Clear();
        AddVoices<EffectVoice>(frames, EffectGain);
        compressor.Apply(frames);
        AddVoices<MusicVoice>(frames, MusicGain);
        limiter.Apply(frames);
    }

    private void AddVoices<T>(Span<Vector2> frames, float gain)
        where T : Voice
    {
        lock (gate)
            for (int i = voices.Count - 1; i >= 0 && !IsPaused; i--)
                if (voices[i] is T voice && !voice.AddTo(frames, gain))
                    voices.RemoveAt(i);
    }
}
