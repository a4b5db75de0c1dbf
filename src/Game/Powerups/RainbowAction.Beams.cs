/*
 * Picks the pieces of a colour and sends a beam to each, some ticks apart. TryReserveColor opens a
 * pass, TickSelecting sends one beam per interval until no piece is left, and FinishPass opens the
 * next pass or goes on to waiting. A beam that lands puts its piece, or the powerup that takes its
 * place, into queuedPieces. The later stages empty that queue through TakeQueuedPieces.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Powerups;

// Selecting a colour: one beam for each of its pieces.
public partial class RainbowAction
{
    private const string BeamSound = "g_RAINBOW_ray";

    /// <summary>The pitches of the beam sounds in semitones: a rising pentatonic scale.</summary>
    private static readonly int[] melody = [-12, -10, -7, -5, -2, 0, 2, 5, 7, 10, 12];

    private readonly RandomSource random = Stage.Current.Random.Fork();
    private readonly List<int> colors = [];
    /// <summary>
    /// A slot goes in when its beam leaves, so CanSelect passes over it even if another piece comes
    /// to lie there.
    /// </summary>
    private readonly HashSet<Slot> selectedSlots = [];
    /// <summary>
    /// The generation is stored because pieces are pooled: a changed number means that the object
    /// now serves as another piece.
    /// </summary>
    private readonly List<(Piece Piece, int Generation)> queuedPieces = [];
    private int lastSelectFrame;
    private int beams;
    private int beamsInFlight;

    /// <summary>Reserves the colour of the swapped piece, or else the most frequent one. False when none is free.</summary>
    private bool TryReserveColor()
    {
        // Only the first colour can be that of the swapped piece; later passes find colors filled
        // and take the most frequent free one.
        int color =
            colors.Count == 0 && Board.AllowedBasicPieceIds.Contains(SwappedPieceId) ? SwappedPieceId : Board.GetMostFreeBasicPieceId();
        if (color == 0)
            return false;
        colors.Add(color);
        // TickWaiting goes through colors to release each reservation, so a reserved colour must
        // also be in that list.
        Board.OnSelectMostBasicPieceId(color);
        State = RainbowActionState.Selecting;
        lastSelectFrame = setting.selectIntervalFrame;
        Play(colors.Count == 1 ? "gather" : "gather_again");
        Queue("spin", loop: true);
        if (thunder is null)
            ShowThunder(1);
        return true;
    }

    private void TickSelecting()
    {
        lastSelectFrame--;
        if (lastSelectFrame > 0)
            return;
        lastSelectFrame = setting.selectIntervalFrame;
        // More pieces may fall in, so the pass ends only when none can be selected, no beam is
        // under way and the board is still.
        if (SelectRandomBasicPiece() is { } slot)
            SendBeam(slot);
        else if (beamsInFlight == 0 && Board.IsAllPiecesOnGameBoardStill)
            FinishPass();
    }

    private void FinishPass()
    {
        passesLeft--;
        // passesLeft is tested first, so no colour is reserved after the last pass.
        if (passesLeft == 0 || !TryReserveColor())
        {
            StartWaiting();
            return;
        }
        StopLoopSound();
        StartLoopSound();
    }

    /// <summary>A random unselected piece of its colour, including those that fell in meanwhile.</summary>
    private Slot? SelectRandomBasicPiece()
    {
        Slot[] left = [.. Board.slotGrid.Where(CanSelect)];
        return left.Length == 0 ? null : random.Pick(left);
    }

    private bool CanSelect(Slot slot)
    {
        if (slot is not { IsActive: true, upperPiece: null, nextPiece: { } piece } || selectedSlots.Contains(slot))
            return false;
        return piece.id == SelectPieceId
            && piece is { EnteredBoard: true, CurrentMatch: null, SelectedToReplace: false, CurrentState: not Piece.State.Disposed };
    }

    private void SendBeam(Slot slot)
    {
        selectedSlots.Add(slot);
        LockSlotLeave(slot);
        slot.nextPiece!.OnRainbowSelect();
        // The pitch climbs one note per two beams sent and stays on the last note from the 21st
        // beam on. With beams at 5 it is melody[2], which is -7 semitones or -7/12 of an octave.
        if (beamsInFlight % 2 == 0)
            AudioManager.PlayAudio(BeamSound, pitch: melody[Math.Min(beams / 2, melody.Length - 1)] / 12f);
        beams++;
        Board.Vibrate();
        this.PunchScale(0.14f, 0.12f, 8);
        beamsInFlight++;
        var beam = new RainbowLineAction();
        Board.Children.Add(beam);
        beam.Initialize(Position, slot, OnLineReachEndPosition, _ => beamsInFlight--, Passes > 1 ? SelectPieceId : 0, SelectPieceId);
        Board.AddAction(beam);
    }

    private void OnLineReachEndPosition(Slot slot)
    {
        // Another effect may have removed the selected piece meanwhile.
        if (slot is not { upperPiece: null, nextPiece: { SelectedToReplace: true } piece })
        {
            // Gives back the lock that SendBeam took, since no piece is queued for this slot.
            UnlockSlotLeave(slot);
            return;
        }
        if (MakesPowerups)
            Replace(slot.GridPosition, PowerupForPiece(), SpawnTypeEnum.RainbowSpawn);
        else
        {
            piece.OnRainbowSelect();
            Enqueue(piece);
        }
        ShowThunder(thunderCount + 1);
    }

    private int PowerupForPiece()
    {
        // Each replaced piece draws its own rocket, whichever one was swapped: with a rocketWeight
        // of 0.5, a draw of 0.3 gives the H rocket and 0.7 the V rocket.
        if (SwappedPieceId is not (Constants.PieceHRocketId or Constants.PieceVRocketId))
            return SwappedPieceId;
        return random.Float() <= setting.rocketWeight ? Constants.PieceHRocketId : Constants.PieceVRocketId;
    }

    private Piece Replace(GridPosition cell, int pieceId, SpawnTypeEnum reason)
    {
        var piece = Board.ReplacePiece(cell, pieceId, reason);
        Enqueue(piece);
        return piece;
    }

    private void Enqueue(Piece piece)
    {
        queuedPieces.Add((piece, piece.Generation));
        piece.RaiseAboveShade();
    }

    /// <summary>Empties the queue and returns the pieces that are still on the board, row by row from the top.</summary>
    private List<Piece> TakeQueuedPieces()
    {
        List<Piece> alive =
        [
            .. queuedPieces
                .Where(queued => queued.Piece.Generation == queued.Generation && queued.Piece.CurrentState != Piece.State.Disposed)
                .Select(queued => queued.Piece)
                .OrderBy(piece => piece.LogicPosition.Y)
                .ThenBy(piece => piece.LogicPosition.X),
        ];
        queuedPieces.Clear();
        return alive;
    }
}
