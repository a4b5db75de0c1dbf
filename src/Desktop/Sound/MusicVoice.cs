/*
 * Plays music from chunks decoded ahead, so that mixing does not touch the file. DecodeChunk fills
 * arrays on the loader's thread, and NextFrame uses them up one frame at a time. Two queues pass
 * the arrays back and forth, so each belongs to one side at a time.
 */
using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Gemvault.Desktop;

/// <summary>Streams a music file in a loop.</summary>
public sealed class MusicVoice(string file) : Voice(FadeSeconds, fadesIn: true)
{
    private const float FadeSeconds = 0.35f;
    private const int ChunksAhead = 8;
    /// <summary>
    /// A quarter of a second, 11025 frames, so eight chunks hold two seconds.
    /// </summary>
    private const int FramesPerChunk = Mixer.Rate / 4;

    private readonly ConcurrentQueue<short[]> filled = new();
    private readonly ConcurrentQueue<short[]> empty = new();
    private OggReader? track;
    private short[]? playing;
    private int frame;

    /// <summary>Decodes the next chunk, on the loader's thread; false when the buffer is full.</summary>
    internal bool DecodeChunk()
    {
        if (filled.Count >= ChunksAhead)
            return false;
        track ??= new OggReader(file);
        if (!empty.TryDequeue(out var chunk))
            chunk = new short[FramesPerChunk * track.Channels];
        track.ReadLooping(MemoryMarshal.AsBytes(chunk.AsSpan()));
        filled.Enqueue(chunk);
        return true;
    }

    /// <summary>Closes the file, on the loader's thread.</summary>
    internal void Close() => track?.Dispose();

    protected override Vector2 NextFrame()
    {
        // With no chunk ready it gives silence and keeps its place, so no music is skipped.
        if (playing is null && !filled.TryDequeue(out playing))
            return Vector2.Zero;
        // The length gives the channels: 22050 samples mean stereo, where frame 3 is samples 6 and
        // 7. In mono both indexes are equal.
        int channels = playing.Length / FramesPerChunk;
        var samples = new Vector2(playing[frame * channels], playing[(frame + 1) * channels - 1]);
        frame = (frame + 1) % FramesPerChunk;
        if (frame == 0)
        {
            empty.Enqueue(playing);
            playing = null;
        }
        return samples;
    }
}
