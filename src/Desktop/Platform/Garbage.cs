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

    /// <summary>Collects the old scene's objects. Only the young generations, so that the sound's thread is not held up for long.</summary>
    public static void Collect() => GC.Collect(1);

    /// <summary>Empties the rasterizer's cache, and gives freed memory back to the system.</summary>
    public static void Trim()
    {
        SKGraphics.PurgeResourceCache();
        if (trim is not null)
            trim(0);
    }
}
