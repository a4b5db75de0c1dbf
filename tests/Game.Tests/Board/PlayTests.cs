/*
 * Plays random boards on several threads at once and then some of them again alone, to show that
 * boards do not disturb each other and that a seed fixes the whole game. Each thread stores the
 * end of its games under their seeds, and the test compares these with the later runs. State that
 * leaked from one thread to another would show as a different end.
 */
using System.Collections.Concurrent;

namespace Gemvault.Board.Tests;

public class PlayTests
{
    private const int Threads = 8;
    private const int BoardsEach = 3;
    private const int Moves = 10;

    [Fact]
    public void Random_boards_never_get_stuck_and_play_the_same_again_beside_others()
    {
        var ends = new ConcurrentDictionary<ulong, string>();
        var problems = new ConcurrentBag<Exception>();
        var threads = Enumerable
            .Range(0, Threads)
            .Select(thread => new Thread(() =>
            {
                try
                {
                    // Gives each game a seed of its own: thread 2 plays the seeds 6, 7 and 8.
                    for (int i = 0; i < BoardsEach; i++)
                        ends[(ulong)(thread * BoardsEach + i)] = End((ulong)(thread * BoardsEach + i));
                }
                catch (Exception problem)
                {
                    // An exception that leaves a thread would end the whole test process, so it is
                    // kept and reported after all threads are done.
                    problems.Add(problem);
                }
            }))
            .ToArray();
        foreach (var thread in threads)
            thread.Start();
        foreach (var thread in threads)
            thread.Join();
        Assert.Empty(problems);
        for (ulong seed = 0; seed < 4; seed++)
            Assert.Equal(End(seed), ends[seed]);
    }

    private static string End(ulong seed)
    {
        var player = new BoardPlayer(seed);
        player.Play(Moves);
        // The frame count is part of the result, so a game that reaches the same board in a
        // different time is noticed too.
        return $"{player.Fixture.Stage.Clock.Frame}\n{player.Fixture.Rows}";
    }
}
