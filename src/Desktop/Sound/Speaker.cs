using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Plays effects and music through a <see cref="Desktop.Mixer"/>. Without an audio device the game is silent.</summary>
public sealed class Speaker : ISpeaker, IDisposable
{
    private readonly Dictionary<string, Sound> sounds;
    private readonly SoundLoader loader;

    /// <param name="usesDevice">False leaves it to the caller to pull the sound from <see cref="Mixer"/>.</param>
    public Speaker(Assets assets, bool usesDevice = true)
    {
        sounds = assets.List("sounds").ToDictionary(name => name, name => new Sound(assets.PathOf($"sounds/{name}.ogg")));
        var effects = sounds.Where(sound => !sound.Key.StartsWith("BGM")).Select(sound => sound.Value);
        loader = new SoundLoader(effects, usesDevice ? Mixer : null);
    }

    public Mixer Mixer { get; } = new();

    public bool Exists(string name) => sounds.ContainsKey(name);

    public void Play(string name, float pitch = 0)
    {
        if (Exists(name) && !loader.HasNoDevice)
            Mixer.AddIfRoom(new EffectVoice(Request(name), pitch, loops: false));
    }

    public IVoice Loop(string name) => Start(name, new EffectVoice(Request(name), 0, loops: true));

    public IVoice Music(string name)
    {
        Mixer.StopAll<MusicVoice>();
        var track = new MusicVoice(Find(name).File);
        if (Exists(name))
            loader.Stream(track);
        return Start(name, track);
    }

    public void StopEffects() => Mixer.StopAll<EffectVoice>();

    /// <summary>Called once a step, to log the loader's problems. The first call opens the audio device.</summary>
    public void Update(Log log)
    {
        loader.Start();
        while (loader.Errors.TryDequeue(out string? problem))
            log.Warning(problem);
    }

    /// <summary>Pauses or resumes all sound.</summary>
    public void Pause(bool pause) => Mixer.IsPaused = pause;

    public void Dispose() => loader.Dispose();

    private Sound Find(string name) => sounds.GetValueOrDefault(name) ?? new Sound("");

    private Sound Request(string name)
    {
        var sound = Find(name);
        if (Exists(name) && sound.Samples is null)
            loader.Prioritize(sound);
        return sound;
    }

    private Voice Start(string name, Voice voice)
    {
        // Also without a device, so that it is heard if one is plugged in.
        if (Exists(name))
            Mixer.Add(voice);
        return voice;
    }
}
