using System.Text;
using Gemvault.Testing.Days;

namespace Gemvault.Testing;

/// <summary>
/// A monkey tester: taps, drags and presses the back key at random, hammers a button and holds one down. No error may be logged, and
/// the game must always return to a state in which the player can go on.
/// </summary>
/// <param name="driver">The game that it plays first.</param>
/// <param name="canGoOn">True whenever the player can do something that has an effect.</param>
/// <param name="seed">Another seed plays another game; the same one plays the same again.</param>
public sealed class RandomPlayer(Driver driver, Func<bool> canGoOn, ulong seed = 1)
{
    private const int RecentPressCount = 25;
    private const int CheckEvery = 20;

    /// <summary>The player prefers what is in reach, but also clicks where something lies behind another.</summary>
    private const int TargetsConsidered = 8;
    private const int MaxHeldSteps = 60;
    private const int MaxStepsAfterChange = 15;
    private const int StepsToStayNew = 60;

    private readonly RandomSource random = new(seed);
    private readonly Queue<string> recentPresses = new();
    private Driver driver = driver;

    /// <summary>What could be clicked a moment ago. The player prefers what has come since.</summary>
    private Node[] known = [];
    private long knownUntil;

    /// <summary>Called before every press with the player's random source; it returns what it did, for the failure message.</summary>
    public Func<RandomSource, string?>? Before { get; init; }

    /// <summary>The seconds for which the game may take no input.</summary>
    public float LongestWait { get; init; } = 20;

    /// <summary>The latest presses, one a line, for the message of a failure that shows later.</summary>
    public string RecentPresses => string.Join('\n', recentPresses);

    /// <summary>Goes on in another game, such as the same one after a restart.</summary>
    public void GoOnIn(Driver game)
    {
        driver = game;
        known = [];
        knownUntil = 0;
    }

    /// <summary>Presses so many times; on a failure it throws with the latest presses in the message.</summary>
    public void Play(int presses)
    {
        for (int i = 0; i < presses; i++)
        {
            if (Before?.Invoke(random) is { } done)
                Remember(done);
            Remember(Press());
            driver.Step(random.Chance(0.2f) ? random.Int(40) : random.Int(8));
            if (driver.Stage.Log.Errors > 0)
                throw Failure("An error was logged", i);
            if (i % CheckEvery == 0 && !ComesBack())
                throw Failure("The game does not go on", i);
        }
    }

    private string Press()
    {
        float kind = random.Float();
        if (kind < 0.1f)
        {
            driver.Press(Key.Back);
            return "Back key";
        }
        var (target, position) = PickTarget();
        if (kind < 0.25f)
        {
            var to = new Vector2(random.Float(-540, 540), random.Float(-960, 960));
            driver.Drag(position, to, random.Int(1, 12));
            return $"Drag {target} to {to}";
        }
        if (kind < 0.4f)
            return $"Hold {target} for {Hold(position)} steps";
        if (kind < 0.55f)
        {
            int clicks = random.Int(4, 20);
            for (int i = 0; i < clicks; i++)
            {
                driver.Tap(position);
                driver.Step(random.Int(4, 14));
            }
            return $"Hammer {target} {clicks} times";
        }
        driver.Tap(position);
        return $"Tap {target}";
    }

    /// <summary>Presses now, and releases soon after something new can be read, or when nothing comes.</summary>
    private int Hold(Vector2 position)
    {
        string[] texts = [.. driver.Texts];
        int steps = 0;
        driver.Stage.Input.Send(new InputEvent(InputKind.Down, position));
        for (int left = MaxHeldSteps; left > 0; left--, steps++)
        {
            driver.Step();
            if (left > MaxStepsAfterChange && driver.Texts.Except(texts).Any())
                left = random.IntInclusive(1, MaxStepsAfterChange);
        }
        driver.Stage.Input.Send(new InputEvent(InputKind.Up, position));
        driver.Step();
        return steps;
    }

    /// <summary>Mostly a touchable node, sometimes any position.</summary>
    private (string, Vector2) PickTarget()
    {
        var touchable = driver.Shown().Where(node => node.IsTouchable && node.Size.X < 1000).ToArray();
        if (touchable.Length == 0 || random.Chance(0.1f))
        {
            var position = new Vector2(random.Float(-540, 540), random.Float(-960, 960));
            return ($"{position}", position);
        }
        var news = touchable.Except(known).ToArray();
        if (driver.Stage.Clock.Frame >= knownUntil)
        {
            known = touchable;
            knownUntil = driver.Stage.Clock.Frame + StepsToStayNew;
        }
        if (news.Length > 0 && random.Chance(0.5f))
            touchable = news;
        random.Shuffle(touchable);
        var node = touchable.Take(TargetsConsidered).FirstOrDefault(NodeSearch.IsInReach) ?? touchable[0];
        return ($"{node} on {node.Parent}", node.ToWorld(node.Bounds.Center));
    }

    private bool ComesBack()
    {
        for (int left = (int)(LongestWait * Stage.StepsPerSecond); left > 0; left--)
        {
            if (canGoOn())
                return true;
            driver.Step();
        }
        return false;
    }

    private void Remember(string press)
    {
        if (recentPresses.Count == RecentPressCount)
            recentPresses.Dequeue();
        recentPresses.Enqueue($"{driver.Stage.Clock.Frame}: {press}");
    }

    private InvalidOperationException Failure(string what, int press)
    {
        var text = new StringBuilder($"{what} at press {press} (seed {seed}).\n");
        foreach (string line in recentPresses.Concat(driver.Errors))
            text.AppendLine(line);
        return new InvalidOperationException(text.AppendLine($"On the screen: {string.Join(" | ", driver.Texts)}").ToString());
    }
}
