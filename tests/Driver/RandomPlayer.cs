using System.Text;

namespace Gemvault.Testing;

/// <summary>
/// A monkey tester: taps, drags and presses the back key at random. No error may be logged, and the game must always return to a
/// state in which the player can go on.
/// </summary>
/// <param name="driver">The game that it plays.</param>
/// <param name="canGoOn">True whenever the player can do something that has an effect.</param>
/// <param name="seed">Another seed plays another game; the same one plays the same again.</param>
public sealed class RandomPlayer(Driver driver, Func<bool> canGoOn, ulong seed = 1)
{
    private const int RecentPressCount = 25;
    private const int CheckEvery = 20;

    private readonly RandomSource random = new(seed);
    private readonly Queue<string> recentPresses = new();

    /// <summary>Called before every press with the player's random source; it returns what it did, for the failure message.</summary>
    public Func<RandomSource, string?>? Before { get; init; }

    /// <summary>The seconds for which the game may take no input.</summary>
    public float LongestWait { get; init; } = 20;

    /// <summary>Presses so many times; on a failure it throws with the latest presses in the message.</summary>
    public void Play(int presses)
    {
        int errors = driver.Stage.Log.Errors;
        for (int i = 0; i < presses; i++)
        {
            if (Before?.Invoke(random) is { } done)
                Remember(done);
            Remember(Press());
            driver.Step(random.Chance(0.2f) ? random.Int(40) : random.Int(8));
            if (driver.Stage.Log.Errors > errors)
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
        driver.Tap(position);
        return $"Tap {target}";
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
        var node = random.Pick(touchable);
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
