using Gemvault.Engine;
using Microsoft.Xna.Framework.Audio;

namespace Gemvault.Desktop;

/// <summary>
/// Plays the game's sounds. The effects are read once, by a thread of its own that also reads the music on.
/// Without a sound device the game is silent.
/// </summary>
public sealed class Speaker(Assets assets) : ISpeaker, IDisposable
{
    private const int FramesToWait = 12,
        MostVoices = 40;

    private readonly SoundReader reader = new(assets);
    private readonly HashSet<string> names = [.. assets.List("sounds")];
    private readonly Dictionary<string, SoundEffect> effects = [];
    private readonly List<SoundEffectInstance> playing = [];
    private readonly List<LateSound> late = [];
    private readonly List<LoopVoice> loops = [];
    private readonly List<MusicVoice> tracks = [];
    private bool isPaused;

    /// <summary>A sound that was asked for before it had been read; after a moment it would only confuse.</summary>
    private record struct LateSound(string Name, float Pitch, int FramesLeft);

    public bool Exists(string name) => names.Contains(name);

    public void Play(string name, float pitch = 0)
    {
        if (!Exists(name))
            return;
        if (effects.TryGetValue(name, out var effect))
        {
            Start(effect, pitch);
            return;
        }
        late.Add(new LateSound(name, pitch, FramesToWait));
        reader.Hurry(name);
    }

    public IVoice Loop(string name)
    {
        var loop = new LoopVoice(name);
        if (!Exists(name))
            return loop;
        loops.Add(loop);
        if (!effects.ContainsKey(name))
            reader.Hurry(name);
        return loop;
    }

    public IVoice Music(string name)
    {
        foreach (var old in tracks)
            old.Stop();
        var track = new MusicVoice(assets.PathOf($"sounds/{name}.ogg"));
        if (!Exists(name))
            return track;
        tracks.Add(track);
        reader.Serve(track);
        return track;
    }

    public void StopEffects()
    {
        late.Clear();
        foreach (var loop in loops)
            loop.Stop();
        foreach (var voice in playing)
            voice.Stop();
    }

    /// <summary>Called once a step: brings in what has been read, and lets voices go on and fade. The first call opens the sound device.</summary>
    public void Update(Log log)
    {
        reader.Start();
        while (reader.Troubles.TryDequeue(out string? trouble))
            log.Warning(trouble);
        while (reader.TryTake(out var next))
            effects[next.Name] = next.Sound;
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            if (playing[i].State != SoundState.Stopped)
                continue;
            playing[i].Dispose();
            playing.RemoveAt(i);
        }
        for (int i = late.Count - 1; i >= 0; i--)
        {
            var (name, pitch, left) = late[i];
            bool isRead = effects.TryGetValue(name, out var effect);
            if (isRead)
                Start(effect!, pitch);
            if (isRead || left == 0)
                late.RemoveAt(i);
            else
                late[i] = late[i] with { FramesLeft = left - 1 };
        }
        for (int i = loops.Count - 1; i >= 0; i--)
            if (!loops[i].Update(effects, isPaused))
                loops.RemoveAt(i);
        for (int i = tracks.Count - 1; i >= 0; i--)
        {
            if (tracks[i].Update(isPaused))
                continue;
            tracks[i].Dispose();
            tracks.RemoveAt(i);
        }
    }

    /// <summary>Holds everything that sounds, or lets it go on.</summary>
    public void Pause(bool pause)
    {
        isPaused = pause;
        foreach (var loop in loops)
            loop.Update(effects, pause);
        foreach (var track in tracks)
            track.Update(pause);
    }

    public void Dispose()
    {
        reader.Dispose();
        foreach (var track in tracks)
            track.Dispose();
        foreach (var effect in effects.Values)
            effect.Dispose();
    }

    /// <summary>Starts an effect, unless so much is sounding that nobody would hear it.</summary>
    private void Start(SoundEffect sound, float pitch)
    {
        if (playing.Count == MostVoices)
            return;
        var voice = sound.CreateInstance();
        voice.Pitch = pitch;
        voice.Play();
        playing.Add(voice);
    }

    private sealed class LoopVoice(string name) : IVoice
    {
        // A loop that broke off at once would crack.
        private const float FadePerStep = 1 / 8f;

        private SoundEffectInstance? voice;
        private float fade = 1;
        private bool isHeld,
            isStopped;

        public void Pause() => isHeld = true;

        public void Resume() => isHeld = false;

        public void Stop() => isStopped = true;

        /// <summary>False when it has ended.</summary>
        public bool Update(Dictionary<string, SoundEffect> effects, bool isPaused)
        {
            if (isStopped && (isPaused || (fade -= FadePerStep) <= 0))
            {
                voice?.Dispose();
                return false;
            }
            bool sounds = !isHeld && !isPaused;
            if (voice is null && effects.TryGetValue(name, out var effect))
                (voice = effect.CreateInstance()).IsLooped = true;
            if (voice is null)
                return true;
            voice.Volume = Math.Max(0, fade);
            if (!sounds && voice.State == SoundState.Playing)
                voice.Pause();
            else if (sounds && voice.State != SoundState.Playing)
                voice.Play();
            return true;
        }
    }
}
