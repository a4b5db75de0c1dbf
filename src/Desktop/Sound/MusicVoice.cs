using System.Collections.Concurrent;
using Gemvault.Engine;
using Microsoft.Xna.Framework.Audio;

namespace Gemvault.Desktop;

/// <summary>A track of music, read bit by bit and played without end. It never breaks off, but fades away and comes back softly.</summary>
public sealed class MusicVoice(string file) : IVoice, IDisposable
{
    private const int ChunksAhead = 8,
        ChunksAtStart = 2;
    private const float ChunkSeconds = 0.25f,
        RisePerFrame = 1 / 10f,
        FadePerFrame = 1 / 24f;

    private readonly ConcurrentQueue<byte[]> filled = new(),
        empty = new();
    private Track? track;
    private DynamicSoundEffectInstance? voice;
    private float loudness;
    private bool isHeld,
        isStopped;

    public void Pause() => isHeld = true;

    public void Resume() => isHeld = false;

    public void Stop() => isStopped = true;

    /// <summary>Reads the next bit on the reader's thread; false when enough lies ready.</summary>
    internal bool ReadOn()
    {
        if (filled.Count >= ChunksAhead)
            return false;
        track ??= new Track(file);
        if (!empty.TryDequeue(out var chunk))
            chunk = new byte[(int)(track.Rate * ChunkSeconds) * track.Channels * 2];
        track.ReadOn(chunk);
        filled.Enqueue(chunk);
        return true;
    }

    /// <summary>Closes the file on the reader's thread.</summary>
    internal void Close() => track?.Dispose();

    /// <summary>Called once a frame; false when it has ended.</summary>
    internal bool Update(bool isPaused)
    {
        if (isStopped && (voice is null || loudness == 0))
            return false;
        if (voice is null)
        {
            if (filled.Count < ChunksAtStart)
                return true;
            voice = new DynamicSoundEffectInstance(track!.Rate, (AudioChannels)track.Channels);
        }
        while (voice.PendingBufferCount < ChunksAhead && filled.TryDequeue(out var chunk))
        {
            voice.SubmitBuffer(chunk);
            empty.Enqueue(chunk);
        }
        loudness = Math.Clamp(loudness + (!isHeld && !isStopped ? RisePerFrame : -FadePerFrame), 0, 1);
        voice.Volume = loudness;
        bool sounds = loudness > 0 && !isPaused;
        if (sounds && voice.State != SoundState.Playing)
            voice.Play();
        else if (!sounds && voice.State == SoundState.Playing)
            voice.Pause();
        return true;
    }

    public void Dispose() => voice?.Dispose();
}
