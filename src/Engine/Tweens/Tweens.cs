namespace Gemvault.Engine;

/// <summary>All running tweens of a stage.</summary>
public sealed class Tweens(Stage stage)
{
    private readonly List<Tween> running = [];

    public int Count => running.Count;

    internal void Add(Tween tween)
    {
        if (tween.IsListed)
            return;
        tween.IsListed = true;
        running.Add(tween);
    }

    /// <summary>Stops all tweens of a node where they stand.</summary>
    public void Kill(Node node) => ForEach(tween => tween.Target == node, tween => tween.Kill());

    /// <summary>Brings all tweens of a node to their end at once.</summary>
    public void Complete(Node node) => ForEach(tween => tween.Target == node, tween => tween.Complete());

    /// <summary>Ends whatever swings around the same thing as a tween that is about to begin.</summary>
    internal void BringHome(Tween next) =>
        ForEach(
            tween =>
                tween != next
                && tween.Target == next.Target
                && (tween.Swings & next.Swings) != 0
                && tween is { HasBegun: true, IsDone: false },
            tween => tween.GoHome()
        );

    /// <summary>Stops all tweens that went with their scene, so that whoever still waits for them can go on.</summary>
    internal void KillOrphans() => ForEach(tween => tween.IsOrphaned, tween => tween.Kill());

    private void ForEach(Func<Tween, bool> which, Action<Tween> action)
    {
        for (int i = 0, count = running.Count; i < count && i < running.Count; i++)
            if (which(running[i]) && running[i].Owner is null)
                action(running[i]);
    }

    internal void Step()
    {
        int kept = 0,
            count = running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (tween.Owner is null && !tween.IsDone)
                Step(tween);
            tween.IsListed = tween.Owner is null && !tween.IsDone;
            if (tween.IsListed)
                running[kept++] = tween;
        }
        running.RemoveRange(kept, count - kept);
    }

    /// <summary>What a tween calls belongs to the tween's scene.</summary>
    private void Step(Tween tween)
    {
        using var visit = stage.Flows.Enter(tween.Scope);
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
