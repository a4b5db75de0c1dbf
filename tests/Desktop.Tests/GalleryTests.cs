using System.Collections.Concurrent;
using Gemvault.Gallery;
using SkiaSharp;

namespace Gemvault.Desktop.Tests;

/// <summary>Every piece of the gallery is drawn once, without a window.</summary>
public class GalleryTests(GalleryTests.Thread thread) : IClassFixture<GalleryTests.Thread>
{
    public static TheoryData<string> Pieces => [.. Show.All.Select(show => show.Name)];

    [Theory, MemberData(nameof(Pieces))]
    public void Piece_draws_completely(string name)
    {
        var show = Show.All.First(show => show.Name == name);
        var (picture, complaints) = thread.Run(studio => studio.Draw(show, 540, 960));
        using (picture)
        {
            Assert.Empty(complaints);
            Assert.True(Colours(picture) > 5, "The picture is empty.");
        }
    }

    private static int Colours(SKBitmap picture)
    {
        var colours = new HashSet<SKColor>();
        for (int y = 0; y < picture.Height; y += 5)
            for (int x = 0; x < picture.Width; x += 5) colours.Add(picture.GetPixel(x, y));
        return colours.Count;
    }

    /// <summary>A graphics card is used from one thread only, whatever thread a test runs on.</summary>
    public sealed class Thread : IDisposable
    {
        private readonly BlockingCollection<Action<Studio>> work = [];
        private readonly System.Threading.Thread thread;

        public Thread()
        {
            thread = new System.Threading.Thread(Work);
            thread.Start();
        }

        public T Run<T>(Func<Studio, T> action)
        {
            var done = new TaskCompletionSource<T>();
            work.Add(studio =>
            {
                try
                {
                    done.SetResult(action(studio));
                }
                catch (Exception error)
                {
                    done.SetException(error);
                }
            });
            return done.Task.GetAwaiter().GetResult();
        }

        public void Dispose()
        {
            work.CompleteAdding();
            thread.Join();
        }

        private void Work()
        {
            using var studio = new Studio();
            foreach (var action in work.GetConsumingEnumerable()) action(studio);
        }
    }
}
