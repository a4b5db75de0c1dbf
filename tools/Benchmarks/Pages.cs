/*
 * Opens popup pages one by one in a running game and records for each the worst frame, the work of
 * other threads, the wait for pictures and the number of quads. OpenAll compiles the shaders
 * first, opens the home pages, enters a level for the pages that belong there, and returns home.
 * Open leaves the game without the popup and with its pictures finished, so that the next page
 * starts from the same state. Print turns the resulting list into three rankings.
 */
using Gemvault.Desktop;
using Gemvault.Interface;
using Microsoft.Xna.Framework.Graphics;
using Blend = Gemvault.Engine.Blend;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Benchmarks;

/// <summary>Opens every registered page for the first time, and measures the slowest frame until it stands.</summary>
public static class Pages
{
    private const double Bound = 8;
    private const int FramesToOpen = 20;
    private const int FramesToRead = 60;

    /// <summary>
    /// These are opened inside a level rather than at home. A new page of this sort has to be
    /// listed here, or OpenAll opens it at home.
    /// </summary>
    private static readonly string[] levelPages = ["QuitPopup", "RevivePopup", "RetryPopup", "SuccessPopup", "SuccessChampPopup"];
    /// <summary>
    /// OpenAll leaves these out altogether.
    /// </summary>
    private static readonly string[] loadingPages = ["LoadScenePopup", "EUDealPopup"];

    /// <param name="Slowest">The game's thread in the slowest frame.</param>
    /// <param name="Rasterizing">The other threads in the frame that waited longest for them.</param>
    /// <param name="Waited">The longest that a frame waited for pictures, in real time.</param>
    public sealed record Opening(string Page, double Slowest, double Rasterizing, double Waited, int Sprites);

    public static List<Opening> OpenAll(LateGame game)
    {
        CompileShaders(game.Studio.Device);
        string[] homePages = [.. PopupPages.Instance.Ids.Except(levelPages).Except(loadingPages)];
        // The collection expression runs the lazy query at once, so all home pages are done before
        // the level is entered.
        List<Opening> openings = [.. homePages.Select(page => Open(game, page))];
        game.EnterLevel(100);
        openings.AddRange(levelPages.Select(page => Open(game, page)));
        game.GoHome();
        return openings;
    }

    public static void Print(List<Opening> openings)
    {
        int over = openings.Count(opening => opening.Slowest > Bound);
        Console.WriteLine($"The slowest frame in opening each of {openings.Count} pages (at most {Bound} ms; {over} are over):");
        // Every page over the bound is listed, and at least three: with none over it prints 3,
        // with seven over it prints 7.
        PrintWorst(openings, opening => opening.Slowest, Math.Max(3, over));
        double timeout = Window.FrameTimeout.TotalMilliseconds;
        int holes = openings.Count(opening => opening.Waited > timeout);
        Console.WriteLine($"A frame's longest wait for pictures, in real time (after {timeout} ms it shows a hole; {holes} are over):");
        PrintWorst(openings, opening => opening.Waited, Math.Max(3, holes));
        Console.WriteLine("The processor time of the other threads in one frame:");
        PrintWorst(openings, opening => opening.Rasterizing, 3);
    }

    private static void PrintWorst(List<Opening> openings, Func<Opening, double> time, int count)
    {
        Console.WriteLine($"  {"the median page", -32} {openings.Select(time).Median(), 7:0.0} ms");
        foreach (var opening in openings.OrderByDescending(time).Take(count))
            Console.WriteLine($"  {opening.Page, -32} {time(opening), 7:0.0} ms");
    }

    private static Opening Open(LateGame game, string page)
    {
        double slowest = 0;
        double rasterizing = 0;
        double waited = 0;
        for (int frame = 0; frame < FramesToOpen; frame++)
        {
            // Frame 0 times the call that shows the page instead of a step; the other 19 time a
            // step of the stage.
            double step = Cost.OnThread(frame == 0 ? () => PopupManager.Show(page) : game.Driver.Stage.Step);
            double drawing = 0;
            var waitedBefore = game.Studio.Pictures.TimeWaited;
            // The inner measurement covers this thread and the outer one all threads during the
            // same drawing. If they give 5 and 12 ms, the other threads took 7.
            double all = Cost.OnAllThreads(() => drawing = Cost.OnThread(game.Draw));
            // Step and drawing are added within one frame before the maximum is taken. Frames of 3
            // + 4 and 6 + 0.5 ms give 7, where separate maxima would give 10.
            slowest = Math.Max(slowest, step + drawing);
            rasterizing = Math.Max(rasterizing, all - drawing);
            // TimeWaited is a running total, so the frame's share is the difference from the value
            // read just before drawing.
            waited = Math.Max(waited, (game.Studio.Pictures.TimeWaited - waitedBefore).TotalMilliseconds);
        }
        // These frames are not timed; they let the page run on before its quads are counted.
        for (int frame = 0; frame < FramesToRead; frame++)
            game.Frame();
        int sprites = Frames.Quads(game.Driver.Stage).Count();
        // The way back home starts only once the popup manager has finished its own work.
        game.Driver.Until(() => !PopupManager.IsBusy);
        game.Driver.Await(PopupManager.BackToHome());
        game.Driver.Seconds(0.5f);
        game.Draw();
        // Picture work left over from this page would otherwise count among the other threads'
        // time of the next one.
        game.Studio.Painter.WaitForPictures();
        return new(page, slowest, rasterizing, waited, sprites);
    }

    /// <summary>
    /// A software renderer spends some 30 ms on compiling a shader for each new mix of blend state, sampler, texture and target. That is
    /// not the cost of the page that happens to use the mix first.
    /// </summary>
    private static void CompileShaders(GraphicsDevice device)
    {
        using var batch = new Batch(device);
        using var powerOfTwo = new Texture2D(device, 4, 4);
        using var odd = new Texture2D(device, 5, 5);
        device.SetRenderTarget(null);
        batch.Clear(LateGame.Width, LateGame.Height);
        AddEveryMix();
        // The same mixes are added once more inside a group, because the target is part of what a
        // shader is compiled for.
        batch.BeginGroup();
        AddEveryMix();
        batch.EndGroup(1);
        batch.Flush(Gpu.Color.Black);
        device.Present();

        // Each blend is paired with both texture sizes, but the opaque and repeating variants only
        // with the normal blend. A mix that pages begin to use must be added here, or its
        // compilation counts against the first page that draws it.
        void AddEveryMix()
        {
            foreach (var blend in Enum.GetValues<Blend>())
            {
                Add(powerOfTwo, blend);
                Add(odd, blend);
            }
            Add(powerOfTwo, Blend.Normal, isOpaque: true);
            Add(odd, Blend.Normal, isOpaque: true);
            Add(odd, Blend.Normal, repeats: true);
            Add(odd, Blend.Normal, repeats: true, isOpaque: true);
        }

        void Add(Texture2D texture, Blend blend, bool repeats = false, bool isOpaque = false) =>
            batch.Add(texture, blend, null, At(0, 0), At(9, 0), At(9, 9), At(0, 9), repeats, isOpaque);

        static Corner At(float x, float y) => new(new(x, y), default, Gpu.Color.White);
    }
}
