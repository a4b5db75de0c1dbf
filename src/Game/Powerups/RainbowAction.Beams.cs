using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Powerups;

// How it takes a colour: beam after beam, until none of its pieces is left.
public partial class RainbowAction
{
    private const string BeamSound = "g_RAINBOW_ray";

    /// <summary>The notes of the beams, in semitones: they climb the five notes of the game.</summary>
    private static readonly int[] melody = [-12, -10, -7, -5, -2, 0, 2, 5, 7, 10, 12];

    private readonly RandomSource random = Stage.Current.Random.Fork();
    private readonly List<int> colors = [];
    private readonly HashSet<Slot> selectedSlots = [];
    private readonly List<(Piece Piece, int Life)> queuedPieces = [];
    private int lastSelectFrame,
        beams,
        beamsInFlight;

    /// <summary>Keeps a colour for itself: that of the piece it was swapped with, or the most frequent one. False when there is none.</summary>
    private bool TakeColor()
    {
        int color =
            colors.Count == 0 && Board.AllowedBasicPieceIds.Contains(SwappedPieceId) ? SwappedPieceId : Board.GetMostFreeBasicPieceId();
        if (color == 0)
            return false;
        colors.Add(color);
        Board.OnSelectMostBasicPieceId(color);
        (State, lastSelectFrame) = (RainbowActionState.Selecting, setting.selectIntervalFrame);
        Play(colors.Count == 1 ? "gather" : "gather_again");
        Queue("spin", loop: true);
        if (thunder is null)
            ShowThunder(1);
        return true;
    }

    private void Reach()
    {
        if (--lastSelectFrame > 0)
            return;
        lastSelectFrame = setting.selectIntervalFrame;
        if (SelectRandomBasicPiece() is { } slot)
            SendBeam(slot);
        else if (beamsInFlight == 0 && Board.IsAllPiecesOnGameBoardStill && (--passesLeft == 0 || !TakeColor()))
            Swell();
    }

    /// <summary>Any of the pieces of its colour that it has not reached for; those that fall in meanwhile are among them.</summary>
    private Slot? SelectRandomBasicPiece()
    {
        Slot[] left =
        [
            .. Board.slotGrid.Where(slot =>
                slot is { IsActive: true, upperPiece: null }
                && slot.nextPiece
                    is { EnteredBoard: true, CurrentMatch: null, SelectedToReplace: false, CurrentState: not Piece.State.Disposed } piece
                && piece.id == SelectPieceId
                && !selectedSlots.Contains(slot)
            ),
        ];
        return left.Length == 0 ? null : random.Pick(left);
    }

    private void SendBeam(Slot slot)
    {
        selectedSlots.Add(slot);
        LockSlotLeave(slot);
        slot.nextPiece!.OnRainbowSelect();
        if (beams % 2 == 0)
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
        // Only what it has chosen: something else may have taken the piece away meanwhile.
        if (slot is not { upperPiece: null, nextPiece: { SelectedToReplace: true } piece })
        {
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

    private int PowerupForPiece() =>
        SwappedPieceId is Constants.PieceHRocketId or Constants.PieceVRocketId
            ? random.Float() <= setting.rocketWeight
                ? Constants.PieceHRocketId
                : Constants.PieceVRocketId
            : SwappedPieceId;

    private Piece Replace(GridPosition cell, int pieceId, SpawnTypeEnum reason)
    {
        var piece = Board.ReplacePiece(cell, pieceId, reason);
        Enqueue(piece);
        return piece;
    }

    private void Enqueue(Piece piece)
    {
        queuedPieces.Add((piece, piece.Generation));
        piece.StepIntoLight();
    }

    /// <summary>All that it has reached and that still lies there, row by row from the top.</summary>
    private List<Piece> TakeQueuedPieces()
    {
        List<Piece> standing =
        [
            .. queuedPieces
                .Where(queued => queued.Piece.Generation == queued.Life && queued.Piece.CurrentState != Piece.State.Disposed)
                .Select(queued => queued.Piece)
                .OrderBy(piece => piece.LogicPosition.Y)
                .ThenBy(piece => piece.LogicPosition.X),
        ];
        queuedPieces.Clear();
        return standing;
    }
}
