/*
 * Plays levels in a game that has been through its pages once, and prints a line of memory figures
 * after every ten. Measure sets up the studio, the game and the speaker, then hands over to Play.
 * Play adds this node to the stage, so that LateStep runs along with the person's play, draws the
 * frames and fills the lists of pauses and scene changes. Play summarizes those lists at the end,
 * after it has taken the node out again.
 */
using System.Diagnostics;
using Gemvault.Desktop;
using Gemvault.Gallery;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Testing.Days;

namespace Gemvault.Benchmarks;

/// <summary>Lets a <see cref="Person"/> play level after level, and prints the resident memory and the garbage collector's pauses.</summary>
public sealed class Memory(LateGame game) : Node, ILateStep
{
    public const string Option = "--memory";

    private const int TriesPerLine = 10;
    private const int StepsPerDrawingInPlay = 10;
    private const double SoundBufferMilliseconds = 23;
    private const int Megabyte = 1 << 20;

    private readonly List<double> pauses = [];
    private readonly List<double> sceneChanges = [];
    private Scene? scene;
    private long lastCollection;
    private int blockingCollections;

    public static void Measure(int tries)
    {
        new JitWarmUp(Studio.Assets).WaitForEnd();
        using var studio = new Studio();
        var game = new LateGame(studio);
        // It holds the decoded effects.
        using var speaker = new Speaker(Studio.Assets, usesDevice: false);
        speaker.Update(game.Driver.Stage.Log);
        new Memory(game).Play(tries);
    }

    public void LateStep()
    {
        // An open popup counts as out of play, so its frames are all drawn, while play itself is
        // drawn in one step out of ten.
        bool isInPlay = Stage!.Find<GameManager>() is not null && !PopupManager.IsOpen;
        if (!isInPlay || Stage.Clock.Frame % StepsPerDrawingInPlay == 0)
            game.Draw();
        // The field is null at first, so the first step with an active scene counts as a change
        // too and adds a sample.
        if (scene != Stage.Scenes.Active)
        {
            sceneChanges.Add(Cost.OnThread(Garbage.Collect));
            Garbage.Trim();
        }
        scene = Stage.Scenes.Active;
        // Collections of higher generations also raise the count of generation 0, so this one
        // comparison notices them all. The field holds a count, not a time.
        if (lastCollection == GC.CollectionCount(0))
            return;
        lastCollection = GC.CollectionCount(0);
        var collection = GC.GetGCMemoryInfo();
        // A background collection can pause twice; the longer pause is the one that a player could
        // notice.
        pauses.Add(collection.PauseDurations.ToArray().Max().TotalMilliseconds);
        if (collection is { Generation: 2, Concurrent: false })
            blockingCollections++;
    }

    private void Play(int tries)
    {
        Console.WriteLine($"Memory in MB at {LateGame.Width} x {LateGame.Height} (under 450):  resident  textures  managed heap");
        game.JoinAllEvents();
        Print("at home");
        Pages.OpenAll(game);
        Print("after every page");
        game.Driver.Stage.Root.Children.Add(this);
        var person = SingleTry.NewPerson(game.Driver, 1, new Sights());
        // Only full groups of ten are played: 25 tries give two lines and 20 levels.
        for (int played = TriesPerLine; played <= tries; played += TriesPerLine)
        {
            person.SitDown(TriesPerLine);
            while (!person.IsDone)
                person.Act();
            Print($"after {played} levels");
        }
        // Without this, LateStep would go on adding samples while the pages are opened again.
        Destroy();
        Pages.OpenAll(game);
        Print("after every page again");
        Console.WriteLine($"  {"at most", -40} {Process.GetCurrentProcess().PeakWorkingSet64 / Megabyte, 8}");
        Console.WriteLine(
            $"{pauses.Count} collections paused all threads for {pauses.Median():0.0} ms of real time, at most {pauses.Max():0.0} ms."
        );
        Console.WriteLine(
            $"{pauses.Count(pause => pause > SoundBufferMilliseconds)} outlasted the sound's buffer; {blockingCollections} blocked for the whole heap."
        );
        Console.WriteLine(
            $"Those between scenes took {sceneChanges.Median():0.0} ms of processor time, at most {sceneChanges.Max():0.0} ms."
        );
    }

    private void Print(string moment)
    {
        long resident = Environment.WorkingSet;
        long textures = game.Studio.Painter.TextureBytes;
        // The runtime records this figure at a collection, so the column stands still between two
        // of them.
        long heap = GC.GetGCMemoryInfo().TotalCommittedBytes;
        Console.WriteLine($"  {moment, -40} {resident / Megabyte, 8} {textures / Megabyte, 9} {heap / Megabyte, 13}");
    }
}
