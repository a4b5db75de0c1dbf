namespace Gemvault.Engine;

/// <summary>The running game: owns the node tree, clock, input, flows, tweens and singletons, and is stepped 60 times a second.</summary>
public sealed class Stage
{
    public const int StepsPerSecond = 60;
    public const float StepSeconds = 1f / StepsPerSecond;

    [ThreadStatic]
    private static Stage? current;

    private readonly Dictionary<Type, object> services = [];

    public Stage(Platform platform, ulong seed)
    {
        current = this;
        Platform = platform;
        Random = new RandomSource(seed);
        VisualRandom = new RandomSource(seed ^ 0x9E3779B97F4A7C15);
        Clock = new Clock(platform.DeviceClock);
        Log = new Log(Clock);
        Flows = new Flows(Clock, Log);
        Tweens = new Tweens(this);
        Puppets = new Puppets();
        Texts = new Texts(platform.Assets, Log);
        Screen = new Screen();
        Root = new Node { Name = "Stage", Size = Screen.Size };
        Root.Attach(this);
        Screen.Changed += () => Root.Size = Screen.Size;
        Texts.Changed += LocalizeLabels;
        Steps = new StepList();
        Scenes = new Scenes(this);
        Input = new Input(this);
    }

    /// <summary>The stage that the running code belongs to; each thread has its own.</summary>
    public static Stage Current => current ?? throw new InvalidOperationException("This thread has no current stage.");

    public Platform Platform { get; }
    public Clock Clock { get; }
    public Log Log { get; }
    public Flows Flows { get; }
    public Tweens Tweens { get; }
    public Texts Texts { get; }
    public Screen Screen { get; }
    public Scenes Scenes { get; }
    public Input Input { get; }
    public Node Root { get; }
    internal Puppets Puppets { get; }
    internal StepList Steps { get; }

    /// <summary>Random numbers for gameplay.</summary>
    public RandomSource Random { get; }

    /// <summary>Random numbers for visuals only, so that changing an effect never changes the course of a game.</summary>
    public RandomSource VisualRandom { get; }

    /// <summary>Raised when the game goes into the background. It is not stepped until <see cref="Resumed"/>.</summary>
    public event Action? Paused;
    public event Action? Resumed;

    /// <summary>Raised for every node after its <see cref="Node.OnStart"/>, so that tools can add to it from outside.</summary>
    public event Action<Node>? NodeStarted;

    public bool IsPaused { get; private set; }

    /// <summary>Holds every puppet in its pose, while all else runs on.</summary>
    public bool ArePuppetsPaused { get; set; }

    public void Pause()
    {
        if (IsPaused)
            return;
        IsPaused = true;
        Root.InvokeSafely(() => Paused?.Invoke());
    }

    public void Resume()
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        Root.InvokeSafely(() => Resumed?.Invoke());
    }

    /// <summary>Advances everything by exactly one sixtieth of a second.</summary>
    public void Step()
    {
        current = this;
        Clock.Advance();
        Input.Dispatch();
        Scenes.Step();
        Flows.Step();
        Tweens.Step();
        Puppets.Step(ArePuppetsPaused);
        Steps.Step();
        Steps.StepLate();
        Flows.StepLate();
    }

    /// <summary>Makes this stage <see cref="Current"/> on the calling thread.</summary>
    public void MakeCurrent() => current = this;

    /// <summary>Returns the stage's singleton of a type, creating it on first use.</summary>
    public T Get<T>()
        where T : class, new()
    {
        if (services.TryGetValue(typeof(T), out var found))
            return (T)found;
        var created = new T();
        services.TryAdd(typeof(T), created);
        return (T)services[typeof(T)];
    }

    /// <summary>Returns the singleton of a type, or null if there is none or it is a destroyed node.</summary>
    public T? Find<T>()
        where T : class => services.TryGetValue(typeof(T), out var found) && found is not Node { IsDestroyed: true } ? (T)found : null;

    /// <summary>Registers the singleton of a type; null removes it.</summary>
    public void Set<T>(T? service)
        where T : class
    {
        if (service is null)
            services.Remove(typeof(T));
        else
            services[typeof(T)] = service;
    }

    internal void OnNodeStarted(Node node)
    {
        if (NodeStarted is { } handlers)
            node.InvokeSafely(handlers);
    }

    private void LocalizeLabels()
    {
        foreach (var label in Root.SelfAndDescendants().OfType<Label>().Where(label => label.IsShown).ToArray())
            label.Localize();
    }
}
