using Gemvault.Kit;

namespace Gemvault.Testing;

/// <summary>Plays the game without a window: steps a stage of its own, finds things as a player would, taps and drags them.</summary>
public sealed class Driver
{
    private const float MinFontScale = 0.64f;

    private static readonly Assets SharedAssets = Assets.Open();
    private readonly DrawList drawList = new();

    /// <param name="hasDisplay">False plays faster, for runs that look at no picture: see <see cref="Platform.HasDisplay"/>.</param>
    public Driver(ulong seed = 1, IDataFolder? data = null, DeviceClock? clock = null, bool hasDisplay = true, Assets? assets = null)
    {
        Clock = clock ?? new DeviceClock();
        Speaker = new SilentSpeaker();
        Stage = new Stage(
            new Platform
            {
                Assets = assets ?? SharedAssets,
                Data = data ?? new MemoryFolder(),
                DeviceClock = Clock,
                Speaker = Speaker,
                HasDisplay = hasDisplay,
            },
            seed
        );
        Stage.Set<IVibrator>(Vibrator);
    }

    public Stage Stage { get; }
    public DeviceClock Clock { get; }
    public SilentSpeaker Speaker { get; }
    public SilentVibrator Vibrator { get; } = new();

    /// <summary>The errors logged so far.</summary>
    public IEnumerable<string> Errors =>
        Stage.Log.Lines.Where(line => line.Level == LogLevel.Error).Select(line => $"{line.Frame}: {line.Text}");

    /// <summary>Attaches the desktop's kit and starts its modules. Without this a test runs without a kit.</summary>
    /// <param name="arrange">Changes the kit's answers before the start.</param>
    public TestKit AttachKit(Action<TestKit>? arrange = null)
    {
        var kit = new TestKit(this);
        arrange?.Invoke(kit);
        DeviceBridge.Attach(kit);
        DeviceBridge.Try(GameSDKConfig.Instance.Start);
        return kit;
    }

    public void Step(int count = 1)
    {
        for (int i = 0; i < count; i++)
            Stage.Step();
    }

    public void Seconds(float seconds) => Step((int)MathF.Ceiling(seconds * Stage.StepsPerSecond));

    /// <summary>The machine sleeps while the game is open.</summary>
    public void Sleep(TimeSpan time)
    {
        Stage.Pause();
        Clock.Skip(time);
        Stage.Resume();
    }

    /// <summary>Steps until a condition is true; throws on timeout.</summary>
    public void Until(
        Func<bool> condition,
        float seconds = 30,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = ""
    )
    {
        for (int left = (int)(seconds * Stage.StepsPerSecond); !condition(); left--)
        {
            if (left <= 0)
                throw new TimeoutException(
                    $"Not within {seconds} s: {what}\n{string.Join('\n', Errors)}\nOn the screen: {string.Join(" | ", Texts)}"
                );
            Stage.Step();
        }
    }

    /// <summary>Steps until something with this name, text or key can be seen.</summary>
    public void WaitFor(string nameOrText, float seconds = 30) => Until(() => Find(nameOrText) is not null, seconds, nameOrText);

    /// <summary>Steps until a flow has ended and gives its result.</summary>
    public T Await<T>(Flow<T> flow, float seconds = 30)
    {
        Until(() => flow.IsDone, seconds);
        return flow.Result;
    }

    public void Await(Flow flow, float seconds = 30)
    {
        Until(() => flow.IsDone, seconds);
        flow.GetAwaiter().GetResult();
    }

    /// <summary>What a player can read now, from back to front.</summary>
    public IEnumerable<string> Texts => Shown().OfType<Label>().Select(label => label.Text).Where(text => text.Length > 0);

    /// <summary>Texts that are shrunk far below their font size, or wider than their label allows.</summary>
    public IEnumerable<string> CrampedTexts =>
        Shown()
            .OfType<Label>()
            .Where(label =>
                label.Text.Length > 0
                && (label.FittedFontSize < MinFontScale * label.FontSize || label.MaxWidth > 0 && label.TextWidth > label.MaxWidth + 1)
            )
            .Select(label => $"{Stage.Texts.Language}: {label.Text} at {label.FittedFontSize / label.FontSize:0.00}");

    /// <summary>The foremost shown node with this name, text or key.</summary>
    public Node? Find(string nameOrText) =>
        Shown()
            .LastOrDefault(node => node.Name == nameOrText || node is Label label && (label.Text == nameOrText || label.Key == nameOrText));

    public T? Find<T>(string? name = null)
        where T : Node => Shown().OfType<T>().LastOrDefault(node => name is null || node.Name == name);

    public void Tap(string nameOrText) =>
        Tap(Find(nameOrText) ?? throw new ArgumentException($"\"{nameOrText}\" is not on the screen: {string.Join(" | ", Texts)}"));

    public void Tap(Node node) => Tap(node.ToWorld(node.Bounds.Center));

    public void Tap(Vector2 position)
    {
        Stage.Input.Send(new InputEvent(InputKind.Down, position));
        Step(2);
        Stage.Input.Send(new InputEvent(InputKind.Up, position));
        Step();
    }

    public void Drag(Vector2 from, Vector2 to, int steps = 8)
    {
        Stage.Input.Send(new InputEvent(InputKind.Down, from));
        Step();
        for (int i = 1; i <= steps; i++)
        {
            Stage.Input.Send(new InputEvent(InputKind.Move, Vector2.Lerp(from, to, i / (float)steps)));
            Step();
        }
        Stage.Input.Send(new InputEvent(InputKind.Up, to));
        Step();
    }

    public void Press(Key key)
    {
        Stage.Input.Send(new InputEvent(InputKind.KeyDown, Key: key));
        Step();
        Stage.Input.Send(new InputEvent(InputKind.KeyUp, Key: key));
        Step();
    }

    /// <summary>All visible nodes, from back to front.</summary>
    public IEnumerable<Node> Shown() => drawList.Collect(Stage.Root).Select(item => item.Node).Where(node => node.IsShown).ToArray();
}
