/*
 * Shows one egg and keeps its hatching stage, which the nest sets through Init and raises through
 * PlayBombAnimation. The first crack adds the egg to the board's actions, and from then on Tick
 * plays random idle clips that fit the stage. Once the stage leaves 1 and 2, Tick returns false
 * and the egg stops ticking.
 */
using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>One of the eggs drawn in a <see cref="BirdNest"/>. It hatches in stages: 0 is whole, 1 cracked, 2 open and 3 gone.</summary>
public sealed class BirdInNest() : Puppet("obstacles/egg"), IGameBoardAction
{
    public const int Gone = 3;

    private static readonly string[] long_Idle_Animation_eggbird = ["knock", "rock"];
    private static readonly string[] long_Idle_Animation_eggbird2 = ["chirp", "rock"];

    private readonly LongIdleTimer longIdle = LongIdleTimer.OfBirdInNest();
    private int stage;
    private bool isTicking;

    public void Init(int firstStage)
    {
        stage = firstStage;
        Picture = $"obstacles/egg_{stage}";
        // A random starting point keeps the eggs of one nest from moving in step.
        Play("idle", loop: true, start: Stage.Current.VisualRandom.Float(0, Data.Clips["idle"].Length));
    }

    public void PlayClickAnimation() => PlayOnce("click");

    public void PlayBombAnimation(int newStage)
    {
        stage = newStage;
        if (stage >= Gone)
            return;
        // Going from stage 1 to 2 keeps the running action; adding the egg again would count its
        // idle time down twice for each step.
        if (!isTicking)
            GameBoardManager.instance.AddAction(this, isTrinket: true);
        isTicking = true;
        Picture = $"obstacles/egg_{stage}";
        PlayOnce("crack");
    }

    public bool Tick()
    {
        isTicking = stage is 1 or 2;
        if (isTicking && longIdle.CountDown())
            InterruptLoop(Stage.Current.VisualRandom.Pick(stage == 1 ? long_Idle_Animation_eggbird : long_Idle_Animation_eggbird2));
        return isTicking;
    }

    private void PlayOnce(string clip)
    {
        Play(clip);
        Queue("idle", loop: true);
        longIdle.ResetLongIdleFrame();
    }
}
