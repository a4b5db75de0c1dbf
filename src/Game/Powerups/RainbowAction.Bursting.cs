using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

// What becomes of the pieces that it has reached.
public partial class RainbowAction
{
    private const string OverSound = "g_RAINBOW_over";

    private readonly Queue<(Powerup Powerup, int Life)> powerupList = [];
    private int activeDelayFrameCnt,
        lastActivateFrame;

    /// <summary>Draws breath before everything bursts.</summary>
    private void Swell()
    {
        (State, activeDelayFrameCnt) = (RainbowActionState.Waiting, setting.activeDelayFrame);
        Play("swell");
    }

    private void Gather()
    {
        if (activeDelayFrameCnt-- > 0)
            return;
        if (!hasLeftItsCell)
            Explode();
        if (queuedPieces.Exists(queued => queued.Piece is Powerup { spawnFinishFlag: false } growing && growing.Generation == queued.Life))
            return;
        foreach (int color in colors)
            Board.ReleaseSelectMostBasicPieceId(color);
        State = RainbowActionState.Activating;
        if (!MakesPowerups || SwappedPieceId == Constants.PieceBombId)
            return;
        foreach (var powerup in TakeQueuedPieces().OfType<Powerup>())
        {
            powerup.RainbowPreactive(this);
            powerupList.Enqueue((powerup, powerup.Generation));
        }
    }

    /// <summary>It bursts itself, and leaves one more piece of its colour or the powerup that it was swapped with.</summary>
    private void Explode()
    {
        hasLeftItsCell = true;
        Alpha = 0;
        shade.Leave();
        StopHumming();
        HideThunder();
        Board.explodeVFXPool.Play(WorldPosition, "fx/rainbow:explode", OverBeams);
        if (MakesPowerups)
        {
            Replace(rainbowPos, SwappedPieceId, SpawnTypeEnum.RainbowCenterSpawn);
            Board.DamageBottomPiece(GridDamage.NewDamage(true, true, GridDamageType.Match), rainbowPos);
            return;
        }
        AudioManager.PlayAudio(OverSound);
        var piece = Replace(rainbowPos, SelectPieceId, SpawnTypeEnum.RainbowSpawn);
        piece.SetAlpha(0);
        ((BasicPiece)piece).IsRainbowCenter = true;
    }

    private void SetOff()
    {
        if (!MakesPowerups)
            ClearColor();
        else if (SwappedPieceId == Constants.PieceBombId)
            BlowUpBombs();
        else
            FireNext();
    }

    /// <summary>All pieces burst in the same moment, as one blow for what stands beside several of them.</summary>
    private void ClearColor()
    {
        var blow = GridDamage.NewDamage(true, true, GridDamageType.Match);
        blow.collectEventCount = 0;
        foreach (var piece in TakeQueuedPieces())
            Board.RainbowActionDamage(piece, blow.SplashOf(piece.PieceColors), blow);
        if (blow.collectEventCount > 0)
            Board.ShowCollectEventVFX(rainbowPos, blow.collectEventCount, TokenKind.RedPiece);
        Board.OnSimpleMatch();
        ReleaseMoveLock();
        State = RainbowActionState.Completed;
    }

    private void BlowUpBombs()
    {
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

    /// <summary>Fly-bombs and rockets leave one after the other. Those that others have set off are passed over.</summary>
    private void FireNext()
    {
        if (--lastActivateFrame > 0)
            return;
        lastActivateFrame = setting.activateIntervalFrame;
        while (powerupList.TryDequeue(out var next))
        {
            if (next.Powerup.Generation != next.Life || next.Powerup.CurrentState == Piece.State.Disposed)
                continue;
            UnlockSlotLeave(Board.slotGrid[next.Powerup.LogicPosition]);
            IGameBoardAction? effect = next.Powerup is FlyBomb flyBomb
                ? flyBomb.RainbowActionActivate()
                : (next.Powerup as Rocket)?.RainbowActionActivate();
            Board.AddAction(effect);
            if (effect is not null)
                break;
        }
        if (powerupList.Count == 0)
            State = RainbowActionState.Completed;
    }
}
