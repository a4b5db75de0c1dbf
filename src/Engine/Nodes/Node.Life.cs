namespace Gemvault.Engine;

// The hierarchy and the lifecycle: start, show, hide and destroy.
public partial class Node
{
    private bool isActive = true;
    private bool hasStarted;
    private Action? whenShown;
    private Action? whenHidden;

    /// <summary>Its stage, once it has been added to a running tree.</summary>
    public Stage? Stage { get; private set; }

    public Node? Parent { get; private set; }

    /// <summary>The scene that it belongs to and ends with.</summary>
    public Scene? Scene => this as Scene ?? Parent?.Scene;

    public bool IsDestroyed { get; private set; }

    /// <summary>False hides it and its descendants: they are not drawn and get no input or steps.</summary>
    public bool IsActive
    {
        get => isActive;
        set
        {
            if (isActive == value)
                return;
            isActive = value;
            SetShown(value && Parent is { IsShown: true });
            Parent?.ChildrenChanged();
        }
    }

    /// <summary>True when it and all its ancestors are active and in a running tree.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Called once, after its children's, when it first joins a running tree.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnShown() { }

    protected virtual void OnHidden() { }

    protected virtual void OnDestroyed() { }

    /// <summary>
    /// The engine's own hook for shown, hidden and destroyed, so that overrides of <see cref="OnShown"/> and the like need no base
    /// call.
    /// </summary>
    private protected virtual void OnLifecycleChanged() { }

    /// <summary>
    /// Calls <paramref name="subscribe"/> whenever it is shown, and <paramref name="unsubscribe"/> when it is hidden or destroyed.
    /// </summary>
    public void WhileShown(Action subscribe, Action unsubscribe)
    {
        whenShown += subscribe;
        whenHidden += unsubscribe;
        if (IsShown)
            subscribe();
    }

    /// <summary>Destroys it and its descendants. They can't be used again.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        // Detach it last, so that OnHidden and OnDestroyed still find its scene.
        SetShown(false);
        MarkDestroyed();
        Parent?.Children.Unlink(this);
    }

    /// <summary>Destroys it after a delay in game seconds.</summary>
    public void Destroy(float afterSeconds)
    {
        var flows = (Stage ?? Stage.Current).Flows;
        using (flows.Enter(Scene?.Scope ?? flows.Scope))
            Flow.Delay(afterSeconds).Then(Destroy);
    }

    /// <summary>Moves it to another parent, by default keeping its position, scale and rotation on the stage.</summary>
    public void Reparent(Node parent, bool keepWorldTransform = true, int? index = null)
    {
        var worldPosition = WorldPosition;
        var before = Parent?.World;
        Parent?.Children.Unlink(this);
        parent.Children.Insert(index ?? parent.Children.Count, this);
        if (!keepWorldTransform || before is null)
            return;
        WorldPosition = worldPosition;
        var from = Math2D.ScaleOf(before.Value);
        var to = Math2D.ScaleOf(parent.World);
        if (to.X != 0 && to.Y != 0)
            Scale *= from / to;
        Rotation += Math2D.RotationOf(before.Value) - Math2D.RotationOf(parent.World);
    }

    /// <summary>Its index among its siblings; 0 is at the back.</summary>
    public int Index
    {
        get => Parent?.Children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent)
                return;
            parent.Children.Move(this, Math.Clamp(value, 0, parent.Children.Count - 1));
        }
    }

    public void BringToFront() => Index = int.MaxValue;

    /// <summary>Whether this is the other node or one of its descendants.</summary>
    public bool IsWithin(Node other)
    {
        var at = this;
        while (at is not null && at != other)
            at = at.Parent;
        return at is not null;
    }

    /// <summary>This node and its descendants, depth first.</summary>
    public IEnumerable<Node> SelfAndDescendants()
    {
        yield return this;
        for (int i = 0; i < Children.Count; i++)
            foreach (var node in Children[i].SelfAndDescendants())
                yield return node;
    }

    /// <summary>The first node of a type, and optionally a name, among itself and its descendants.</summary>
    public T? Find<T>(string? name = null)
        where T : Node => SelfAndDescendants().OfType<T>().FirstOrDefault(node => name is null || node.Name == name);

    internal void OnAddedTo(Node parent)
    {
        Parent = parent;
        InvalidateWorld();
        ParentResized();
        if (parent.Stage is not { } stage)
        {
            SetShown(false);
            return;
        }
        if (Stage is null)
            Attach(stage);
        if (!hasStarted)
            Start();
        SetShown(isActive && parent.IsShown);
    }

    internal void OnRemoved()
    {
        InvalidateWorld();
        Parent = null;
    }

    internal void RemoveAndHide()
    {
        Parent?.Children.Unlink(this);
        SetShown(false);
    }

    /// <summary>Makes it part of a stage, without starting it yet.</summary>
    internal void Attach(Stage stage)
    {
        Stage = stage;
        if (this == stage.Root)
        {
            IsShown = true;
            hasStarted = true;
        }
        foreach (var child in Children)
            child.Attach(stage);
    }

    private void Start()
    {
        hasStarted = true;
        ForEachChild(child => !child.hasStarted, child => child.Start());
        Stage!.Steps.Add(this);
        InvokeSafely(static node => node.OnStart());
        Stage!.OnNodeStarted(this);
    }

    private void SetShown(bool shown)
    {
        if (IsShown == shown || Stage is null)
            return;
        IsShown = shown;
        OnLifecycleChanged();
        foreach (var handler in Delegate.EnumerateInvocationList(shown ? whenShown : whenHidden))
            InvokeSafely(handler);
        if (shown)
            InvokeSafely(static node => node.OnShown());
        else
            InvokeSafely(static node => node.OnHidden());
        ForEachChild(child => child.isActive && child.IsShown != child.Parent!.IsShown, child => child.SetShown(child.Parent!.IsShown));
    }

    /// <summary>Calls an action for each matching child, even if the action adds or removes children.</summary>
    private void ForEachChild(Predicate<Node> matches, Action<Node> action)
    {
        for (int i = 0; i < Children.Count; i++)
        {
            var child = Children[i];
            if (!matches(child))
                continue;
            action(child);
            if (i >= Children.Count || Children[i] != child)
                i = -1;
        }
    }

    private void MarkDestroyed()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        ForEachChild(child => !child.IsDestroyed, child => child.MarkDestroyed());
        if (!hasStarted)
            return;
        OnLifecycleChanged();
        InvokeSafely(static node => node.OnDestroyed());
    }

    /// <summary>Runs an action in the flow scope of its scene, and logs an exception instead of passing it on.</summary>
    internal void InvokeSafely(Action action) => InvokeSafely(_ => action());

    internal void InvokeSafely(Action<Node> action)
    {
        var stage = Stage!;
        using var scope = stage.Flows.Enter(Scene?.Scope ?? stage.Flows.Scope);
        try
        {
            action(this);
        }
        catch (OperationCanceledException) { }
        catch (Exception error)
        {
            stage.Log.Error(error);
        }
    }

    public override string ToString() => Name.Length > 0 ? $"{GetType().Name} \"{Name}\"" : GetType().Name;
}
