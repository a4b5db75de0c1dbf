namespace Gemvault.Engine;

/// <summary>Flows that end together: those of a scene, or those that last as long as the stage.</summary>
public sealed class FlowScope
{
    private FlowRunner? first;

    public bool HasEnded { get; private set; }

    /// <summary>Cancels the waiting flows, newest first, and makes every later await in this scope throw.</summary>
    public void End()
    {
        HasEnded = true;
        while (first is { } runner)
            runner.Resume();
    }

    internal void ThrowIfEnded()
    {
        if (HasEnded)
            throw new FlowEndedException();
    }

    internal void Add(FlowRunner runner)
    {
        runner.Next = first;
        if (first is not null)
            first.Previous = runner;
        first = runner;
    }

    internal void Remove(FlowRunner runner)
    {
        if (runner.Next is not null)
            runner.Next.Previous = runner.Previous;
        if (runner.Previous is not null)
            runner.Previous.Next = runner.Next;
        else
            first = runner.Next;
        runner.Previous = null;
        runner.Next = null;
    }
}
