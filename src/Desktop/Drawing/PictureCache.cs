using System.Diagnostics;
using System.Numerics;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Caches pictures at their size on screen, and has <see cref="RasterWorkers"/> rasterize missing sizes.</summary>
public sealed class PictureCache(Assets assets) : IDisposable
{
    private const int MaxSide = 4000;
    private const int MaxSideInMotion = 1024;
    private const int BigArea = 512 * 512;
    private const int PreviewDivisor = 6;
    private const int FramesToSettle = 30;
    private const int UploadedPixelsPerFrame = 256 * 256;

    /// <summary>An image may be stretched while it has at least this fraction of the pixels needed along each side.</summary>
    internal const float MinResolution = 0.8f;

    private readonly Dictionary<(string Name, bool Repeats), Picture?> pictures = [];
    private readonly RasterWorkers workers = new();

    /// <summary>Finished jobs that wait for their upload.</summary>
    private readonly List<(RasterJob Job, Raster? Raster)> finished = [];

    /// <summary>What this frame should show and has in no size. Each picture is waited for in one frame only.</summary>
    private readonly HashSet<Picture> missing = [];
    private string[] preloadedFolders = [];
    private float scale;
    private long frame;
    private long settled;
    private int pendingCount;

    /// <summary>The real time that all frames so far have waited for pictures.</summary>
    public TimeSpan TimeWaited { get; private set; }

    /// <summary>Looks a picture up by name; null if there is no such file. Tiled pictures are cached separately.</summary>
    public Picture? Get(string name, bool repeats = false)
    {
        if (pictures.TryGetValue((name, repeats), out var picture))
            return picture;
        if (assets.Picture(name) is { } info)
            picture = new Picture(assets.PathOf($"art/{name}.svg"), info, repeats, isSoft: name.StartsWith("fx/"));
        pictures[(name, repeats)] = picture;
        return picture;
    }

    /// <summary>
    /// Returns the best cached region, and requests a better one if needed: the exact size for a still picture, the unscaled size
    /// for one that is being scaled. One that is not in view is rasterized when the workers have nothing else to do.
    /// </summary>
    public AtlasRegion? Find(Picture picture, Vector2 size, Vector2 restingSize, bool isStill, bool isInView)
    {
        isStill &= !picture.IsSoft;
        // An effect scaled far beyond its usual size does not need full resolution.
        if (!isStill && restingSize.X < MinResolution * size.X)
            size *= MathF.Min(1, MaxSideInMotion / MathF.Max(size.X, size.Y));
        var (width, height) = ToPixels(size);
        var found = picture.Find(width, height, out bool isExact);
        if (!isExact && (isStill || found is null || !IsEnough(new Vector2(found.Area.Width, found.Area.Height), size)))
        {
            if (!isStill)
                (width, height) = ToPixels(IsEnough(restingSize, size) ? restingSize : RoundUpGrowth(restingSize, size));
            // A large picture takes a while, so a small preview is rasterized first.
            if (found is null && isInView && width * height > BigArea)
                Draw(picture, width / PreviewDivisor, height / PreviewDivisor);
            Draw(picture, width, height, isUrgent: isInView);
        }
        if (found is null && isInView && picture.IsValid && picture.MissedSince(frame) == frame)
            missing.Add(picture);
        return found;
    }

    /// <summary>Requests a picture that will be needed soon.</summary>
    public void Prepare(string name, Vector2 size)
    {
        var (width, height) = ToPixels(size);
        if (Get(name) is { } picture)
            Draw(picture, width, height);
    }

    /// <summary>Preloads and pins the small pictures of these folders, so that none is missing when it is first shown.</summary>
    public void Preload(string[] folders, float pixelsPerUnit)
    {
        preloadedFolders = folders;
        scale = pixelsPerUnit;
        foreach (string folder in folders)
            PrepareAll(folder);
    }

    /// <summary>Has the files of these folders parsed while the workers are idle. That takes longer than drawing them.</summary>
    public void ParseAhead(string[] folders)
    {
        foreach (string folder in folders)
        foreach (string name in assets.List($"art/{folder}"))
            if (Get($"{folder}/{name}") is { } picture)
                workers.ParseLater(picture);
    }

    /// <summary>Begins a frame. Once a new window size has settled, preloads the pictures again at the new scale.</summary>
    public void NextFrame(Atlas atlas, float pixelsPerUnit)
    {
        frame++;
        missing.Clear();
        UploadSome(atlas);
        if (MathF.Abs(pixelsPerUnit - scale) > 1e-4f)
        {
            scale = pixelsPerUnit;
            settled = frame + FramesToSettle;
        }
        if (frame != settled)
            return;
        atlas.Trim();
        Preload(preloadedFolders, scale);
    }

