/*
 * Draws the gallery entries one by one on the shared studio thread and checks that each gives no
 * complaints and a picture with some variety. The tests get only names and look up the entry
 * again, so two entries with one name would both test the first.
 */
using Gemvault.Gallery;
using SkiaSharp;

namespace Gemvault.Desktop.Tests;

/// <summary>Draws every gallery entry once, without a window.</summary>
[Collection(nameof(StudioThread))]
public class GalleryTests(StudioThread thread)
{
    public static TheoryData<string> Pieces => [.. Show.All.Select(show => show.Name)];

    [DrawingTheory, MemberData(nameof(Pieces))]
    public void Piece_draws_completely(string name)
    {
        var show = Show.All.First(show => show.Name == name);
        var (picture, complaints) = thread.Run(studio => studio.Draw(show, 270, 480));
        using (picture)
        {
            Assert.Empty(complaints);
            Assert.True(Colours(picture) > 5, "The picture is empty.");
        }
    }

    private static int Colours(SKBitmap picture)
    {
        // Looks at every fifth pixel both ways, 54 by 96 samples for a picture of 270 by 480,
        // which is enough to tell a drawing from a blank area.
        var colours = new HashSet<SKColor>();
        for (int y = 0; y < picture.Height; y += 5)
        for (int x = 0; x < picture.Width; x += 5)
            colours.Add(picture.GetPixel(x, y));
        return colours.Count;
    }
}
