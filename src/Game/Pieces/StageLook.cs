using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>
/// The looks of an obstacle that loses a stage with each hit. With n hits left its puppet plays the clips "idle_n", "click_n" and "hit_n";
/// one without them wears the picture n of its family and moves by the ready motions.
/// </summary>
/// <param name="family">Name of its pictures without the number: "obstacles/vase".</param>
/// <param name="debris">Particles that fly off with each hit.</param>
public sealed class StageLook(Puppet look, string family, string debris)
{
    /// <summary>Rests with so many hits left.</summary>
    public void Idle(int hitsLeft)
    {
        Wear(hitsLeft);
        if (Has("idle", hitsLeft)) look.Play($"idle_{hitsLeft}", loop: true);
    }

    /// <summary>Answers a tap.</summary>
    public void Click(int hitsLeft) => Play("click", hitsLeft, Motion.Wobble);

    /// <summary>Was hit and has so many hits left; with none it only leaves its debris.</summary>
    public void Hit(int hitsLeft, GridDamage damage)
    {
        GameBoardManager.instance.damageVFXPool.Burst(look.WorldPosition, debris, damage.Blast);
        if (hitsLeft == 0) return;
        Wear(hitsLeft);
        Play("hit", hitsLeft, Motion.Hit);
    }

    private void Play(string clip, int hitsLeft, string motion)
    {
        look.Play(Has(clip, hitsLeft) ? $"{clip}_{hitsLeft}" : motion);
        if (Has("idle", hitsLeft)) look.Queue($"idle_{hitsLeft}", loop: true);
    }

    private void Wear(int hitsLeft)
    {
        if (Stage.Current.Platform.Assets.Picture($"{family}_{hitsLeft}") is not null) look.Picture = $"{family}_{hitsLeft}";
    }

    private bool Has(string clip, int hitsLeft) => look.Data.Clips.ContainsKey($"{clip}_{hitsLeft}");
}
