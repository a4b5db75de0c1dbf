using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Obstacles;
using Gemvault.Pieces;
using Gemvault.Powerups;
using Gemvault.Props;

namespace Gemvault.Testing;

/// <summary>
/// Plays random moves on a <see cref="RandomBoard"/> or a level, without waiting for the board, and checks its invariants whenever it is
/// at rest. The same seed always gives the same board and the same moves.
/// </summary>
public sealed class BoardPlayer
{
    private const int GoalCount = 4;
    private const int UnreachableAmount = 100_000;

    private readonly RandomSource random;

    /// <summary>For each goal, what remains plus what was collected. Play must never change the sum.</summary>
    private readonly Dictionary<int, int> goalTotals;
    private readonly ILookup<int, RegisteredPiece> kindsByGoal;

    /// <summary>Is reported at the end, since it does the board no harm that could hide another fault.</summary>
    private string? wastedMove;

    /// <param name="seed">Another seed plays another game.</param>
    /// <param name="level">Is played in place of a random board, with goals that can't be reached.</param>
    public BoardPlayer(ulong seed, GameLevel? level = null)
    {
        random = new RandomSource(seed);
        var driver = new Driver(seed, hasDisplay: false);
        SuperRainbowDataMgr.Instance.activityState = random.Int(4) == 0 ? ESuperRainbowState.Effective : ESuperRainbowState.Locked;
        kindsByGoal = ObstacleSupport.PlayableKinds.ToLookup(kind => kind.pieceTargetReference.collectId);
        if (level is null)
        {
            var board = new RandomBoard(random);
            Fixture = board.ToFixture(PickGoals(board), driver);
            Start = $"seed {seed}, {board}";
        }
        else
        {
            level.targetInfo = [.. level.targetInfo!.Select(goal => new[] { goal[0], UnreachableAmount })];
            Fixture = new BoardFixture(level, driver);
            Start = $"seed {seed}, level {level.level}";
        }
        // Pieces that fly into a collector do not count for their goal.
        var collected = Fixture.Board.CollectList.SelectMany(collector => collector.pieceColorsList).Select(color => color + 1);
        goalTotals = GameManager
            .LevelTarget.TargetDic.Keys.Except([Constants.PiecePurpleId, .. collected])
            .ToDictionary(goal => goal, GoalTotal);
    }

    public BoardFixture Fixture { get; }

    /// <summary>The board as it was drawn.</summary>
    public string Start { get; }
    public int Moves { get; private set; }

    /// <summary>Makes up to <paramref name="moves"/> moves; throws a <see cref="PlayException"/> on any error.</summary>
    public void Play(int moves)
    {
        try
        {
            for (int i = 0; i < moves && WaitForMove(); i++, Moves++)
                Move();
            WaitForMove();
            PayOut();
            Expect(wastedMove is null, wastedMove!);
        }
        catch (Exception error)
        {
            throw new PlayException($"{error.Message}\n{Describe()}", error);
        }
    }

    /// <summary>Waits until the board is at rest and has a move; false when shuffling brings none.</summary>
    private bool WaitForMove()
    {
        var board = Fixture.Board;
        for (int shuffles = 0; shuffles < 5; shuffles++)
        {
            Fixture.Settle();
            Check();
            board.FindAllPossibleMatch();
            if (board.PossibleSwaps.Count > 0)
            {
                if (random.Int(8) == 0)
                    CheckThatItStaysAtRest();
                return true;
            }
            Fixture.Seconds(0.7f);
        }
        return false;
    }

    private void Move()
    {
        var board = Fixture.Board;
        GameManager.Moves = 100; // They never run out.
        if (random.Int(4) == 0 && PowerupCells().ToArray() is { Length: > 0 } powerups)
            board.QueueClick(random.Pick(powerups));
        else
        {
            var (from, to) = PickSwap();
            board.QueueSwap(from, to);
        }
        // An impatient player touches the board while it still moves.
        for (int touches = random.Int(8); touches > 0; touches--)
        {
            Fixture.Step(random.Int(1, 40));
            Touch();
        }
    }

    /// <summary>The end of a won level: all powerups go off, and new pieces still fall in.</summary>
    private void PayOut()
    {
        // A board without a move may just have begun another shuffle.
        Fixture.Settle();
        GameManager.LevelProgress = LevelProgress.Rewarding;
        foreach (var cell in PowerupCells().ToArray())
        {
            if (Fixture.Board.slotGrid[cell].nextPiece is Powerup powerup)
                Fixture.Board.HandlePowerupStandaloneActivate(powerup, false);
            Fixture.Step(3);
        }
        Fixture.Settle();
        Check();
        GameManager.LevelProgress = LevelProgress.Playing;
    }

