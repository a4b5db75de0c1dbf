using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>
/// The looks of an obstacle that loses a stage with each hit. With n hits left it wears the picture n of its family, if there is one, and
/// plays the clips "idle_n", "click_n" and "hit_n" of its puppet, those without a number, or the ready motions.
/// </summary>
/// <param name="family">Name of its pictures without the number: "obstacles/vase".</param>
/// <param name="debris">Particles that fly off with the last hit, with the one before it, and so on; the last named fly off with all others.</param>
public sealed class DamageLook(Puppet look, string family, params string[] debris)
{
    private const string IdleClip = "idle",
        ClickClip = "click",
        BreakClip = Motion.Break;

    /// <summary>Rests with so many hits left. Neighbours of a kind don't move in step.</summary>
    public void Idle(int hitsLeft)
    {
        Wear(hitsLeft);
        if (ClipOf(IdleClip, hitsLeft) is { } clip)
            look.Play(clip, loop: true, start: Stage.Current.ShowRandom.Float(0, look.Data.Clips[clip].Length));
    }

    /// <summary>What a tap shakes off.</summary>
    public string? TapDebris { get; init; }

    /// <summary>Answers a tap.</summary>
    public void Click(int hitsLeft)
    {
        if (TapDebris is not null)
            GameBoardManager.instance.damageVFXPool.Burst(look.WorldPosition, TapDebris);
        PlayOnce(ClipOf(ClickClip, hitsLeft) ?? Motion.Wobble, hitsLeft);
    }

    /// <summary>Was hit and has so many hits left: its old shape bursts, and what is left of it staggers.</summary>
    public void Hit(int hitsLeft, GridDamage damage)
    {
        var effects = GameBoardManager.instance.damageVFXPool;
        if (look.Picture is { } before)
            effects.Play(look.WorldPosition, $"{before}:{BreakClip}");
        Scatter(hitsLeft, damage);
        if (hitsLeft == 0)
            return;
        Wear(hitsLeft);
        PlayOnce(ClipOf(Motion.Hit, hitsLeft) ?? Motion.Hit, hitsLeft);
    }

    /// <summary>Throws off the debris of the hit that leaves so many.</summary>
    public void Scatter(int hitsLeft, GridDamage damage) =>
        GameBoardManager.instance.damageVFXPool.Burst(look.WorldPosition, debris[Math.Min(hitsLeft, debris.Length - 1)], damage.Blast);

    private void PlayOnce(string clip, int hitsLeft)
    {
        look.Play(clip);
        if (ClipOf(IdleClip, hitsLeft) is { } idle)
            look.Queue(idle, loop: true);
    }

    private void Wear(int hitsLeft)
    {
        if (Stage.Current.Platform.Assets.Picture($"{family}_{hitsLeft}") is not null)
            look.Picture = $"{family}_{hitsLeft}";
    }

    /// <summary>The puppet's own clip of that name for a stage, or for all of them.</summary>
    private string? ClipOf(string name, int hitsLeft)
    {
        string numbered = $"{name}_{hitsLeft}";
        return look.Data.Clips.ContainsKey(numbered) ? numbered
            : look.Data.Clips.ContainsKey(name) ? name
            : null;
    }
}
