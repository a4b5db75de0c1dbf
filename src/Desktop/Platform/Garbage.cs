using System.Runtime.InteropServices;
using SkiaSharp;

namespace Gemvault.Desktop;

/// <summary>Cleans up between two scenes, where a hitch is not seen.</summary>
public static unsafe class Garbage
{
    /// <summary>The GNU C library keeps freed memory, such as that of large pictures, until this is called. Others lack it.</summary>
    private static readonly delegate* unmanaged<nuint, int> trim = NativeLibrary.TryGetExport(
        NativeLibrary.GetMainProgramHandle(),
        "malloc_trim",
        out nint address
    )
        ? (delegate* unmanaged<nuint, int>)address
        : null;

    /// <summary>
    /// Collects the old scene's objects. If the runtime makes this a collection of the whole heap, that must run in the background: it
    /// would hold up the sound's thread for longer than its buffer lasts.
    /// </summary>
    public static void Collect() => GC.Collect(1, GCCollectionMode.Forced, blocking: false);

    /// <summary>Empties the rasterizer's cache, and gives freed memory back to the system.</summary>
    public static void Trim()
    {
        SKGraphics.PurgeResourceCache();
        if (trim is not null)
            trim(0);
    }
}
