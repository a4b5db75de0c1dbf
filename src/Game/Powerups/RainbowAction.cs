using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>
/// What a rainbow does. It takes a colour for itself and sends a beam to each of its pieces. When the board is still all of them burst at
/// once, or they have become powerups and go off. Two rainbows send a wave over the whole board instead.
/// </summary>
public partial class RainbowAction() : BoardEffect("fx/rainbow")
{
    public enum RainbowActionState
    {
        Selecting,
        Waiting,
        Activating,
        Completed,
        IdleWaiting,
    }

    private const string HumSound = "g_RAINBOW_effect";
    private const int OverBeams = 198;

    private readonly RainbowSetting setting = BoardSettings.Current.RainbowAction;
    private readonly HashSet<Slot> lockedSlots = [];

    private RainbowShade shade = null!;
    private Action? destroyCallback;
    private GridPosition rainbowPos;
    private int passesLeft;
    private bool independentActive,
        holdsMoveLock,
        hasLeftItsCell,
        isHumming;

    public RainbowActionState State { get; private set; }

    /// <summary>0 alone, or the id of the piece that it was swapped with.</summary>
    public int SwappedPieceId { get; private set; }

    /// <summary>The colour that it reaches for now, 0 for none.</summary>
    public int SelectPieceId => colors.Count > 0 ? colors[^1] : 0;

    /// <summary>How often it goes over the board before everything bursts.</summary>
    protected virtual int Passes => 1;

    private bool IsPair => SwappedPieceId == Constants.PieceRainbowId;
    private bool MakesPowerups => !IsPair && Constants.PowerupPieceIds.Contains(SwappedPieceId);

    /// <param name="destroyCallback">Takes the fired pieces off the board.</param>
    /// <param name="independentActive">The player did it: it gives back the late move lock at its end, and the early one when its colour bursts.</param>
    public void Initialize(Rainbow rainbow, int swappedPieceId, Action? destroyCallback, bool independentActive)
    {
        (rainbowPos, SwappedPieceId) = (rainbow.LogicPosition, swappedPieceId);
        (this.destroyCallback, this.independentActive) = (destroyCallback, independentActive);
        (passesLeft, Order) = (Passes, OverBeams);
        shade = RainbowShade.Enter(Board);
        // Of a pair of powerups the board itself has given it back.
        holdsMoveLock = independentActive && !IsPair && !MakesPowerups;
        if (IsPair)
        {
            WindUp();
            return;
        }
        LockSlotLeave(Board.slotGrid[rainbowPos]);
        Hum();
        if (!TakeColor())
            Fizzle();
    }

    public override bool Tick()
    {
        switch (State)
        {
            case RainbowActionState.Selecting:
                Reach();
                break;
            case RainbowActionState.Waiting:
                Gather();
                break;
            case RainbowActionState.Activating:
                SetOff();
                break;
            case RainbowActionState.IdleWaiting:
                Sweep();
                break;
            case RainbowActionState.Completed:
                End();
                return false;
        }
        return true;
    }

    /// <summary>There is no colour to take: it shines for a moment and is gone.</summary>
    private void Fizzle()
    {
        State = RainbowActionState.IdleWaiting;
        Play("spin");
        Queue("fizzle", delay: setting.failFindDelay)
            .OnEnd(() =>
            {
                State = RainbowActionState.Completed;
                if (!MakesPowerups)
                    AudioManager.PlayAudio(OverSound);
            });
    }

    /// <summary>Takes the fired pieces off the board, unless something has taken their place.</summary>
    private void LeaveBoard()
    {
        if (hasLeftItsCell)
            return;
        hasLeftItsCell = true;
        shade.Leave();
        destroyCallback?.Invoke();
    }

    private void End()
    {
        StopHumming();
        LeaveBoard();
        ReleaseMoveLock();
        if (independentActive)
            Board.DecLateMoveLock();
        GameManager.instance.ReceivePlayerInputOnGameBoard();
        CountThunder();
        foreach (var slot in lockedSlots)
            slot.DecreaseLeaveLock();
        Destroy();
    }

    private void ReleaseMoveLock()
    {
        if (holdsMoveLock)
            Board.DecMoveLock();
        holdsMoveLock = false;
    }

    // While it works nothing falls out of the cells that it has reached for.

    private void LockSlotLeave(Slot slot)
    {
        if (lockedSlots.Add(slot))
            slot.IncreaseLeaveLock();
    }

    private void UnlockSlotLeave(Slot slot)
    {
        if (lockedSlots.Remove(slot))
            slot.DecreaseLeaveLock();
    }

    /// <summary>A powerup that it has made was hit before its turn.</summary>
    public void OnPowerupActive(Powerup powerup) => UnlockSlotLeave(Board.slotGrid[powerup.LogicPosition]);

    private void Hum()
    {
        isHumming = GameManager.LevelProgress != LevelProgress.Finished;
        if (isHumming)
            AudioManager.PlayLoopAudio(HumSound);
    }

    private void StopHumming()
    {
        if (isHumming)
            AudioManager.StopLoopAudio(HumSound);
        isHumming = false;
    }

    /// <summary>Also when the level is left in the midst of it.</summary>
    protected override void OnDestroyed()
    {
        StopHumming();
        StopWindingUp();
    }
}
