using System.Collections.Concurrent;
using Gemvault.Engine;
using Microsoft.Xna.Framework.Audio;

namespace Gemvault.Desktop;

/// <summary>Streams a music file in a loop, fading in and out when it starts, pauses or stops.</summary>
public sealed class MusicVoice(string file) : IVoice, IDisposable
{
    private const int ChunksAhead = 8;
    private const int ChunksAtStart = 2;
    private const float ChunkSeconds = 0.25f;
    private const float RisePerFrame = 1 / 10f;
    private const float FadePerFrame = 1 / 24f;

    private readonly ConcurrentQueue<byte[]> filled = new();
    private readonly ConcurrentQueue<byte[]> empty = new();
    private OggReader? track;
    private DynamicSoundEffectInstance? voice;
    private float volume;
    private bool isSuspended;
    private bool isStopped;

    public void Pause() => isSuspended = true;

    public void Resume() => isSuspended = false;

    public void Stop() => isStopped = true;

    /// <summary>Decodes the next chunk, on the loader's thread; false when the buffer is full.</summary>
    internal bool DecodeChunk()
    {
        if (filled.Count >= ChunksAhead)
            return false;
        track ??= new OggReader(file);
        if (!empty.TryDequeue(out var chunk))
            chunk = new byte[(int)(track.Rate * ChunkSeconds) * track.Channels * 2];
        track.ReadLooping(chunk);
        filled.Enqueue(chunk);
        return true;
    }

    /// <summary>Closes the file, on the loader's thread.</summary>
    internal void Close() => track?.Dispose();

    /// <summary>Called once a frame; false when it has ended.</summary>
    internal bool Update(bool isPaused)
    {
        if (isStopped && (voice is null || volume == 0))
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
        volume = Math.Clamp(volume + (!isSuspended && !isStopped ? RisePerFrame : -FadePerFrame), 0, 1);
        voice.Volume = volume;
        bool sounds = volume > 0 && !isPaused;
        if (sounds && voice.State != SoundState.Playing)
            voice.Play();
        else if (!sounds && voice.State == SoundState.Playing)
            voice.Pause();
        return true;
    }

    public void Dispose() => voice?.Dispose();
}
