using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Level;

namespace Gemvault.Board;

// Shuffling, for a board without a move and for the dice.
// An arrangement is an array parallel to the list of shuffled cells: the destination of each cell's piece.
public partial class GameBoardManager
{
    private const double NoMatchTipInterval = 8;

    /// <summary>Automatic shuffles in a row that may find nothing before a move is constructed.</summary>
    private const int MaxFailedShuffles = 3;

    private double lastNoMatchTipTime = double.MinValue;
    private int failedShuffles;

    /// <summary>How often the board had no move and was shuffled.</summary>
    public int AutoShuffleCount { get; private set; }

    /// <summary>Logs that the initial board contains a match, which the first frames of play will clear.</summary>
    public void HandleStartShuffle() => Stage!.Log.Error("StartShuffle");

    /// <summary>Shuffles a board without a move so that it has one. Does nothing while a powerup can still be tapped.</summary>
    public void HandleAutoShuffle()
    {
        if (!boardInitialized || GameManager.LevelProgress != LevelProgress.Playing || GameManager.instance.IsEnding)
            return;
        if (GetGameBoardPowerupCountDic(true).Keys.Any(id => id != Constants.PieceRainbowId || GetMostFreeBasicPieceId() != 0))
            return;
        // Almost every random arrangement has a move. The constructed one is the fallback; if none can be constructed, none exists.
        var cells = ShufflableCells(Constants.BasicPieceIds);
        var fallback = HasThreeOfAKind(cells) ? ArrangeOneMove(cells) : null;
        if (fallback is null)
        {
            ShowNoMatchTip();
            return;
        }
        var arrangement = FindArrangement(cells, autoShuffleMaxAttempt);
        if (arrangement is null && failedShuffles < MaxFailedShuffles)
        {
            failedShuffles++;
            return;
        }
        failedShuffles = 0;
        AutoShuffleCount++;
        DoRearrange(cells, arrangement ?? fallback);
    }

    private void ShowNoMatchTip()
    {
        double now = Stage!.Clock.Time;
        if (now - lastNoMatchTipTime < NoMatchTipInterval)
            return;
        lastNoMatchTipTime = now;
        PopupManager.PopupText(Stage.Texts.Get("Level_NoMatch_Tip"));
    }

    /// <summary>True when nothing falls, matches or fires, apart from the given action.</summary>
    public bool IsAtRestExceptFor(IGameBoardAction caller) =>
        ActivatedActions.TrueForAll(action => action == caller)
        && !shuffling
        && SwappingPositions.Count
            + MatchesToExecute.Count
            + MatchesAndDamage.Count
            + NewEmptyPositions.Count
            + PositionsToCheckMatch.Count
            + NewPiecesToCheckMatch.Count
            == 0
        && slotGrid.All(slot => slot.nextPiece is null or { CurrentState: Piece.State.Still })
        && boardActiveLock <= 0;

    /// <summary>The shuffle of the dice. It moves the pieces even if it finds no arrangement with a move.</summary>
    public void HandleDiceShuffle(int maxAttempts)
    {
        var plain = ShufflableCells(Constants.BasicPieceIds);
        List<Slot> cells = [.. plain, .. ShufflableCells(Constants.PowerupPieceIds)];
        DoRearrange(cells, (HasThreeOfAKind(plain) ? FindArrangement(cells, maxAttempts) : null) ?? ExchangeInPairs(cells));
    }

    private List<Slot> ShufflableCells(IReadOnlySet<int> pieceIds)
    {
        List<Slot> cells = [];
        foreach (var slot in slotGrid)
            if (
                slot is { IsActive: true, HasMoveConstrain: false, HasUnMovablePiece: false, upperPiece: null }
                && slot.nextPiece
                    is { CurrentMatch: null, CurrentState: Piece.State.Still, SelectedByFlyBomb: 0, SelectedToReplace: false } piece
                && pieceIds.Contains(piece.id)
            )
                cells.Add(slot);
        return cells;
    }

    private static bool HasThreeOfAKind(List<Slot> cells) => cells.CountBy(cell => cell.nextPiece!.id).Any(kind => kind.Value > 2);

    /// <summary>Shuffles up to <paramref name="maxAttempts"/> + 1 times, until an arrangement has a move.</summary>
    private Slot[]? FindArrangement(List<Slot> cells, int maxAttempts)
    {
        var random = Stage!.Random.Fork();
        Slot[] destinations = [.. cells];
        for (int attempt = 0; attempt <= maxAttempts; attempt++)
        {
            random.Shuffle(destinations);
            if (HasMoveWith(cells, destinations))
                return destinations;
        }
        return null;
    }

    private bool HasMoveWith(List<Slot> cells, Slot[] destinations)
    {
        Piece?[] pieces = [.. cells.Select(cell => cell.nextPiece)];
        try
        {
            for (int i = 0; i < destinations.Length; i++)
                destinations[i].nextPiece = pieces[i];
            return CanFindPossibleMatch(slotGrid);
        }
        finally
        {
            for (int i = 0; i < pieces.Length; i++)
                cells[i].nextPiece = pieces[i];
        }
    }

