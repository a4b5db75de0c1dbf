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
/// Plays random moves on a <see cref="RandomBoard"/> and checks the board's invariants whenever it is at rest. The same seed always
/// gives the same board and the same moves.
/// </summary>
public sealed class BoardPlayer
{
    private const int GoalCount = 4;
    private const int UnreachableAmount = 100_000;

    private readonly RandomSource random;

    /// <summary>For each goal, what remains plus what was collected. Play must never change the sum.</summary>
    private readonly Dictionary<int, int> goalTotals;
    private readonly ILookup<int, RegisteredPiece> kindsByGoal;

    public BoardPlayer(ulong seed)
    {
        random = new RandomSource(seed);
        var driver = new Driver(seed, hasDisplay: false);
        SuperRainbowDataMgr.Instance.activityState = random.Int(4) == 0 ? ESuperRainbowState.Effective : ESuperRainbowState.Locked;
        kindsByGoal = ObstacleSupport.PlayableKinds.ToLookup(kind => kind.pieceTargetReference.collectId);
        var board = new RandomBoard(random);
        Fixture = board.ToFixture(PickGoals(board), driver);
        // Pieces that fly into a collector do not count for their goal.
        var collected = Fixture.Board.CollectList.SelectMany(collector => collector.pieceColorsList).Select(color => color + 1);
        goalTotals = GameManager
            .LevelTarget.TargetDic.Keys.Except([Constants.PiecePurpleId, .. collected])
            .ToDictionary(goal => goal, GoalTotal);
        Start = $"seed {seed}, {board}";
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
            var move = random.Pick(board.PossibleSwaps.UnorderedItems.Select(item => item.Element).ToArray());
            board.QueueSwap(move.StartPosition, move.StartPosition + move.SwapDirection);
        }
        // An impatient player touches the board while it still moves.
        for (int touches = random.Int(4); touches > 0; touches--)
        {
            Fixture.Step(random.Int(60));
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
        var from = new GridPosition(random.Int(board.BoardWidth), random.Int(board.BoardHeight));
        var to = from + random.Pick(GameBoardManager.adjacentLookupDirections);
        if (Fixture.Game.IsInputMuted || !board.slotGrid[from].IsActive)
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
