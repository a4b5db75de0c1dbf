/*
 * Runs one background thread that decodes effects whole and keeps the current music voice
 * supplied. Callers leave their wishes in the music field and the wanted stack and wake the thread
 * through an event. Finished effects and error messages come back through queues that the caller
 * has to empty. Nothing is read before Start, and Dispose ends the thread.
 */
using System.Collections.Concurrent;
using Gemvault.Engine;
using Microsoft.Xna.Framework.Audio;

namespace Gemvault.Desktop;

/// <summary>A thread that opens the sound device and reads sound files: the music first, then what is wanted now, then all other effects.</summary>
public sealed class SoundReader : IDisposable
{
    private readonly Assets assets;
    private readonly Thread thread;
    private readonly ConcurrentStack<string> wanted;
    private readonly ConcurrentQueue<(string Name, SoundEffect Sound)> finished = new();
    private readonly AutoResetEvent work = new(false);
    private volatile MusicVoice? music;
    private volatile bool isClosing;

    public SoundReader(Assets assets)
    {
        this.assets = assets;
        // A stack, so that a name pushed by Hurry comes off before those listed here.
        wanted = new(assets.List("sounds").Where(name => !name.StartsWith("BGM")));
        thread = new Thread(Work) { IsBackground = true, Name = "Sounds" };
    }

    /// <summary>What went wrong and has not been told yet.</summary>
    public ConcurrentQueue<string> Troubles { get; } = new();

    public void Start()
    {
        // A thread can be started only once, so later calls do nothing.
        if (thread.ThreadState.HasFlag(ThreadState.Unstarted))
            thread.Start();
    }

    public void Hurry(string name)
    {
        wanted.Push(name);
        work.Set();
    }

    /// <summary>Reads on for this voice, and no longer for the last one.</summary>
    public void Serve(MusicVoice voice)
    {
        music = voice;
        work.Set();
    }

    /// <summary>
    /// Does not wait; false when no effect is ready.
    /// </summary>
    public bool TryTake(out (string Name, SoundEffect Sound) next) => finished.TryDequeue(out next);

    public void Dispose()
    {
        isClosing = true;
        work.Set();
        // Joining a thread that was never started would throw. Otherwise this waits until the read
        // in progress is done.
        if (!thread.ThreadState.HasFlag(ThreadState.Unstarted))
            thread.Join();
    }

    private void Work()
    {
        // If the sound system can't be initialized, the thread ends here and no file is read.
        if (!Try("There is no sound", SoundEffect.Initialize))
            return;
        // A hurried name is still in the stack further down; this set keeps it from being read
        // twice. A name that failed is not tried again either.
        var read = new HashSet<string>();
        MusicVoice? served = null;
        while (!isClosing)
        {
            // The old voice is closed here because this thread is the one that reads its file.
            if (music != served)
                served?.Close();
            served = music;
            bool hasRead = false;
            if (served is not null && !Try("This music can't be played", () => hasRead = served.ReadOn()))
                music = null;
            // Effects get their turn only once the music needs nothing more for now.
            if (hasRead)
                continue;
            // The wait ends after 100 ms even without a signal, because playing music uses up its
            // supply without waking this thread.
            if (!wanted.TryPop(out string? name))
                work.WaitOne(100);
            else if (read.Add(name))
                Try($"The sound \"{name}\" can't be played", () => finished.Enqueue((name, Read(name))));
        }
        served?.Close();
    }

    /// <summary>
    /// Turns an exception into a message, so that one broken file does not end the thread.
    /// </summary>
    private bool Try(string trouble, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception error)
        {
            Troubles.Enqueue($"{trouble}: {error.Message}");
            return false;
        }
    }

    private SoundEffect Read(string name)
    {
        using var track = new Track(assets.PathOf($"sounds/{name}.ogg"));
        // The cast works because AudioChannels has the values 1 for mono and 2 for stereo.
        return new SoundEffect(track.ReadAll(), track.Rate, (AudioChannels)track.Channels);
    }
}
