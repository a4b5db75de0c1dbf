/*
 * Tests how the atlas reuses space and how the picture cache frees a bundle. Both tests do their
 * drawing work inside thread.Run and return plain values, which are asserted outside it.
 */
namespace Gemvault.Desktop.Tests;

[Collection(nameof(StudioThread))]
public class AtlasTests(StudioThread thread)
{
    /// <summary>Simulates 40 window resizes. Some pictures are used in every frame, most only once.</summary>
    [DrawingFact]
    public void Pictures_need_the_same_space_after_hours_as_after_minutes()
    {
        var pages = thread.Run(studio =>
        {
            using var atlas = new Atlas(studio.Device);
            // The fixed seed repeats the same sizes on each run.
            var random = new RandomSource(1);
            var seen = new List<int>();
            for (int window = 0; window < 40; window++)
            {
                float scale = random.Float(0.3f, 1);
                var always = Enumerable.Range(0, 100).Select(_ => Put(atlas, random, scale)).ToArray();
                for (int i = 0; i < 600; i++)
                {
                    // Six frames pass per new picture, so a window lasts 600 × 6 = 3600 frames.
                    for (int frame = 0; frame < 6; frame++)
                        atlas.NextFrame();
                    // Marks the region as drawn in this frame; the one-off pictures are left to
                    // age.
                    foreach (var region in always)
                        region.LastUsedFrame = atlas.Frame;
                    Put(atlas, random, scale);
                }
                seen.Add(atlas.PageCount);
            }
            return seen;
        });
        // The maximum is checked, not the last count, so a temporary rise at the end of any window
        // fails too.
        Assert.InRange(pages.Max(), 1, 3);
    }

    [DrawingFact]
    public void Unloading_a_bundle_frees_its_pictures_and_no_others()
    {
        var freed = thread.Run(studio =>
        {
            using var atlas = new Atlas(studio.Device);
            using var cache = new PictureCache(Assets.Open());
            string[] names = ["areas/area_01_b1_0", "areas/area_02_b1_0"];
            foreach (string name in names)
                cache.Prepare(name, new(42, 38));
            cache.WaitForAll(atlas);
            var regions = names.Select(name => cache.Get(name)!.Find(42, 38, out _)!).ToArray();
            // The entry is a prefix of the first name only, so just that region should be freed.
            cache.Free(new AssetBundle { pictures = ["areas/area_01_b"] }, atlas);
            // Copies the flags before the atlas is disposed on leaving the lambda.
            return regions.Select(region => region.IsFreed).ToArray();
        });
        Assert.Equal([true, false], freed);
    }

    private static AtlasRegion Put(Atlas atlas, RandomSource random, float scale)
    {
        // Small ones are the most frequent.
        float side = 20 + 380 * MathF.Pow(random.Float(), 2);
        // For a draw of 0.5 the side is 20 + 380 × 0.25 = 115; at scale 0.5 the height is 57 and
        // the width 28 to 172.
        var (width, height) = ((int)(side * scale * random.Float(0.5f, 3)), (int)(side * scale));
        return atlas.Put(new Raster(width, height, AtlasPage.Margin));
    }
}
