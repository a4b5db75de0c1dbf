namespace Gemvault.Engine;

/// <summary>The scenes of a stage: made by name, alone or beside the ones that stand.</summary>
public sealed class Scenes(Stage stage)
{
    private readonly Dictionary<string, Func<Scene>> makers = [];
    private readonly List<Scene> standing = [];
    private readonly List<SceneLoad> loads = [];
    private readonly List<(Scene Scene, Signal End)> leaving = [];

    /// <summary>The scene that is in charge: the last one that was loaded alone, or the oldest that is left.</summary>
    public Scene? Active { get; private set; }
    public string ActiveName => Active?.Name ?? "";
    public IReadOnlyList<Scene> Standing => standing;

    /// <summary>Says how a scene is made. Its tree is built by the maker and started as a whole.</summary>
    public void Register(string name, Func<Scene> make) => makers[name] = make;

    /// <summary>Loads a scene in place of all others; it waits for <see cref="SceneLoad.Activate"/> if told so.</summary>
    public SceneLoad Load(string name, bool activate = true) => Begin(new SceneLoad(name, false, activate));

    /// <summary>Loads a scene beside the ones that stand; it waits for <see cref="SceneLoad.Activate"/> if told so.</summary>
    public SceneLoad LoadBeside(string name, bool activate = true) => Begin(new SceneLoad(name, true, activate));

    /// <summary>Ends a scene in the next step.</summary>
    public Flow Unload(string name)
    {
        if (standing.Find(scene => scene.Name == name) is not { } found)
            return Flow.Done;
        var end = new Signal();
        leaving.Add((found, end));
        return end;
    }

    private SceneLoad Begin(SceneLoad load)
    {
        if (!makers.ContainsKey(load.Name))
            throw new ArgumentException($"There is no scene \"{load.Name}\".");
        loads.Add(load);
        return load;
    }

    internal void Step()
    {
        for (int i = leaving.Count - 1; i >= 0; i--)
        {
            var (scene, end) = leaving[i];
            leaving.RemoveAt(i);
            End(scene);
            end.Raise();
        }
        for (int i = 0; i < loads.Count; i++)
        {
            var load = loads[i];
            if (!load.Advance())
                continue;
            loads.RemoveAt(i--);
            Open(load);
        }
    }

    private void Open(SceneLoad load)
    {
        if (!load.IsBeside)
            while (standing.Count > 0)
                End(standing[^1]);
        Scene scene;
        try
        {
            // Whatever is started while the scene is built belongs to it already.
            var scope = new FlowScope();
            using (stage.Flows.Enter(scope))
                scene = makers[load.Name]();
            scene.Scope = scope;
        }
        catch (Exception error)
        {
            stage.Log.Error(error);
            load.Fail(error);
            return;
        }
        scene.Name = load.Name;
        scene.Size = stage.Root.Size;
        standing.Add(scene);
        if (!load.IsBeside || Active is null)
            Active = scene;
        stage.Root.Children.Add(scene);
        load.Finish(scene);
    }

    private void End(Scene scene)
    {
        if (!standing.Remove(scene))
            return;
        scene.Scope.End();
        scene.Destroy();
        // Flows that outlive the scene may wait for something that moved in it.
        stage.Tweens.KillOrphans();
        if (Active == scene)
            Active = standing.FirstOrDefault();
    }
}

/// <summary>A scene on its way.</summary>
public sealed class SceneLoad(string name, bool isBeside, bool activate)
{
    private readonly Signal<Scene> loaded = new();
    private bool mayActivate = activate;

    public string Name => name;
    public bool IsBeside => isBeside;

    /// <summary>From 0 to 1; a held scene waits at 0.9.</summary>
    public float Progress { get; private set; }

    public void Activate() => mayActivate = true;

    public FlowAwaiter<Scene> GetAwaiter() => loaded.GetAwaiter();

    internal bool Advance()
    {
        Progress = Math.Max(Progress, 0.9f);
        return mayActivate;
    }

    internal void Fail(Exception error) => loaded.Finish(error);

    internal void Finish(Scene scene)
    {
        Progress = 1;
        loaded.Raise(scene);
    }
}
