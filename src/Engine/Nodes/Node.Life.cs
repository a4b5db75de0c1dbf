namespace Gemvault.Engine;

// When a node is made, started, shown, hidden and destroyed.
public partial class Node
{
    private bool isActive = true,
        hasStarted;

    /// <summary>The stage that it stands on, once it is part of a running tree.</summary>
    public Stage? Stage { get; private set; }

    public Node? Parent { get; private set; }

    /// <summary>The scene that it belongs to and ends with.</summary>
    public Scene? Scene => this as Scene ?? Parent?.Scene;

    public bool IsDestroyed { get; private set; }

    /// <summary>A hidden node is not drawn, gets no input and no steps, and neither does anything on it.</summary>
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

    /// <summary>True when it and all that it stands on are active, in a running tree.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Called once, when the whole tree that it came with stands.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnShown() { }

    protected virtual void OnHidden() { }

    protected virtual void OnDestroyed() { }

    /// <summary>The engine's own hook for shown, hidden and destroyed, so that no derived class has to remember its base.</summary>
    private protected virtual void LifeChanged() { }

    /// <summary>Takes it and all that stands on it away for ever.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        // Its own code still finds its scene while it says goodbye.
        SetShown(false);
        MarkDestroyed();
        Parent?.Children.Take(this);
    }

    /// <summary>Destroys it after so many game seconds.</summary>
    public void Destroy(float afterSeconds)
    {
        var flows = (Stage ?? Stage.Current).Flows;
        using (flows.Enter(Scene?.Scope ?? flows.Scope))
            Flow.Delay(afterSeconds).Then(Destroy);
    }

    /// <summary>Puts it on another parent; it keeps its place on the stage if told so.</summary>
    public void PutOn(Node parent, bool keepPlace = true, int? index = null)
    {
        var (place, before) = (WorldPosition, Parent?.World);
        Parent?.Children.Take(this);
        parent.Children.Insert(index ?? parent.Children.Count, this);
        if (!keepPlace || before is null)
            return;
        WorldPosition = place;
        var (from, to) = (Math2D.ScaleOf(before.Value), Math2D.ScaleOf(parent.World));
        if (to.X != 0 && to.Y != 0)
            Scale *= from / to;
        Rotation += Math2D.TurnOf(before.Value) - Math2D.TurnOf(parent.World);
    }

    /// <summary>Its place among the things on the same parent; 0 is at the back.</summary>
    public int Index
    {
        get => Parent?.Children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent)
                return;
            parent.Children.Shift(this, Math.Clamp(value, 0, parent.Children.Count - 1));
        }
    }

    public void ToFront() => Index = int.MaxValue;

    /// <summary>True for the other node itself and for everything that stands on it.</summary>
    public bool IsWithin(Node other)
    {
        var at = this;
        while (at is not null && at != other)
            at = at.Parent;
        return at is not null;
    }

    /// <summary>This node and all that stands on it, from back to front.</summary>
    public IEnumerable<Node> Tree()
    {
        yield return this;
        for (int i = 0; i < Children.Count; i++)
            foreach (var node in Children[i].Tree())
                yield return node;
    }

    /// <summary>The first node of a type (and a name) in its tree.</summary>
    public T? Find<T>(string? name = null)
        where T : Node => Tree().OfType<T>().FirstOrDefault(node => name is null || node.Name == name);

    internal void Join(Node parent)
    {
        Parent = parent;
        Moved();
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

    internal void Leave()
    {
        Moved();
        Parent = null;
    }

    internal void TakeOut()
    {
        Parent?.Children.Take(this);
        SetShown(false);
    }

    /// <summary>Makes it part of a stage, without starting it yet.</summary>
    internal void Attach(Stage stage)
    {
        Stage = stage;
        if (this == stage.Root)
            (IsShown, hasStarted) = (true, true);
        foreach (var child in Children)
            child.Attach(stage);
    }

    private void Start()
    {
        hasStarted = true;
        ForEachChild(child => !child.hasStarted, child => child.Start());
        if (this is IStep or ILateStep)
            Stage!.Steps.Add(this);
        Guard(static node => node.OnStart());
    }

    private void SetShown(bool shown)
    {
        if (IsShown == shown || Stage is null)
            return;
        IsShown = shown;
        LifeChanged();
        if (shown)
            Guard(static node => node.OnShown());
        else
            Guard(static node => node.OnHidden());
        ForEachChild(child => child.isActive && child.IsShown != child.Parent!.IsShown, child => child.SetShown(child.Parent!.IsShown));
    }

    /// <summary>Does something with every child that needs it, even if children come and go meanwhile.</summary>
    private void ForEachChild(Predicate<Node> needs, Action<Node> action)
    {
        for (int i = 0; i < Children.Count; i++)
        {
            var child = Children[i];
            if (!needs(child))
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
        LifeChanged();
        Guard(static node => node.OnDestroyed());
    }

    /// <summary>Runs its own code as part of its scene; an error is logged and harms nobody else.</summary>
    internal void Guard(Action action) => Guard(_ => action());

    internal void Guard(Action<Node> action)
    {
        var stage = Stage!;
        using var visit = stage.Flows.Enter(Scene?.Scope ?? stage.Flows.Scope);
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
