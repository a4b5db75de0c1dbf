/*
 * Times single steps of several synthetic scenes and prints milliseconds and allocated bytes per
 * step. Each scene is built by a callback on its own new Driver, and building is not timed.
 * Measure is for scenes that run by themselves; MeasureWith also takes an action from the callback
 * and runs it after each step, inside the timing.
 */
using System.Diagnostics;
using System.Numerics;

namespace Gemvault.Benchmarks;

/// <summary>Measures the time and allocations of a step, without a window.</summary>
public static class Steps
{
    public static void MeasureAll()
    {
        Measure(
            "1,000 moving nodes",
            driver =>
            {
                for (int i = 0; i < 1000; i++)
                {
                    // Each parent brings two sprites, so 1,000 movements carry 3,000 nodes.
                    var node = new Node { Children = { new Sprite("pieces/red"), new Sprite("pieces/blue") } };
                    driver.Stage.Root.Children.Add(node);
                    node.MoveTo(new Vector2(i, 100), 1).Loop(-1, true);
                }
            }
        );

        Measure(
            "5,000 waiting flows",
            driver =>
            {
                // Nothing sets this to true, so the 2,500 odd flows keep waiting for their
                // condition during the whole run, next to 2,500 even ones that wait for a delay.
                bool isOver = false;
                async Flow Wait(int i)
                {
                    if (i % 2 == 0)
                        await Flow.Delay(1000);
                    else
                        await Flow.Until(() => isOver);
                }
                for (int i = 0; i < 5000; i++)
                    Flow.Run(Wait(i));
            }
        );

        Measure(
            "200 swaying puppets",
            driver =>
            {
                for (int i = 0; i < 200; i++)
                {
                    var crate = new Puppet("obstacles/crate_4");
                    driver.Stage.Root.Children.Add(crate);
                    crate.Play(Motion.Sway, loop: true);
                }
            }
        );

        Measure(
            "the dog",
            driver =>
            {
                var dog = new Puppet("character/helper");
                driver.Stage.Root.Children.Add(dog);
                dog.Play("worried", loop: true);
            }
        );

        Measure(
            "20 trails, 600 particles",
            driver =>
            {
                for (int i = 0; i < 20; i++)
                    driver.Stage.Root.Children.Add(new Particles("trail"));
            }
        );

        // Nine rows of nine cells, which the two draws of random.Int(9) below rely on.
        const string Field = "?????????\n?????????\n?????????\n?????????\n?????????\n?????????\n?????????\n?????????\n?????????";

        Measure("a board at rest", driver => new BoardFixture(Field, "RYBGP", driver: driver).Settle());

        MeasureWith(
            "a board in play",
            driver =>
            {
                var board = new BoardFixture(Field, "RYBGP", driver: driver);
                // The fixed seed repeats the same sequence of hits, which keeps runs comparable.
                var random = new RandomSource(1);
                return () =>
                {
                    // Some piece bursts every few frames, so that the others never come to rest.
                    var cell = new Gemvault.Board.GridPosition(random.Int(9), random.Int(9));
                    // The cell is drawn before this test, so two numbers are used up even in steps
                    // without a hit. About one step in six hits, some eight in a round of 50.
                    if (random.Int(6) == 0)
                        board.Board.DamageSlot(
                            Gemvault.Board.GridDamage.NewDamage(true, true, Gemvault.Board.GridDamageType.Powerup),
                            cell
                        );
                };
            }
        );

        MeasureWith(
            "collecting 3,000 nodes to draw",
            driver =>
            {
                var list = new DrawList();
                for (int i = 0; i < 1000; i++)
                {
                    // Layers run from 2 to 6 and orders from 0 to 6. As 5 and 7 share no factor,
                    // all 35 pairs occur, and neighbours in the tree differ in both.
                    var node = new Node
                    {
                        Layer = (Layer)(i % 5 + 2),
                        Order = i % 7,
                        Children = { new Sprite("pieces/red"), new Sprite("pieces/blue") },
                    };
                    driver.Stage.Root.Children.Add(node);
                }
                // The list is created once and reused, so its first growth falls into the warm-up.
                // The printed time is that of a step plus the collecting.
                return () => list.Collect(driver.Stage.Root);
            }
        );
    }

    private static void Measure(string name, Action<Driver> build) =>
        MeasureWith(
            name,
            driver =>
            {
                build(driver);
                return () => { };
            }
        );

    private static void MeasureWith(string name, Func<Driver, Action> build)
    {
        var driver = new Driver();
        var extra = build(driver);
        // These steps are not timed; they take the first compilation and the growth of buffers out
        // of the result.
        Run(200);
        double best = double.MaxValue;
        // Read after the warm-up, and for this thread only: what other threads allocate does not
        // show.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int round = 0; round < 20; round++)
        {
            long start = Stopwatch.GetTimestamp();
            Run(50);
            // The best round's average is kept, since other load on the machine can only make a
            // round slower.
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds / 50);
        }
        // 20 rounds of 50 steps make the 1,000. The division drops fractions, so fewer than 1,000
        // bytes in the whole run print as 0.
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / 1000;
        Console.WriteLine($"{name, -34} {best, 8:0.000} ms {bytes, 8} bytes");

        void Run(int steps)
        {
            for (int i = 0; i < steps; i++)
            {
                driver.Step();
                extra();
            }
        }
    }
}