    /// <summary>Waits up to <paramref name="timeout"/> for the pictures that this frame lacks; false if it lacks none.</summary>
    public bool WaitForMissing(Atlas atlas, TimeSpan timeout)
    {
        if (missing.Count == 0)
            return false;
        long start = Stopwatch.GetTimestamp();
        for (int next = 0; missing.Count > 0; )
        {
            if (next == finished.Count && !TakeFinished(timeout - Stopwatch.GetElapsedTime(start)))
                break;
            if (missing.Remove(finished[next].Job.Picture))
                Upload(next, atlas);
            else
                next++;
        }
        TimeWaited += Stopwatch.GetElapsedTime(start);
        return true;

        bool TakeFinished(TimeSpan left)
        {
            if (!workers.TryTake(left > TimeSpan.Zero ? left : TimeSpan.Zero, out var done))
                return false;
            finished.Add(done);
            return true;
        }
    }

    /// <summary>Blocks until all requested pictures are uploaded.</summary>
    public void WaitForAll(Atlas atlas)
    {
        while (pendingCount > 0)
        {
            if (finished.Count == 0 && workers.TryTake(Timeout.InfiniteTimeSpan, out var done))
                finished.Add(done);
            Upload(0, atlas);
        }
    }

    /// <summary>Frees the pictures of a bundle that has been unloaded.</summary>
    public void Free(AssetBundle bundle, Atlas atlas)
    {
        foreach (var (key, picture) in pictures)
            if (bundle.Owns(key.Name))
                picture?.Free(atlas);
    }

    public void Dispose() => workers.Dispose();

    private void PrepareAll(string folder)
    {
        foreach (string name in assets.List($"art/{folder}"))
        {
            // The helper wears a hat only on the page of an event or offer, so hats load with that page.
            if (folder == "helper" && name.StartsWith("hat_"))
                continue;
            if (Get($"{folder}/{name}") is not { } picture)
                continue;
            var (width, height) = ToPixels(picture.Info.Size * scale);
            if (!Atlas.IsSmall(width + 2 * AtlasPage.Margin, height + 2 * AtlasPage.Margin))
                continue;
            picture.Preload(width, height);
            pendingCount++;
            workers.Add(new RasterJob(picture, width, height, IsUrgent: false));
        }
    }

    /// <summary>Uploads a frame's share of the finished pictures, so that many at once cause no hitch.</summary>
    private void UploadSome(Atlas atlas)
    {
        while (workers.TryTake(TimeSpan.Zero, out var done))
            finished.Add(done);
        for (int pixels = 0; finished.Count > 0 && pixels < UploadedPixelsPerFrame; )
        {
            // What is in view goes first, or it would stay blurred behind hundreds of preloaded pictures.
            int next = Math.Max(0, finished.FindIndex(done => done.Job.IsUrgent));
            pixels += finished[next].Job.Width * finished[next].Job.Height;
            Upload(next, atlas);
        }
    }

    private void Upload(int index, Atlas atlas)
    {
        var (job, raster) = finished[index];
        finished.RemoveAt(index);
        pendingCount--;
        job.Picture.Receive(job, raster, atlas);
    }

    private void Draw(Picture picture, int width, int height, bool isUrgent = true)
    {
        if (!picture.MarkPending(width, height, isUrgent))
            return;
        pendingCount++;
        workers.Add(new RasterJob(picture, width, height, isUrgent));
    }

    /// <summary>Rounds a growing size up in steps of 1.5, so that it is not rasterized again in every frame.</summary>
    private static Vector2 RoundUpGrowth(Vector2 restingSize, Vector2 size)
    {
        float growth = MathF.Max(size.X / restingSize.X, size.Y / restingSize.Y);
        float more = MathF.Pow(1.5f, MathF.Ceiling(MathF.Log(growth, 1.5f))) / growth;
        return size * MathF.Max(1, MathF.Min(more, MaxSideInMotion / MathF.Max(size.X, size.Y)));
    }

    /// <summary>Whether a picture of one size can be stretched to another without looking coarse.</summary>
    private static bool IsEnough(Vector2 size, Vector2 wanted) => size.X >= MinResolution * wanted.X && size.Y >= MinResolution * wanted.Y;

    private static (int, int) ToPixels(Vector2 size) =>
        (Math.Clamp((int)MathF.Round(size.X), 1, MaxSide), Math.Clamp((int)MathF.Round(size.Y), 1, MaxSide));
}
