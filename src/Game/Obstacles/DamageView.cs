using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>
/// The view of an obstacle that loses a stage with each hit. With n hits left it shows the picture "family_n", if there is one, and
/// plays the clips "idle_n", "click_n" and "hit_n", falling back to those without a number and then to <see cref="Motion"/>.
/// </summary>
/// <param name="family">The name of its pictures without the number: "obstacles/vase".</param>
/// <param name="debris">Particle styles by the hits left after a hit, starting with 0; the last one serves all higher numbers.</param>
public sealed class DamageView(Puppet puppet, string family, params string[] debris)
{
    private const string IdleClip = "idle";
    private const string ClickClip = "click";
    private const string BreakClip = Motion.Break;

    /// <summary>Loops the idle clip from a random time, so that neighbours don't move in step.</summary>
    public void Idle(int hitsLeft)
    {
        ShowPicture(hitsLeft);
        if (ClipOf(IdleClip, hitsLeft) is { } clip)
            puppet.Play(clip, loop: true, start: Stage.Current.VisualRandom.Float(0, puppet.Data.Clips[clip].Length));
    }

    /// <summary>The particle style of a tap.</summary>
    public string? TapDebris { get; init; }

    public void Click(int hitsLeft)
    {
        if (TapDebris is not null)
            GameBoardManager.instance.damageVFXPool.Burst(puppet.WorldPosition, TapDebris);
        PlayOnce(ClipOf(ClickClip, hitsLeft) ?? Motion.Wobble, hitsLeft);
    }

    /// <summary>Breaks the previous picture, emits debris, and plays the hit clip on the next picture.</summary>
    public void Hit(int hitsLeft, GridDamage damage)
    {
        var effects = GameBoardManager.instance.damageVFXPool;
        if (puppet.Picture is { } before)
            effects.Play(puppet.WorldPosition, $"{before}:{BreakClip}");
        EmitDebris(hitsLeft, damage);
        if (hitsLeft == 0)
            return;
        ShowPicture(hitsLeft);
        Shake(hitsLeft);
    }

    /// <summary>Plays the hit clip alone.</summary>
    public void Shake(int hitsLeft) => PlayOnce(ClipOf(Motion.Hit, hitsLeft) ?? Motion.Hit, hitsLeft);

    public void EmitDebris(int hitsLeft, GridDamage damage) =>
        GameBoardManager.instance.damageVFXPool.Burst(
            puppet.WorldPosition,
            debris[Math.Min(hitsLeft, debris.Length - 1)],
            damage.Blast,
            VFXPool.DebrisOrder
        );

    private void PlayOnce(string clip, int hitsLeft)
    {
        puppet.Play(clip);
        if (ClipOf(IdleClip, hitsLeft) is { } idle)
            puppet.Queue(idle, loop: true);
    }

    private void ShowPicture(int hitsLeft)
    {
        if (Stage.Current.Platform.Assets.Picture($"{family}_{hitsLeft}") is not null)
            puppet.Picture = $"{family}_{hitsLeft}";
    }

    /// <summary>The puppet's clip "name_n", else "name", else null.</summary>
    private string? ClipOf(string name, int hitsLeft)
    {
        string numbered = $"{name}_{hitsLeft}";
        return puppet.Data.Clips.ContainsKey(numbered) ? numbered
            : puppet.Data.Clips.ContainsKey(name) ? name
            : null;
    }
}
