using Gemvault.App;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Testing.Days;

namespace Gemvault.Home.Tests;

/// <summary>Runs alone: beside other tests, .NET takes long to optimise the code, and until then it can allocate more.</summary>
[CollectionDefinition(nameof(RestingHomeTests), DisableParallelization = true), Collection(nameof(RestingHomeTests))]
public class RestingHomeTests
{
    private const int FramesPerRound = 20 * Stage.StepsPerSecond;
    private const int MostRounds = 60;

    [Fact]
    public void Home_with_all_events_allocates_nothing_but_the_new_texts_of_its_countdowns()
    {
        var (disk, clock) = Day40.Read();
        var game = new Driver(data: disk, clock: clock);
        DesktopKit.Attach();
        Boot.Start(game.Stage);
        Day40.ClosePopups(game);
        Day40.JoinAllEvents();
        game.Stage.Scenes.Load(HomeScene.SceneName);
        game.Step(2);
        Day40.ClosePopups(game);
        game.Seconds(RestingFrame.SecondsToSettle);

        // Now and then a robot scores and saves the game, or a button rocks for the first time. Right after the other tests, the code may also
        // still be optimised. Real garbage comes in every round.
        long garbage = BytesBeyondNewTexts(game);
        for (int round = 1; garbage > 0 && round < MostRounds; round++)
        {
            Thread.Sleep(100);
            garbage = BytesBeyondNewTexts(game);
        }
        if (garbage > 0)
            Assert.Fail($"{garbage} bytes of garbage, also from these buttons: {string.Join(", ", Sources(game, garbage))}");
    }

    /// <summary>The buttons without which a round allocates less.</summary>
    private static string[] Sources(Driver game, long garbage)
    {
        var buttons = game.Stage.Root.SelfAndDescendants().OfType<ButtonBase>().Where(button => button.IsShown).ToArray();
        return [.. buttons.Where(button => BytesWithout(button) < garbage).Select(button => button.GetType().Name)];

        long BytesWithout(Node button)
        {
            button.IsActive = false;
            long bytes = BytesBeyondNewTexts(game);
            button.IsActive = true;
            return bytes;
        }
    }

    private static long BytesBeyondNewTexts(Driver game)
    {
        var frames = RestingFrame.Measure(game, FramesPerRound, game.Stage.Step);
        Assert.Contains(frames, frame => frame.NewTexts.Length > 0);
        return frames.Sum(frame => Math.Max(0, frame.Garbage - frame.NewTexts.Sum(SizeOf)));
    }

    /// <summary>A string takes 22 bytes and two for each character, rounded up to a multiple of eight.</summary>
    private static int SizeOf(string text) => (22 + 2 * text.Length + 7) / 8 * 8;
}
