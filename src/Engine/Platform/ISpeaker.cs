namespace Gemvault.Engine;

/// <summary>The audio output: plays the files of assets/sounds by name. A missing file plays nothing.</summary>
public interface ISpeaker
{
    bool Exists(string name);

    /// <summary>Plays a sound effect once. The pitch is in octaves, from -1 to 1.</summary>
    void Play(string name, float pitch = 0);

    /// <summary>Loops a sound effect until its voice is stopped.</summary>
    IVoice Loop(string name);

    /// <summary>Plays a music track, replacing the previous one.</summary>
    IVoice Music(string name);

    /// <summary>Stops everything but the music.</summary>
    void StopEffects();
}

/// <summary>A playing sound that can be paused and stopped.</summary>
public interface IVoice
{
    void Pause();
    void Resume();
    void Stop();
}

/// <summary>Plays nothing, and records the calls for tests.</summary>
public sealed class SilentSpeaker : ISpeaker
{
    public List<string> Played { get; } = [];
    public string? Track { get; private set; }
    public HashSet<string> Loops { get; } = [];

    public bool Exists(string name) => true;

    public void Play(string name, float pitch = 0) => Played.Add(name);

    public IVoice Loop(string name)
    {
        Loops.Add(name);
        return new Voice(() => Loops.Remove(name));
    }

    public IVoice Music(string name)
    {
        Track = name;
        return new Voice(() => Track = null);
    }

    public void StopEffects() => Loops.Clear();

    private sealed class Voice(Action stopped) : IVoice
    {
        public void Pause() { }

        public void Resume() { }

        public void Stop() => stopped();
    }
}
