namespace Gemvault.Engine;

/// <summary>Loads and unloads the scenes of a stage by name.</summary>
public sealed class Scenes(Stage stage)
{
    private readonly Dictionary<string, Func<Scene>> factories = [];
    private readonly List<Scene> loadedScenes = [];
    private readonly List<SceneLoad> loads = [];
    private readonly List<(Scene Scene, Signal End)> unloads = [];

    /// <summary>The last scene loaded with <see cref="Load"/> or, once that is unloaded, the oldest remaining one.</summary>
    public Scene? Active { get; private set; }
    public string ActiveName => Active?.Name ?? "";
    public IReadOnlyList<Scene> Loaded => loadedScenes;

    /// <summary>Registers the factory of a scene. The tree that it returns is started as a whole.</summary>
    public void Register(string name, Func<Scene> create) => factories[name] = create;

    /// <summary>
    /// Loads a scene that replaces all others. Without <paramref name="activate"/> it waits for <see cref="SceneLoad.Activate"/>.
    /// </summary>
    public SceneLoad Load(string name, bool activate = true) => Begin(new SceneLoad(name, false, activate));

    /// <summary>
    /// Loads a scene in addition to the others. Without <paramref name="activate"/> it waits for <see cref="SceneLoad.Activate"/>.
    /// </summary>
    public SceneLoad LoadAdditive(string name, bool activate = true) => Begin(new SceneLoad(name, true, activate));

    /// <summary>Unloads a scene in the next step.</summary>
    public Flow Unload(string name)
    {
        if (loadedScenes.Find(scene => scene.Name == name) is not { } found)
            return Flow.Done;
        var end = new Signal();
        unloads.Add((found, end));
        return end;
    }

    /// <summary>
    /// Runs a callback from outside as part of the newest scene, which owns the flows that it starts. An exception is logged.
    /// </summary>
    public void InvokeInNewest(Action callback) => (loadedScenes.LastOrDefault() ?? stage.Root).InvokeSafely(callback);

    private SceneLoad Begin(SceneLoad load)
    {
        if (!factories.ContainsKey(load.Name))
            throw new ArgumentException($"There is no scene \"{load.Name}\".");
        loads.Add(load);
        return load;
    }

    internal void Step()
    {
        for (int i = unloads.Count - 1; i >= 0; i--)
        {
            var (scene, end) = unloads[i];
            unloads.RemoveAt(i);
            End(scene);
            end.Raise();
        }
        for (int i = 0; i < loads.Count; i++)
        {
            var load = loads[i];
            if (!load.Advance())
                continue;
            loads.RemoveAt(i);
            i--;
            Open(load);
        }
    }

    private void Open(SceneLoad load)
    {
        if (!load.IsAdditive)
            while (loadedScenes.Count > 0)
                End(loadedScenes[^1]);
        Scene scene;
        try
        {
            // Flows and tweens started by the factory already belong to the new scene.
            var scope = new FlowScope();
            using (stage.Flows.Enter(scope))
                scene = factories[load.Name]();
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
        loadedScenes.Add(scene);
        if (!load.IsAdditive || Active is null)
            Active = scene;
        stage.Root.Children.Add(scene);
        load.Finish(scene);
    }

    private void End(Scene scene)
    {
        if (!loadedScenes.Remove(scene))
            return;
        scene.Scope.End();
        scene.Destroy();
        // Flows that outlive the scene may be waiting for one of its tweens.
        stage.Tweens.KillOrphans();
        if (Active == scene)
            Active = loadedScenes.FirstOrDefault();
    }
}

/// <summary>A pending scene load, which can be awaited.</summary>
public sealed class SceneLoad(string name, bool isAdditive, bool activate)
{
    private readonly Signal<Scene> loaded = new();
    private bool mayActivate = activate;

    public string Name => name;
    public bool IsAdditive => isAdditive;

    /// <summary>From 0 to 1; it stays at 0.9 until the scene is activated.</summary>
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