    private void Touch()
    {
        var board = Fixture.Board;
        if (Fixture.Game.IsInputMuted)
            return;
        if (random.Int(2) == 0)
        {
            SwapHastily();
            return;
        }
        var from = new GridPosition(random.Int(board.BoardWidth), random.Int(board.BoardHeight));
        var to = from + random.Pick(GameBoardManager.adjacentLookupDirections);
        if (!board.slotGrid[from].IsActive)
            return;
        if (random.Int(8) == 0)
            UseProp(from);
        else if (!board.slotGrid.IsPositionOnBoard(to))
            board.QueueClick(from);
        else if (board.IsSlotDragable(from) && board.IsSlotSwappable(to))
            board.QueueSwap(from, to);
    }

    private void UseProp(GridPosition cell)
    {
        switch (random.Int(4))
        {
            case 0:
                AddProp(new Hammer()).PropActivate(cell);
                break;
            case 1:
                AddProp(new Gun()).PropActivate(Fixture.Board.slotGrid, cell);
                break;
            case 2:
                AddProp(new Cannon()).PropActivate(Fixture.Board.slotGrid, cell);
                break;
            default:
                AddProp(new Dice()).PropActivate();
                break;
        }

        T AddProp<T>(T prop)
            where T : BoardEffect
        {
            Fixture.Board.Children.Add(prop);
            prop.WorldPosition = Fixture.Board.slotGrid[cell].WorldPosition with { Y = -830 };
            Fixture.Board.AddAction(prop);
            return prop;
        }
    }

    /// <summary>
    /// Makes a swap that matches now, best with a piece that something is flying to, and waits until both have arrived. Only a swap that
    /// did something may have cost a move.
    /// </summary>
    private void SwapHastily()
    {
        var board = Fixture.Board;
        board.PossibleSwaps.Clear();
        board.FindAllPossibleMatch();
        if (board.PossibleSwaps.Count == 0)
            return;
        var (from, to) = PickSwap(move => move.ContainPosition.Exists(cell => board.slotGrid[cell].HasMoveConstrain));
        var pieces = new[] { from, to }
            .Select(cell => board.slotGrid[cell].nextPiece)
            .OfType<Piece>()
            .Select(piece => (piece, piece.Generation))
            .ToArray();
        int moves = GameManager.Moves;
        board.QueueSwap(from, to);
        Fixture.Step();
        while (board.IsSlotSwapping(from))
            Fixture.Step();
        if (GameManager.Moves != moves && !pieces.Any(HasActed))
            wastedMove ??= $"The swap of {from} and {to} in frame {Fixture.Stage.Clock.Frame} cost a move and did nothing.";

        static bool HasActed((Piece Piece, int Generation) swapped) =>
            swapped.Piece.Generation != swapped.Generation
            || swapped.Piece is { CurrentMatch: not null } or { Used: true } or { CurrentState: Piece.State.Disposed };
    }

    private (GridPosition From, GridPosition To) PickSwap(Func<PossibleSwap, bool>? prefers = null)
    {
        PossibleSwap[] moves = [.. Fixture.Board.PossibleSwaps.UnorderedItems.Select(item => item.Element)];
        PossibleSwap[] preferred = prefers is null ? [] : [.. moves.Where(prefers)];
        var move = random.Pick(preferred.Length > 0 ? preferred : moves);
        return (move.StartPosition, move.StartPosition + move.SwapDirection);
    }

    private IEnumerable<GridPosition> PowerupCells() =>
        Fixture.Board.slotGrid.Where(slot => slot.nextPiece is { CanUse: true }).Select(slot => slot.GridPosition);

    /// <summary>Coins are never a goal. The purple piece that a rainbow leaves is not counted, so purple is a goal only for hats.</summary>
    private int[][] PickGoals(RandomBoard board)
    {
        int[] goals =
        [
            .. ObstacleSupport
                .PlayableKinds.Select(kind => kind.pieceTargetReference.collectId)
                .Except([Constants.PieceNoneId, Constants.PiecePurpleId, Constants.PieceCoinId, .. board.Goals.Keys]),
        ];
        random.Shuffle(goals);
        var needed = board.Goals.Select(goal => new[] { goal.Key, goal.Value });
        return [.. needed.Concat(goals.Select(goal => new[] { goal, UnreachableAmount })).Take(GoalCount)];
    }

    private int GoalTotal(int goal) =>
        GameManager.LevelTarget.TargetDic[goal]
        + kindsByGoal[goal].Sum(kind => ObstacleSupport.Of(kind).CountCollected(Fixture.Board, kind));

    /// <summary>A level is judged once its board rests, so whatever counted later would lose a level that the last move had won.</summary>
    private void CheckThatItStaysAtRest()
    {
        int[] goals = [.. GameManager.LevelTarget.TargetDic.Values];
        for (int step = 0; step < Stage.StepsPerSecond; step++)
        {
            Fixture.Step();
            Expect(Fixture.Board.GameBoardInactivity, "The board moved again after it had come to rest.");
        }
        Expect(goals.SequenceEqual(GameManager.LevelTarget.TargetDic.Values), "A goal changed after the board had come to rest.");
    }

