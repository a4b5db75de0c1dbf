/*
 * Turns the decoder's floating-point samples into interleaved 16-bit ones, two bytes each. ReadAll
 * and ReadLooping both go through Read, which continues where the last call stopped and returns
 * fewer bytes than asked for only when the file ends.
 */
using NVorbis;

namespace Gemvault.Desktop;

/// <summary>Decodes an Ogg Vorbis file to 16-bit samples.</summary>
public sealed class OggReader(string file) : IDisposable
{
    private VorbisReader reader = new(file);
    private readonly float[] numbers = new float[8192];

    public int Rate => reader.SampleRate;
    public int Channels => reader.Channels;

    public byte[] ReadAll()
    {
        // TotalSamples counts each channel once: one second of stereo at 44100 Hz takes 176400
        // bytes.
        var samples = new byte[reader.TotalSamples * Channels * 2];
        int length = Read(samples);
        return length == samples.Length ? samples : samples[..length];
    }

    /// <summary>Fills the buffer, restarting the file whenever it ends.</summary>
    public void ReadLooping(Span<byte> samples)
    {
        int at = Read(samples);
        while (at < samples.Length)
        {
            // Reopened, because seeking to the start skips the first samples.
            reader.Dispose();
            reader = new VorbisReader(file);
            int length = Read(samples[at..]);
            // A freshly opened file that yields nothing would keep this loop running forever. The
            // buffer's length must be even, because a single byte left over also reads as nothing.
            if (length == 0)
                throw new InvalidDataException("The file holds no sound.");
            at += length;
        }
    }

    public void Dispose() => reader.Dispose();

    private int Read(Span<byte> samples)
    {
        int at = 0;
        while (at < samples.Length)
        {
            int count = reader.ReadSamples(numbers, 0, Math.Min(numbers.Length, (samples.Length - at) / 2));
            if (count == 0)
                break;
            // Without the clamp, a peak above 1 would overflow the 16 bits; 0.5 becomes 16383.
            for (int i = 0; i < count; i++, at += 2)
                BitConverter.TryWriteBytes(samples[at..], (short)(Math.Clamp(numbers[i], -1, 1) * short.MaxValue));
        }
        return at;
    }
}
