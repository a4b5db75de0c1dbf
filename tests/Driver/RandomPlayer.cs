using System.Text;

namespace Gemvault.Testing;

/// <summary>
/// A player without a plan: taps, drags, and presses the back key, too fast and too slow. Whatever happens, nothing may go wrong
/// and the game must always come back to a state in which the player can go on.
/// </summary>
/// <param name="driver">The game that it plays.</param>
/// <param name="canGoOn">True whenever the player can do something that has an effect.</param>
/// <param name="seed">Another seed plays another game; the same one plays the same again.</param>
public sealed class RandomPlayer(Driver driver, Func<bool> canGoOn, ulong seed = 1)
{
    private const int Remembered = 25,
        CheckEvery = 20;
    private const float LongestWait = 20;

    private readonly RandomSource random = new(seed);
    private readonly Queue<string> lately = new();

    /// <summary>Called before every press, with the player's own dice; whatever it does is told with the presses by its answer.</summary>
    public Func<RandomSource, string?>? Before { get; init; }

    /// <summary>Presses so many times, and tells the last presses when something goes wrong.</summary>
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
                throw Problem("An error was logged", i);
            if (i % CheckEvery == 0 && !ComesBack())
                throw Problem("The game does not go on", i);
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
        var (target, place) = Somewhere();
        if (kind < 0.25f)
        {
            var to = new Vector2(random.Float(-540, 540), random.Float(-960, 960));
            driver.Drag(place, to, random.Int(1, 12));
            return $"Drag {target} to {to}";
        }
        driver.Tap(place);
        return $"Tap {target}";
    }

    /// <summary>Mostly a thing that can be touched, sometimes any place.</summary>
    private (string, Vector2) Somewhere()
    {
        var touchable = driver.Shown().Where(node => node.IsTouchable && node.Size.X < 1000).ToArray();
        if (touchable.Length == 0 || random.Chance(0.1f))
        {
            var place = new Vector2(random.Float(-540, 540), random.Float(-960, 960));
            return ($"{place}", place);
        }
        var node = random.Pick(touchable);
        return ($"{node} on {node.Parent}", node.ToWorld(node.Bounds.Middle));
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
        if (lately.Count == Remembered)
            lately.Dequeue();
        lately.Enqueue($"{driver.Stage.Clock.Frame}: {press}");
    }

    private InvalidOperationException Problem(string what, int press)
    {
        var text = new StringBuilder($"{what} at press {press} (seed {seed}).\n");
        foreach (string line in lately.Concat(driver.Errors))
            text.AppendLine(line);
        return new InvalidOperationException(text.AppendLine($"On the screen: {string.Join(" | ", driver.Texts)}").ToString());
    }
}
