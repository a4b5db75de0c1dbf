namespace Gemvault.Pieces;

/// <summary>An effect that plays one clip, reports its events and its end, and destroys itself.</summary>
public sealed class SpineAnimationVFX(string file, string clip) : Puppet(file)
{
    public Action? OnEvent { get; set; }
    public Action? OnComplete { get; set; }

    protected override void OnStart()
    {
        base.OnStart();
        Play(clip).OnEvent(_ => OnEvent?.Invoke()).OnEnd(Finish);
    }

    private void Finish()
    {
        OnComplete?.Invoke();
        Destroy();
    }
}
