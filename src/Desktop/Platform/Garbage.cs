using SkiaSharp;

namespace Gemvault.Desktop;

/// <summary>Cleans up between two scenes, where a hitch is not seen.</summary>
public static class Garbage
{
    /// <summary>
    /// Collects the old scene's objects, which have lived long enough to be in the oldest generation. That must run in the background:
    /// it would hold up the sound's thread for longer than its buffer lasts.
    /// </summary>
    public static void Collect() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    /// <summary>Empties the rasterizer's cache, and gives freed memory back to the system.</summary>
    public static void Trim()
    {
        SKGraphics.PurgeResourceCache();
        NativeHeap.Trim();
    }
}
