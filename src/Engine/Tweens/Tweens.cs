namespace Gemvault.Engine;

/// <summary>All running tweens of a stage.</summary>
public sealed class Tweens(Stage stage)
{
    private readonly List<Tween> running = [];

    public int Count => running.Count;

    internal void Add(Tween tween)
    {
        if (tween.IsScheduled)
            return;
        tween.IsScheduled = true;
        running.Add(tween);
    }

    /// <summary>Kills all tweens of a node, leaving their values as they are.</summary>
    public void Kill(Node node) => ForEach(tween => tween.Target == node, tween => tween.Kill());

    /// <summary>Kills every tween, leaving its values as they are.</summary>
    public void KillAll() => ForEach(_ => true, tween => tween.Kill());

    /// <summary>Completes all tweens of a node immediately.</summary>
    public void Complete(Node node) => ForEach(tween => tween.Target == node, tween => tween.Complete());

    /// <summary>Ends the tweens that temporarily change the same properties as one that is about to begin.</summary>
    internal void RestoreConflicting(Tween next)
    {
        for (int i = 0, count = running.Count; i < count && i < running.Count; i++)
            if (running[i] is { HasBegun: true, IsDone: false, Owner: null } tween && Conflicts(tween))
                tween.Restore();

        bool Conflicts(Tween tween) => tween != next && tween.Target == next.Target && (tween.Restores & next.Restores) != 0;
    }

    /// <summary>Kills the tweens of an ended scene, so that flows waiting for them continue.</summary>
    internal void KillOrphans() => ForEach(tween => tween.IsOrphaned, tween => tween.Kill());

    private void ForEach(Func<Tween, bool> matches, Action<Tween> action)
    {
        for (int i = 0, count = running.Count; i < count && i < running.Count; i++)
            if (matches(running[i]) && running[i].Owner is null)
                action(running[i]);
    }

    internal void Step()
    {
        int kept = 0;
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (tween.Owner is null && !tween.IsDone)
                Step(tween);
            tween.IsScheduled = tween.Owner is null && !tween.IsDone;
            if (tween.IsScheduled)
                running[kept++] = tween;
        }
        running.RemoveRange(kept, count - kept);
    }

    /// <summary>Steps a tween in its own flow scope. An exception is logged and kills the tween.</summary>
    private void Step(Tween tween)
    {
        using var scope = stage.Flows.Enter(tween.Scope);
        try
        {
            tween.Step(stage.Clock);
        }
        catch (Exception error)
        {
            if (error is not OperationCanceledException)
                stage.Log.Error(error);
            tween.Kill();
        }
    }
}
