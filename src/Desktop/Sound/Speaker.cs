using Gemvault.Engine;
using Microsoft.Xna.Framework.Audio;

namespace Gemvault.Desktop;

/// <summary>Plays effects and music decoded by a <see cref="SoundLoader"/>. Without an audio device the game is silent.</summary>
public sealed class Speaker(Assets assets) : ISpeaker, IDisposable
{
    private const int FramesToWait = 12;
    private const int MaxVoices = 40;

    private readonly SoundLoader loader = new(assets);
    private readonly HashSet<string> names = [.. assets.List("sounds")];
    private readonly Dictionary<string, SoundEffect> effects = [];
    private readonly List<SoundEffectInstance> playing = [];
    private readonly List<LateSound> late = [];
    private readonly List<LoopVoice> loops = [];
    private readonly List<MusicVoice> tracks = [];
    private bool isPaused;

    /// <summary>A sound requested before it was loaded. It is dropped if loading takes too long.</summary>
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
        loader.Prioritize(name);
    }

    public IVoice Loop(string name)
    {
        var loop = new LoopVoice(name);
        if (!Exists(name))
            return loop;
        loops.Add(loop);
        if (!effects.ContainsKey(name))
            loader.Prioritize(name);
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
        loader.Stream(track);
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

    /// <summary>Called once a step: takes loaded sounds and updates the voices. The first call opens the audio device.</summary>
    public void Update(Log log)
    {
        loader.Start();
        while (loader.Errors.TryDequeue(out string? problem))
            log.Warning(problem);
        while (loader.TryTake(out var next))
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

    /// <summary>Pauses or resumes loops and music.</summary>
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
        loader.Dispose();
        foreach (var track in tracks)
            track.Dispose();
        foreach (var effect in effects.Values)
            effect.Dispose();
    }

    /// <summary>Starts an effect unless <see cref="MaxVoices"/> are playing.</summary>
    private void Start(SoundEffect sound, float pitch)
    {
        if (playing.Count == MaxVoices)
            return;
        var voice = sound.CreateInstance();
        voice.Pitch = pitch;
        voice.Play();
        playing.Add(voice);
    }

    private sealed class LoopVoice(string name) : IVoice
    {
        // Stopping a loop without a fade would click.
        private const float FadePerStep = 1 / 8f;

        private SoundEffectInstance? voice;
        private float fade = 1;
        private bool isSuspended;
        private bool isStopped;

        public void Pause() => isSuspended = true;

        public void Resume() => isSuspended = false;

        public void Stop() => isStopped = true;

        /// <summary>False when it has ended.</summary>
        public bool Update(Dictionary<string, SoundEffect> effects, bool isPaused)
        {
            if (isStopped)
                fade -= FadePerStep;
            if (isStopped && (isPaused || fade <= 0))
            {
                voice?.Dispose();
                return false;
            }
            bool sounds = !isSuspended && !isPaused;
            if (voice is null && effects.TryGetValue(name, out var effect))
            {
                voice = effect.CreateInstance();
                voice.IsLooped = true;
            }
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
