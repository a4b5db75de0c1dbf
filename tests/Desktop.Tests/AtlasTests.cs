using System.Buffers;

namespace Gemvault.Desktop.Tests;

[Collection(nameof(StudioThread))]
public class AtlasTests(StudioThread thread)
{
    /// <summary>Every few minutes the window gets another size, and with it all pictures do. Some are seen all the time, most of them now and then.</summary>
    [Fact]
    public void Pictures_need_the_same_room_after_hours_as_after_minutes()
    {
        var sheets = thread.Run(studio =>
        {
            using var atlas = new Atlas(studio.Device);
            var chance = new RandomSource(1);
            var seen = new List<int>();
            for (int window = 0; window < 40; window++)
            {
                float scale = chance.Float(0.3f, 1);
                var always = Enumerable.Range(0, 100).Select(_ => Put(atlas, chance, scale)).ToArray();
                for (int i = 0; i < 600; i++)
                {
                    for (int frame = 0; frame < 6; frame++)
                        atlas.NextFrame();
                    foreach (var patch in always)
                        patch.Seen = atlas.Frame;
                    Put(atlas, chance, scale);
                }
                seen.Add(atlas.Sheets);
            }
            return seen;
        });
        Assert.InRange(sheets.Max(), 1, 3);
    }

    private static Patch Put(Atlas atlas, RandomSource chance, float scale)
    {
        // Small ones are the most frequent.
        float side = 20 + 380 * MathF.Pow(chance.Float(), 2);
        var (width, height) = ((int)(side * scale * chance.Float(0.5f, 3)), (int)(side * scale));
        return atlas.Put(new Raster(ArrayPool<uint>.Shared.Rent(width * height), width, height, AtlasPage.Margin));
    }
}
