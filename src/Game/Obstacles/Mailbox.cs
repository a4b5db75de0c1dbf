/*
 * Draws the letters of all mailboxes from one counter in the stage's shared state, so a hit on any
 * of them brings all nearer to closing. SetGlobalClearNum must fill it first, since it starts at
 * 0, which counts as closed. A hit lowers the counter at once and queues a Delivery that collects
 * the letter a moment later; the hit that reaches 0 closes the mailboxes on the grid.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Powerups;

namespace Gemvault.Obstacles;

/// <summary>A mailbox that delivers one letter for each hit. It never leaves; all mailboxes close when the last letter is out.</summary>
public sealed class Mailbox : Obstacle
{
    /// <summary>The collect id of the mail goal.</summary>
    public const int MailId = 1041;

    /// <summary>Letters that the level still needs.</summary>
    public static int globalClearNum => Shared.ClearNum;

    /// <summary>Fly-bombs that are aimed at any mailbox.</summary>
    public static int globalFlyBombNum => Shared.FlyBombNum;

    private static SharedState Shared => Stage.Current.Get<SharedState>();

    protected override HitRule HitRule => HitRule.SplashOnce;
    protected override string VisualFile => "obstacles/mailbox";
    protected override string ClickSound => "b_MAILBOX_click";
    public override bool CanReceiveDamage => globalClearNum > 0;
    public override bool PreDestroy => false;

    public static void SetGlobalClearNum(int value)
    {
        Shared.ClearNum = value;
        Shared.FlyBombNum = 0;
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        Visual.Play("idle", loop: true, start: Stage.Current.VisualRandom.Float(0, Visual.Data.Clips["idle"].Length));
    }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (!AcceptsDamage(damage) || globalClearNum == 0)
            return false;
        Shared.ClearNum--;
        ScoreHit();
        boardManager.AddAction(new Delivery(this));
        // Starts before CloseAll, so that CloseMe finds a clip that does not loop and leaves this
        // mailbox alone; PlayIdleAnimation then closes it when the hit ends.
        Visual.Play(Motion.Hit).OnEnd(PlayIdleAnimation);
        AudioManager.PlayAudio("b_MAILBOX_break");
        boardManager.OverrideSimpleMatch();
        if (globalClearNum == 0)
            CloseAll();
        return false;
    }

    /// <summary>
    /// Counts as one ordinary hit: it takes a single letter, and the mailbox stays.
    /// </summary>
    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback) =>
        globalClearNum != 0 && TakeDamage(damage, pieceDestroyCallback);

    private void CloseAll()
    {
        foreach (var slot in boardManager.slotGrid)
            (slot.nextPiece as Mailbox)?.CloseMe();
        AudioManager.PlayAudio("b_MAILBOX_close");
    }

    /// <summary>A mailbox that reacts to a hit or a tap closes when that is over.</summary>
    private void CloseMe()
    {
        if (Visual.Current is { Loops: true })
            PlayIdleAnimation();
    }

    /// <summary>
    /// The closing clip plays once and does not loop, which also keeps CloseMe from starting it
    /// again.
    /// </summary>
    public override void PlayIdleAnimation() => Visual.Play(globalClearNum == 0 ? "close" : "idle", loop: globalClearNum != 0);

    protected override void PlayTapFeedback()
    {
        if (globalClearNum == 0)
            Visual.Play("click_closed");
        else
            Visual.Play("click").OnEnd(PlayIdleAnimation);
    }

    /// <summary>
    /// Each aimed bomb reserves a letter. With 2 letters left and 2 bombs on their way, 2 &lt; 2 is
    /// false and no mailbox can be selected.
    /// </summary>
    private static bool NeedsFlyBomb => globalFlyBombNum < globalClearNum;

    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) => NeedsFlyBomb ? 800 : UnselectableScore;

    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        priority = NeedsFlyBomb ? SlotFlyBombPriority.Normal : SlotFlyBombPriority.Unselectable;
        return FlyBombScore(true, targetPosition);
    }

    public override void OnSelectedByFlyBomb(FlyBomb? flybomb)
    {
        base.OnSelectedByFlyBomb(flybomb);
        Shared.FlyBombNum++;
    }

    public override void OnUnselectedByFlyBomb()
    {
        base.OnUnselectedByFlyBomb();
        // The floor matters when SetGlobalClearNum has zeroed the count while a bomb was still
        // aimed.
        Shared.FlyBombNum = Math.Max(0, Shared.FlyBombNum - 1);
    }

    private sealed class SharedState
    {
        public int ClearNum;
        public int FlyBombNum;
    }

    /// <summary>Collects a letter once it is out. As a board action it keeps the level from being lost before that.</summary>
    private sealed class Delivery(Mailbox mailbox) : IGameBoardAction
    {
        private const float Seconds = 0.15f;

        /// <summary>
        /// Fixed when the hit lands, so the wait follows the stage clock and not the number of
        /// ticks.
        /// </summary>
        private readonly double end = Stage.Current.Clock.Time + Seconds;

        public bool Tick()
        {
            if (Stage.Current.Clock.Time < end)
                return true;
            mailbox.boardManager.CollectPiece(mailbox.id, mailbox.WorldPosition, 0);
            return false;
        }
    }
}
