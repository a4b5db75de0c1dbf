using System.Runtime.InteropServices;
using SkiaSharp;

namespace Gemvault.Desktop;

/// <summary>Cleans up between two scenes, where a hitch is not seen.</summary>
public static unsafe class Garbage
{
    private const int TrimThresholdOption = -1;
    private const int MapThresholdOption = -3;
    private const int Megabyte = 1 << 20;

    // The GNU C library keeps freed memory, such as that of large pictures, unless it is told otherwise. Others lack these functions.
    private static readonly delegate* unmanaged<nuint, int> trim = (delegate* unmanaged<nuint, int>)Export("malloc_trim");
    private static readonly delegate* unmanaged<int, int, int> setOption = (delegate* unmanaged<int, int, int>)Export("mallopt");

    /// <summary>Keeps each rasterizing thread from holding on to the most memory it ever needed. Call it once, at the start.</summary>
    public static void LimitReserves()
    {
        if (setOption is null)
            return;
        setOption(TrimThresholdOption, 2 * Megabyte);
        setOption(MapThresholdOption, 4 * Megabyte);
    }

    /// <summary>
    /// Collects the old scene's objects, which have lived long enough to be in the oldest generation. That must run in the background:
    /// it would hold up the sound's thread for longer than its buffer lasts.
    /// </summary>
    public static void Collect() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    /// <summary>Empties the rasterizer's cache, and gives freed memory back to the system.</summary>
    public static void Trim()
    {
        SKGraphics.PurgeResourceCache();
        if (trim is not null)
            trim(0);
    }

    private static nint Export(string name) => NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), name, out nint address) ? address : 0;
}
