/*
 * Dresses a falling item of the board as a bird, with its own clips and sounds. InitializePiece
 * starts the ticking, and Act then counts down longIdle and breaks into the idle loop with a
 * random clip when the count runs out. Each clip played through PlayOnce restarts that count, so a
 * random clip does not follow right behind it.
 */
using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A bird that has hatched from a <see cref="BirdNest"/> and wants to reach the bottom of the board.</summary>
public sealed class Bird : DropItem
{
    private static readonly string[] long_Idle_Animation = ["hop", "look", "preen"];

    private readonly LongIdleTimer longIdle = LongIdleTimer.OfBird();

    protected override string VisualFile => "obstacles/bird";
    protected override string FlinchClip => StopClip;
    protected override string ClickSound => "b_BIRD_click";
    protected override string CollectSound => "b_BIRD_fallout";
    protected override string CollectDebris => "feather";
    protected override bool CanPlayTapFeedback => CurrentState == State.Still;

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        longIdle.ResetLongIdleFrame();
        // In the level editor the bird never starts ticking here, so it plays no random idle clips
        // there.
        if (spawn.Reason != SpawnTypeEnum.LevelEditorSpawn)
            StartTicking(isTrinket: true);
        if (spawn.Reason == SpawnTypeEnum.HatSpawn)
            PlayOnce(StopClip);
    }

    protected override void PlayOnce(string clip)
    {
        base.PlayOnce(clip);
        longIdle.ResetLongIdleFrame();
    }

    public override void StartMove(Slot moveToSlot, Piece? nextPiece = null)
    {
        // A bird already in motion keeps its running loop, so a path over several cells does not
        // restart the wings at each one.
        if (CurrentState != State.Moving)
            Visual.Play("fly", loop: true);
        base.StartMove(moveToSlot, nextPiece);
    }

    protected override bool Act()
    {
        // The state is tested first, so the count stands still while the bird is not at rest.
        if (CurrentState == State.Still && longIdle.CountDown())
            Visual.InterruptLoop(Stage.Current.VisualRandom.Pick(long_Idle_Animation));
        return true;
    }
}
