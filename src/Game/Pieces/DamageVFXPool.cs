namespace Gemvault.Pieces;

/// <summary>Short effects where something is hit.</summary>
public sealed class DamageVFXPool : Node
{
    public DamageVFX CustomDamageVFXAt(Vector2 worldPosition, string animation, int orderInLayer) => new();

    /// <summary>Plays an effect once; calls back at an event of the animation, and at its end.</summary>
    public void PlayDamageVFXAt(Vector2 worldPosition, string animation, int orderInLayer, string? eventName = null, Action? eventAction = null, Action? completeAction = null) { }
}

/// <summary>One effect of the pool.</summary>
public sealed class DamageVFX : Node
{
    /// <summary>Gives it back to its pool.</summary>
    public Action ReleaseMe { get; internal set; } = () => { };

    public void Play(string animation) { }
}
