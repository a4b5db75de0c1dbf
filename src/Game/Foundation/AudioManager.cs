namespace Gemvault.Foundation;

/// <summary>Plays audio by name: one music track, any number of effects, and reference-counted loops.</summary>
public sealed class AudioManager
{
    private const string LevelMusic = "BGM_level";

    private readonly ISpeaker speaker = Stage.Current.Platform.Speaker;
    private readonly Dictionary<string, double> lastPlayed = [];
    private readonly Dictionary<string, Loop> loops = [];
    private IVoice? music;
    private string currentBGM = "";
    private int levelBGM = 1;
    private bool muteBGM;
    private bool muteSE;

    private static AudioManager Instance => Stage.Current.Get<AudioManager>();

    public static bool MuteBGM
    {
        get => Instance.muteBGM;
        set => Instance.muteBGM = value;
    }

    /// <summary>Muting also stops all loops; unmuting does not restart them.</summary>
    public static bool MuteSE
    {
        get => Instance.muteSE;
        set
        {
            Instance.muteSE = value;
            if (value)
                StopAllLoopAudio();
        }
    }

    /// <summary>Plays an effect, unless it was played less than <paramref name="delayCheck"/> seconds ago.</summary>
    /// <param name="pitch">Octaves by which it sounds higher, from -1 to 1.</param>
    public static void PlayAudio(string sourceName, float delayCheck = 0.02f, float pitch = 0) =>
        Instance.Play(sourceName, delayCheck, pitch);

    /// <summary>Starts a loop, or adds a user to it if it is playing.</summary>
    public static void PlayLoopAudio(string sourceName) => Instance.PlayLoop(sourceName);

    /// <summary>Removes a user from a loop, and stops it when none is left or <paramref name="forceStop"/> is set.</summary>
    public static void StopLoopAudio(string sourceName, bool forceStop = false) => Instance.StopLoop(sourceName, forceStop);

    public static void StopAllLoopAudio() => Instance.StopLoops();

    /// <summary>Stops all effects and loops, but not the music.</summary>
    public static void StopAllAudio()
    {
        Instance.StopLoops();
        Instance.speaker.StopEffects();
    }

    /// <summary>Plays a track, or resumes it if it is the current one. "BGM_level" alternates between the two level tracks.</summary>
    public static void PlayBGM(string bgmName, bool forceReplay = false) => Instance.PlayMusic(bgmName, forceReplay);

    public static void PauseBGM() => Instance.music?.Pause();

    public static void UnPauseBGM()
    {
        if (!MuteBGM)
            Instance.music?.Resume();
    }

    public static void StopBGM()
    {
        var player = Instance;
        player.music?.Stop();
        player.music = null;
        player.currentBGM = "";
    }

    /// <summary>The name by which the speaker plays a sound; null if there is no such file.</summary>
    public string? LoadClip(string sourceName)
    {
        if (speaker.Exists(sourceName))
            return sourceName;
        Stage.Current.Log.WarnOnce($"There is no sound \"{sourceName}\".");
        return null;
    }

    private void Play(string name, float delayCheck, float pitch)
    {
        if (muteSE)
            return;
        double now = Stage.Current.Clock.Time;
        if (lastPlayed.TryGetValue(name, out double last) && now - last < delayCheck)
            return;
        lastPlayed[name] = now;
        if (LoadClip(name) is { } clip)
            speaker.Play(clip, pitch);
    }

    private void PlayLoop(string name)
    {
        if (muteSE)
            return;
        if (loops.TryGetValue(name, out var loop))
            loop.Users++;
        else if (LoadClip(name) is { } clip)
            loops[name] = new Loop(speaker.Loop(clip));
    }

    private void StopLoop(string name, bool forceStop)
    {
        if (!loops.TryGetValue(name, out var loop))
            return;
        loop.Users--;
        if (loop.Users > 0 && !forceStop)
            return;
        loop.Voice.Stop();
        loops.Remove(name);
    }

    private void StopLoops()
    {
        foreach (var loop in loops.Values)
            loop.Voice.Stop();
        loops.Clear();
    }

    private void PlayMusic(string name, bool forceReplay)
    {
        if (name == LevelMusic)
        {
            name += levelBGM;
            levelBGM = levelBGM == 1 ? 2 : 1;
        }
        if (name == currentBGM && !forceReplay)
        {
            UnPauseBGM();
            return;
        }
        currentBGM = name;
        // If the file is missing, the old track keeps playing.
        if (LoadClip(name) is not { } clip)
            return;
        music = speaker.Music(clip);
        if (muteBGM)
            music.Pause();
    }

    private sealed class Loop(IVoice voice)
    {
        public IVoice Voice => voice;
        public int Users { get; set; } = 1;
    }
}
