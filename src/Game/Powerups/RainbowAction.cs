using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>
/// The effect of a rainbow: reserves a colour and sends a beam to each of its pieces. Once the board is still they are cleared together,
/// or fired if they were turned into powerups. Two rainbows send a wave over the whole board instead.
/// </summary>
public partial class RainbowAction() : BoardEffect("fx/rainbow")
{
    /// <summary>The steps of a rainbow's effect.</summary>
    public enum RainbowActionState
    {
        Selecting,
        Waiting,
        Activating,
        Completed,
        IdleWaiting,
    }

    private const string LoopSound = "g_RAINBOW_effect";
    private const int OrderAboveBeams = 198;

    private readonly RainbowSetting setting = BoardSettings.Current.RainbowAction;
    private readonly HashSet<Slot> lockedSlots = [];

    private RainbowShade shade = null!;
    private Action? destroyCallback;
    private GridPosition rainbowPos;
    private int passesLeft;
    private bool independentActive;
    private bool holdsMoveLock;
    private bool hasLeftItsCell;
    private bool isLoopPlaying;

    public RainbowActionState State { get; private set; }

    /// <summary>0 alone, or the id of the piece that it was swapped with.</summary>
    public int SwappedPieceId { get; private set; }

    /// <summary>The colour being selected, 0 for none.</summary>
    public int SelectPieceId => colors.Count > 0 ? colors[^1] : 0;

    /// <summary>The number of colours that it selects, or of waves that it sends.</summary>
    protected virtual int Passes => 1;

    private bool IsPair => SwappedPieceId == Constants.PieceRainbowId;
    private bool MakesPowerups => !IsPair && Constants.PowerupPieceIds.Contains(SwappedPieceId);

    /// <param name="destroyCallback">Takes the fired pieces off the board.</param>
    /// <param name="independentActive">
    /// The player activated it: it releases the move lock when its colour is cleared, and the late one at its end.
    /// </param>
    public void Initialize(Rainbow rainbow, int swappedPieceId, Action? destroyCallback, bool independentActive)
    {
        rainbowPos = rainbow.LogicPosition;
        SwappedPieceId = swappedPieceId;
        this.destroyCallback = destroyCallback;
        this.independentActive = independentActive;
        passesLeft = Passes;
        Order = OrderAboveBeams;
        shade = RainbowShade.Enter(Board);
        // For a pair of powerups the board has already released the move lock.
        holdsMoveLock = independentActive && !IsPair && !MakesPowerups;
        if (IsPair)
        {
            WindUp();
            return;
        }
        LockSlotLeave(Board.slotGrid[rainbowPos]);
        StartLoopSound();
        if (!TryReserveColor())
            EndWithoutColor();
    }

    public override bool Tick()
    {
        switch (State)
        {
            case RainbowActionState.Selecting:
                TickSelecting();
                break;
            case RainbowActionState.Waiting:
                TickWaiting();
                break;
            case RainbowActionState.Activating:
                TickActivating();
                break;
            case RainbowActionState.IdleWaiting:
                TickWave();
                break;
            case RainbowActionState.Completed:
                End();
                return false;
        }
        return true;
    }

    /// <summary>Plays the short animation for when no colour is free.</summary>
    private void EndWithoutColor()
    {
        State = RainbowActionState.IdleWaiting;
        Play("spin");
        Queue("fizzle", delay: setting.failFindDelay)
            .OnEnd(() =>
            {
                State = RainbowActionState.Completed;
                PlayOverSound();
            });
    }

    /// <summary>Removes the fired pieces, unless they have been replaced.</summary>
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
        StopLoopSound();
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

    // Selected cells are leave-locked until the rainbow is done.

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

    /// <summary>Unlocks the cell of a powerup that it created and that was hit before its turn.</summary>
    public void OnPowerupActive(Powerup powerup) => UnlockSlotLeave(Board.slotGrid[powerup.LogicPosition]);

    private void StartLoopSound()
    {
        isLoopPlaying = GameManager.LevelProgress != LevelProgress.Finished;
        if (isLoopPlaying)
            AudioManager.PlayLoopAudio(LoopSound);
    }

    private void StopLoopSound()
    {
        if (isLoopPlaying)
            AudioManager.StopLoopAudio(LoopSound);
        isLoopPlaying = false;
    }

    /// <summary>Stops the sound loops, also when the level is left midway.</summary>
    protected override void OnDestroyed()
    {
        StopLoopSound();
        StopWindingUp();
    }
}
