/*
 * Activates what the beams gathered, once the delay set by StartWaiting has run out. TickWaiting
 * takes the rainbow out of its cell, waits for new powerups to finish spawning and releases the
 * reserved colours. TickActivating then clears basic pieces in one go, hands bombs to a single
 * shared blast, or fires fly-bombs and rockets in turn from powerupList. Each of these paths ends
 * by setting State to Completed.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

// Clearing or firing the selected pieces.
public partial class RainbowAction
{
    private readonly Queue<(Powerup Powerup, int Generation)> powerupList = [];
    private int activeDelayFrameCnt;
    private int lastActivateFrame;

    /// <summary>Starts the delay before the selected pieces are activated.</summary>
    private void StartWaiting()
    {
        State = RainbowActionState.Waiting;
        activeDelayFrameCnt = setting.activeDelayFrame;
        Play("swell");
    }

    private void TickWaiting()
    {
        // Zero still counts as waiting, so a delay of 2 runs out on the third tick.
        activeDelayFrameCnt--;
        if (activeDelayFrameCnt >= 0)
            return;
        // Ticks come back here while powerups are still growing; the flag keeps the rainbow from
        // exploding twice.
        if (!hasLeftItsCell)
            Explode();
        // The generation check keeps an object that was reused for another piece from holding up
        // the action.
        if (
            queuedPieces.Exists(queued =>
                queued.Piece is Powerup { spawnFinishFlag: false } growing && growing.Generation == queued.Generation
            )
        )
            return;
        foreach (int color in colors)
            Board.ReleaseSelectMostBasicPieceId(color);
        State = RainbowActionState.Activating;
        // Bombs and basic pieces stay in queuedPieces, where TickActivating takes them.
        if (!MakesPowerups || SwappedPieceId == Constants.PieceBombId)
            return;
        foreach (var powerup in TakeQueuedPieces().OfType<Powerup>())
        {
            // Until this call a powerup made by the rainbow has a ClearNum of 0. The call also
            // ties it to this action, which is told when damage reaches it.
            powerup.RainbowPreactive(this);
            powerupList.Enqueue((powerup, powerup.Generation));
        }
    }

    /// <summary>Replaces the rainbow with a piece of its colour, or with the powerup that it was swapped with.</summary>
    private void Explode()
    {
        hasLeftItsCell = true;
        Alpha = 0;
        shade.Leave();
        StopLoopSound();
        HideThunder();
        Board.explodeVFXPool.Play(WorldPosition, "fx/rainbow:explode", OrderAboveBeams);
        if (MakesPowerups)
        {
            Replace(rainbowPos, SwappedPieceId, SpawnTypeEnum.RainbowCenterSpawn);
            Board.DamageBottomPiece(GridDamage.NewDamage(true, true, GridDamageType.Match), rainbowPos);
            return;
        }
        PlayOverSound();
        var piece = Replace(rainbowPos, SelectPieceId, SpawnTypeEnum.RainbowSpawn);
        // Replace has already queued this piece, so it is cleared with the others, only without
        // being seen.
        piece.SetAlpha(0);
        ((BasicPiece)piece).IsRainbowCenter = true;
    }

    /// <summary>It is silent when it had to take another colour than that of the swapped piece.</summary>
    private void PlayOverSound()
    {
        if (SwappedPieceId == 0 || SwappedPieceId == colors.FirstOrDefault())
            AudioManager.PlayAudio("g_RAINBOW_over");
    }

    private void TickActivating()
    {
        if (!MakesPowerups)
            ClearColor();
        else if (SwappedPieceId == Constants.PieceBombId)
            BlowUpBombs();
        else
            FireNext();
    }

    /// <summary>Clears all selected pieces with one damage, so that an obstacle beside several of them is hit once.</summary>
    private void ClearColor()
    {
        var damage = GridDamage.NewDamage(true, true, GridDamageType.Match);
        // The hits share this counter, so what they collect is shown as one effect from the
        // rainbow's cell after the loop.
        damage.collectEventCount = 0;
        foreach (var piece in TakeQueuedPieces())
            Board.RainbowActionDamage(piece, damage.SplashOf(piece.PieceColors), damage);
        if (damage.collectEventCount > 0)
            Board.ShowCollectEventVFX(rainbowPos, damage.collectEventCount, TokenKind.RedPiece);
        Board.OnSimpleMatch();
        ReleaseMoveLock();
        State = RainbowActionState.Completed;
    }

    private void BlowUpBombs()
    {
        // Leaving Activating first keeps later ticks from starting a second blast; the callback
        // completes the action once the blast reports back.
        State = RainbowActionState.IdleWaiting;
        var damage = GridDamage.NewDamage(true, true, GridDamageType.Powerup);
        damage.collectEventCount = 0;
        var blast = Board.PlaceEffect(new RainbowBombAction(), rainbowPos);
        blast.Initialize(
            rainbowPos,
            [.. TakeQueuedPieces().OfType<Bomb>()],
            damage,
            () =>
            {
                if (damage.collectEventCount > 0)
                    Board.ShowCollectEventVFX(rainbowPos, damage.collectEventCount, TokenKind.RedPiece);
                State = RainbowActionState.Completed;
            },
            Passes > 1
        );
        Board.AddAction(blast);
    }

    /// <summary>Fires the next fly-bomb or rocket, skipping those that have left the board.</summary>
    private void FireNext()
    {
        lastActivateFrame--;
        if (lastActivateFrame > 0)
            return;
        // With an interval of 4, the next powerup fires on the fourth tick after this one.
        lastActivateFrame = setting.activateIntervalFrame;
        // A powerup that has gone is skipped within the same tick and costs no interval; the break
        // ends the loop after one activation.
        while (powerupList.TryDequeue(out var next))
        {
            if (next.Powerup.Generation != next.Generation || next.Powerup.CurrentState == Piece.State.Disposed)
                continue;
            UnlockSlotLeave(Board.slotGrid[next.Powerup.LogicPosition]);
            IGameBoardAction? effect = next.Powerup is FlyBomb flyBomb
                ? flyBomb.RainbowActionActivate()
                : (next.Powerup as Rocket)?.RainbowActionActivate();
            Board.AddAction(effect);
            break;
        }
        // Completes as soon as the list is empty, without waiting for the last effect, which has
        // been handed to the board.
        if (powerupList.Count == 0)
            State = RainbowActionState.Completed;
    }
}
