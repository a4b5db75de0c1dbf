using Gemvault.Benchmarks;
using Gemvault.Desktop;
using Gemvault.Gallery;

NativeHeap.LimitReserves();

// Prints all benchmarks; with --memory 100, only the memory over that many levels. See docs/speed.md.
if (args is [Start.Option, var days])
    Start.Run(int.Parse(days));
else if (args is [Memory.Option, var levels])
    Memory.Measure(int.Parse(levels));
else
    MeasureAll();

static void MeasureAll()
{
    // The pages come first, while this process has run no more of the game than a player's has.
    new JitWarmUp(Studio.Assets).WaitForEnd();
    using var studio = new Studio();
    var game = new LateGame(studio);
    game.JoinAllEvents();
    studio.Painter.WaitForPictures();
    var openings = Pages.OpenAll(game);
    Pages.Print(openings);
    Frames.MeasureAll(game, openings);
    Saves.Measure();
    Start.MeasureAll();
    Steps.MeasureAll();
    BusyLevels.MeasureAll();
    Blasts.MeasureAll(studio);
    Lists.Measure(studio);
}
