using System.Runtime.InteropServices;

namespace Gemvault.Desktop;

/// <summary>
/// Makes the GNU C library give freed memory, such as that of large pictures, back to the system. Other C libraries need no such help.
/// </summary>
public static unsafe class NativeHeap
{
    private const int TrimThresholdOption = -1;
    private const int MapThresholdOption = -3;
    private const int Megabyte = 1 << 20;

    /// <summary>Below this much resident memory, freed memory is kept: it is quicker to use again than fresh memory.</summary>
    private const long HighWaterMark = 380 * Megabyte;
    private const int WatchMilliseconds = 250;
    private const string MemoryFile = "/proc/self/statm";

    private static readonly delegate* unmanaged<nuint, int> trim = (delegate* unmanaged<nuint, int>)Export("malloc_trim");
    private static readonly delegate* unmanaged<int, int, int> setOption = (delegate* unmanaged<int, int, int>)Export("mallopt");

    /// <summary>Limits the freed memory that is kept from now on. Call it once, at the start.</summary>
    public static void LimitReserves()
    {
        if (setOption is null || !File.Exists(MemoryFile))
            return;
        // Or each rasterizing thread would hold on to the most memory it ever needed.
        setOption(TrimThresholdOption, 2 * Megabyte);
        setOption(MapThresholdOption, 4 * Megabyte);
        new Thread(Watch) { IsBackground = true, Name = nameof(NativeHeap) }.Start();
    }

    public static void Trim()
    {
        if (trim is not null)
            trim(0);
    }

    /// <summary>Reads the file itself, because <see cref="Environment.WorkingSet"/> makes garbage.</summary>
    private static void Watch()
    {
        using var file = File.OpenHandle(MemoryFile);
        Span<byte> text = stackalloc byte[64];
        long residentAfterTrim = 0;
        while (true)
        {
            Thread.Sleep(WatchMilliseconds);
            // A large window stays above the mark, and is trimmed only when it has grown.
            long resident = ReadResident(text);
            residentAfterTrim = Math.Min(residentAfterTrim, resident);
            if (resident < HighWaterMark || resident < residentAfterTrim + 8 * Megabyte)
                continue;
            Trim();
            residentAfterTrim = ReadResident(text);
        }

        // The second number is the resident memory in pages.
        long ReadResident(Span<byte> buffer)
        {
            RandomAccess.Read(file, buffer, fileOffset: 0);
            var rest = buffer[(buffer.IndexOf((byte)' ') + 1)..];
            return long.Parse(rest[..rest.IndexOf((byte)' ')]) * Environment.SystemPageSize;
        }
    }

    private static nint Export(string name) =>
        NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), name, out nint address) ? address : 0;
}
