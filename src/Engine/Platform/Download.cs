namespace Gemvault.Engine;

/// <summary>A text that is being downloaded. The device ends it from any thread, and the game polls <see cref="IsDone"/>.</summary>
public sealed class Download
{
    private readonly CancellationTokenSource abort = new();
    private Outcome? outcome;

    public bool IsDone => Volatile.Read(ref outcome) is not null;

    /// <summary>The content; null until the download has succeeded.</summary>
    public string? Text => outcome?.Text;

    /// <summary>Why it failed; null unless it has.</summary>
    public string? Error => outcome?.Error;

    public CancellationToken Aborted => abort.Token;

    public void Succeed(string text) => End(new(text, null));

    public void Fail(string error) => End(new(null, error));

    /// <summary>Fails the download, unless it is done already.</summary>
    public void Abort()
    {
        Fail("The download was aborted.");
        abort.Cancel();
    }

    /// <summary>The first outcome counts.</summary>
    private void End(Outcome result) => Interlocked.CompareExchange(ref outcome, result, null);

    private sealed record Outcome(string? Text, string? Error);
}
