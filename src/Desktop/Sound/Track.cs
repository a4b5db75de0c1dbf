using NVorbis;

namespace Gemvault.Desktop;

/// <summary>Reads a sound file as 16-bit samples.</summary>
public sealed class Track(string file) : IDisposable
{
    private VorbisReader reader = new(file);
    private readonly float[] numbers = new float[8192];

    public int Rate => reader.SampleRate;
    public int Channels => reader.Channels;

    /// <summary>The whole file.</summary>
    public byte[] ReadAll()
    {
        var samples = new byte[reader.TotalSamples * Channels * 2];
        int length = Read(samples);
        return length == samples.Length ? samples : samples[..length];
    }

    /// <summary>Fills the array, from the beginning again wherever the file ends.</summary>
    public void ReadOn(byte[] samples)
    {
        for (int at = Read(samples); at < samples.Length; at += Read(samples.AsSpan(at)))
        {
            // Going back to the start inside the open file would leave its first moment out.
            reader.Dispose();
            reader = new VorbisReader(file);
            if (reader.TotalSamples == 0)
                throw new InvalidDataException("The file is empty.");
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
            for (int i = 0; i < count; i++, at += 2)
                BitConverter.TryWriteBytes(samples[at..], (short)(Math.Clamp(numbers[i], -1, 1) * short.MaxValue));
        }
        return at;
    }
}