    /// <summary>Constructs an arrangement in which one swap lines up three equal pieces; null if the board's shape allows none.</summary>
    private Slot[]? ArrangeOneMove(List<Slot> cells)
    {
        foreach (var from in cells)
        foreach (var direction in adjacentLookupDirections)
        {
            if (PartnerOf(from, direction) is not { } to)
                continue;
            foreach (var line in basicMatchPositions)
            {
                Slot[] goals = [from, .. cells.Where(cell => cell != to && line.Contains(cell.GridPosition - to.GridPosition))];
                if (goals.Distinct().Count() == 3)
                    return SendThreeOfAKindTo(goals, cells);
            }
        }
        return null;
    }

    private static Slot[] SendThreeOfAKindTo(Slot[] goals, List<Slot> cells)
    {
        Slot[] destinations = [.. cells];
        var kind = cells.GroupBy(cell => cell.nextPiece!.id).MaxBy(kind => kind.Count())!;
        foreach (var (piece, goal) in kind.Zip(goals))
        {
            int from = cells.IndexOf(piece);
            int to = Array.IndexOf(destinations, goal);
            (destinations[from], destinations[to]) = (destinations[to], destinations[from]);
        }
        return destinations;
    }

    /// <summary>Pairs the cells at random and exchanges the pieces of each pair.</summary>
    private Slot[] ExchangeInPairs(List<Slot> cells)
    {
        Slot[] order = [.. cells];
        Stage!.Random.Fork().Shuffle(order);
        return [.. cells.Select(cell => order[^(Array.IndexOf(order, cell) + 1)])];
    }

    private void DoRearrange(List<Slot> cells, Slot[] destinations)
    {
        var moves = cells
            .Zip(destinations)
            .Where(move => move.First != move.Second)
            .ToDictionary(move => move.First.GridPosition, move => move.Second.GridPosition);
        if (moves.Count > 0)
            DoRearrange(moves);
    }

    /// <summary>Animates a permutation of pieces, given as a map from source cell to destination cell.</summary>
    public void DoRearrange(Dictionary<GridPosition, GridPosition> dic) => Flow.Run(Rearrange(dic));

    private async Flow Rearrange(Dictionary<GridPosition, GridPosition> dic)
    {
        var level = GameManager.instance;
        List<(Piece Piece, Slot From, Slot To)> flights = [.. FlightsOf(dic)];
        shuffling = true;
        level.MutePlayerInputOnGameBoard();
        foreach (var (_, from, _) in flights)
            from.IncreaseEnterAndLeaveLock();
        try
        {
            AudioManager.PlayAudio("g_block_reflash");
            Vibrate();
            await Flow.Delay(pieceAnimationSetting.pieceArrangeDelayDuration);
            float seconds = FlightSeconds(dic);
            await Flow.All([.. flights.Select(flight => Fly(flight.Piece, flight.To, seconds))]);
            foreach (var (piece, _, to) in flights)
            {
                piece.ForceSetSlot(to);
                PositionsToCheckMatch.Add(to.GridPosition);
            }
        }
        finally
        {
            foreach (var (_, from, _) in flights)
                from.DecreaseEnterAndLeaveLock();
            level.ReceivePlayerInputOnGameBoard();
            shuffling = false;
        }
    }

    private IEnumerable<(Piece Piece, Slot From, Slot To)> FlightsOf(Dictionary<GridPosition, GridPosition> dic)
    {
        foreach (var (from, to) in dic)
        {
            if (!GridMath.IsPositionOnBoard(slotGrid, from, out var start) || !GridMath.IsPositionOnBoard(slotGrid, to, out var goal))
                Stage!.Log.Warning("Rearrange encounters an error: OOB");
            else if (start.nextPiece is not { } piece)
                Stage!.Log.Warning("Rearrange encounters an error: Null Reference");
            else
                yield return (piece, start, goal);
        }
    }

    /// <summary>The flight time of all pieces: the average distance divided by the configured speed.</summary>
    private float FlightSeconds(Dictionary<GridPosition, GridPosition> dic) =>
        dic.Where(move => move.Key != move.Value)
            .Select(move => new Vector2(move.Value.X - move.Key.X, move.Value.Y - move.Key.Y).Length())
            .DefaultIfEmpty()
            .Average() / pieceAnimationSetting.pieceArrangeMoveSpeed;

    /// <summary>Flies a piece to its new cell, drawn above the others.</summary>
    private async Flow Fly(Piece piece, Slot to, float seconds)
    {
        const float lifted = 1.15f;
        piece.Layer = Engine.Layer.VFX;
        _ = piece.ScaleTo(lifted, seconds / 2).Ease(Ease.OutSine).Loop(2, backAndForth: true);
        await piece.MoveTo(GetGridPositionLocalPosition(to.GridPosition), seconds).Ease(pieceAnimationSetting.pieceArrangeMoveEase);
        piece.Layer = Engine.Layer.CenterPiece;
    }
}
