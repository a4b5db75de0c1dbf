/*
 * Plays the clips of one fuse and remembers whether it burns, which the box reads to find the
 * fuses it can still light.
 */
namespace Gemvault.Obstacles;

/// <summary>One fuse of a <see cref="BombBox"/>.</summary>
public sealed class BombBoxSub() : Puppet("obstacles/fuse")
{
    /// <summary>True once it is lit.</summary>
    public bool triggered { get; private set; }

    public void Init(string color)
    {
        triggered = false;
        Picture = $"obstacles/fuse_{color}";
        Play("idle");
    }

    public void PlayTriggerAnimation()
    {
        triggered = true;
        Play("light");
        Queue("burn", loop: true);
    }

    public void PlayClickAnimation() => React("click");

    public void PlaySideTriggerAnimation() => React("shake");

    public void PlayBombAnimation() => Play("explode");

    private void React(string clip)
    {
        // Lighting and exploding play at once, but a tap or a neighbour's shake is dropped unless
        // the current clip has ended. A lit fuse uses the variant such as "shake_lit" and then
        // returns to burning.
        if (!HasEnded)
            return;
        Play(triggered ? $"{clip}_lit" : clip);
        if (triggered)
            Queue("burn", loop: true);
    }
}
