namespace Gemvault.Engine;

/// <summary>The running program: everything that moves, waits, sounds or is stored hangs on one stage, stepped sixty times a second.</summary>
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
        ShowRandom = new RandomSource(seed ^ 0x9E3779B97F4A7C15);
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
        Texts.Changed += () =>
        {
            foreach (var label in Root.Tree().OfType<Label>().Where(label => label.IsShown).ToArray())
                label.LookUp();
        };
        Steps = new StepList();
        Scenes = new Scenes(this);
        Input = new Input(this);
    }

    /// <summary>The stage that the running code belongs to; each thread has its own.</summary>
    public static Stage Current => current ?? throw new InvalidOperationException("No stage stands on this thread.");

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

    /// <summary>Decides what happens in the game.</summary>
    public RandomSource Random { get; }

    /// <summary>Decides only what things look like, so that a prettier effect never changes the course of a game.</summary>
    public RandomSource ShowRandom { get; }

    /// <summary>Called when the player turns to something else, and when he comes back. Between the two nothing steps.</summary>
    public event Action? Paused,
        Resumed;

    public bool IsPaused { get; private set; }

    public void Pause()
    {
        if (IsPaused)
            return;
        IsPaused = true;
        Root.Guard(() => Paused?.Invoke());
    }

    public void Resume()
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        Root.Guard(() => Resumed?.Invoke());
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
        Puppets.Step();
        Steps.Step();
        Steps.StepLate();
        Flows.StepLate();
    }

    /// <summary>Makes this stage the one of the running thread.</summary>
    public void Enter() => current = this;

    /// <summary>The stage's single object of a type, made at its first use; it dies with the stage.</summary>
    public T Get<T>()
        where T : class, new()
    {
        if (services.TryGetValue(typeof(T), out var found))
            return (T)found;
        var made = new T();
        services.TryAdd(typeof(T), made);
        return (T)services[typeof(T)];
    }

    /// <summary>The object of a type that somebody has put on the stage, if there is one. A destroyed node is none.</summary>
    public T? Find<T>()
        where T : class => services.TryGetValue(typeof(T), out var found) && found is not Node { IsDestroyed: true } ? (T)found : null;

    /// <summary>Puts an object on the stage as the one of its type; null takes it away.</summary>
    public void Set<T>(T? service)
        where T : class
    {
        if (service is null)
            services.Remove(typeof(T));
        else
            services[typeof(T)] = service;
    }
}