    private void Check()
    {
        var board = Fixture.Board;
        if (GameManager.LevelProgress == LevelProgress.Playing)
            foreach (var (goal, sum) in goalTotals)
                if (GoalTotal(goal) != sum)
                    throw new PlayException($"Of goal {goal}, {GoalTotal(goal) - sum} were not counted.");
        Expect(!board.Children.OfType<BoardEffect>().Any(), "An effect was left behind.");
        if (Fixture.Stage.Log.Errors > 0)
            throw new PlayException(string.Join('\n', Fixture.Driver.Errors));
        Expect(board.MoveLock == 0 && board.LateMoveLock == 0, $"Move locks are held: {board.MoveLock}, {board.LateMoveLock}");
        Expect(!Fixture.Game.IsInputMuted, "Input is still muted.");
        Expect(board.SwappingPositions.Count == 0, "A swap has not ended.");
        Expect(board.MatchesToExecute.Count + board.MatchesAndDamage.Count == 0, "A match has not ended.");
        Expect(board.NewEmptyPositions.Count == 0, "Cells are held empty.");
        Expect(board.ActivatedActions.Count == 0, "An action has not ended.");
        Expect(board.RainbowSelectBasicPieceIds.Count == 0, "A rainbow's colour is still reserved.");
        Expect(Fixture.Driver.Speaker.Loops.Count == 0, $"Sound loops still play: {string.Join(", ", Fixture.Driver.Speaker.Loops)}");
        var seen = new HashSet<Piece>();
        foreach (var slot in board.slotGrid)
            CheckCell(slot, seen);
        var inCells = board.slotGrid.SelectMany(slot => new[] { slot.bottomPiece, slot.nextPiece, slot.upperPiece }).ToHashSet();
        Expect(board.Children.OfType<Piece>().All(piece => !piece.IsActive || inCells.Contains(piece)), "A piece is in no cell.");
    }

    private static void CheckCell(Slot slot, HashSet<Piece> seen)
    {
        var cell = slot.GridPosition;
        int locks = slot.upperPiece is Curtain ? 1 : 0;
        ExpectCell(slot.EnterLock == locks && slot.LeaveLock == locks, "has the wrong number of locks.");
        ExpectCell(slot.upperPiece is not (Curtain { displayClearNum: 0 } or { ClearNum: 0 }), "has a cover that should be gone.");
        ExpectCell(slot.currentPiece == slot.nextPiece, "has different current and next pieces.");
        if (slot.nextPiece is not { } piece)
        {
            ExpectCell(!slot.IsActive || slot.FillType == FillTypes.None, "is empty.");
            return;
        }
        ExpectCell(slot.IsActive, "is a hole and holds a piece.");
        if (piece.LastCell != piece.GridPosition)
        {
            ExpectCell(piece.Cells.Contains(cell), "holds a piece that does not reach it.");
            ExpectCell(piece is { CurrentState: Piece.State.Still, ClearNum: > 0 }, "holds an obstacle that should be gone.");
            return;
        }
        ExpectCell(seen.Add(piece), "holds the piece of another cell.");
        ExpectCell(piece.Slot == slot && piece.MovingToSlot == slot, "holds a piece that belongs elsewhere.");
        ExpectCell(
            piece is { CurrentState: Piece.State.Still, CurrentMatch: null, IsShown: true, ClippedBy: null },
            "holds a piece that is not at rest."
        );
        ExpectCell(
            piece is { SelectedByFlyBomb: 0, SelectedToReplace: false, Used: false },
            "holds a piece that is still marked by an effect."
        );
        var distance = piece.WorldPosition - slot.WorldPosition;
        if (!(distance.Length() < 0.01f && piece.Scale == Vector2.One))
            throw new PlayException($"{cell} holds a piece that is out of place by {distance}, scaled by {piece.Scale}.");

        void ExpectCell(bool condition, string problem)
        {
            if (!condition)
                throw new PlayException($"{cell} {problem}");
        }
    }

    private static void Expect(bool condition, string message)
    {
        if (!condition)
            throw new PlayException(message);
    }

    private string Describe()
    {
        var board = Fixture.Board;
        var busyCells = board
            .slotGrid.Where(slot => slot.HasMoveConstrain || slot.nextPiece is { CurrentState: not Piece.State.Still })
            .Select(slot => $"{slot.GridPosition}: enter {slot.EnterLock}, leave {slot.LeaveLock}, {slot.nextPiece?.CurrentState}");
        return $"after {Moves} moves, frame {Fixture.Stage.Clock.Frame}, "
            + $"matches {board.MatchesToExecute.Count} and {board.MatchesAndDamage.Count}, "
            + $"actions {board.ActivatedActions.Count}, held empty {board.NewEmptyPositions.Count}, "
            + $"to match {board.PositionsToCheckMatch.Count}\n"
            + $"{string.Join('\n', busyCells)}\n{Fixture.Rows}\n{Start}";
    }
}

/// <summary>A board broke an invariant. The message has the seed that reproduces it.</summary>
public sealed class PlayException(string message, Exception? inner = null) : Exception(message, inner);
