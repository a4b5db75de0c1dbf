/*
 * Draws a random board in the letters of BoardFixture and plays it while checking its state. The
 * constructor builds the field, then the fixture, then the books against which goals are checked.
 * Play alternates Rest, which settles the board, checks it and searches for swaps, with Move,
 * which queues one action and a few touches during the motion. At the end PayOut sets off the
 * remaining powerups and checks once more. Any exception on the way becomes a PlayException that
 * carries the board's state, the seed and the drawing.
 */
using System.Text;
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Player;
using Gemvault.Powerups;
using Gemvault.Props;

namespace Gemvault.Testing;

/// <summary>
/// Plays a board of chance by chance: the same seed always makes the same board and the same moves. After each rest it looks for
/// anything that was left behind.
/// </summary>
public sealed class BoardPlayer
{
    private const int Colors = 5;

    /// <summary>The letters of what it plays with. Large obstacles have two by two cells.</summary>
    private const string Powerups = "-|ox*",
        Obstacles = "cbvstj$12345",
        LargeObstacles = "LS",
        Ground = "gf";

    /// <summary>What a level may ask for. A purple piece that a rainbow leaves counts for nothing, and so purple is not among it.</summary>
    private static readonly int[] goals = [1, 2, 3, 4, 101, 102, 105, 106, 107, 108, 109, 110, 118, 123, 141, 1001, 1002, 1003, 1005];

    /// <summary>
    /// The source of the player's decisions. Each draw moves it on, so adding, removing or
    /// reordering draws changes what an existing seed plays.
    /// </summary>
    private readonly RandomSource chance;

    /// <summary>For each goal what is wanted and what has left the board, together; play never changes it.</summary>
    private readonly Dictionary<int, int> books;

    public BoardPlayer(ulong seed)
    {
        chance = new RandomSource(seed);
        var (width, height) = (chance.Int(4, 11), chance.Int(4, 12));
        // One board in three has no holes; in the others up to 30 percent of the cells may become
        // one.
        string field = Draw(width, height, '?', '#', chance.Int(3) == 0 ? 0 : chance.Float(0, 0.3f));
        if (chance.Int(3) == 0)
            field = Sprinkle(field, Powerups, chance.Float(0, 0.5f));
        // Large obstacles go in first because they need four free cells in a square. PutLarge and
        // Sprinkle replace only ?, so holes and powerups stay as they are.
        if (chance.Int(2) == 0)
            field = Sprinkle(PutLarge(field), Obstacles, chance.Float(0, 0.4f));
        // Takes two to five letters from the front; three give RYB.
        string colors = "RYBGP"[..chance.IntIncluding(2, Colors)];
        // Half the boards have no ground, the others one kind in about half the cells. A spawner
        // mark that falls on a hole has no effect, since the fixture accepts active cells only.
        string bottom = Draw(width, height, '.', chance.Pick(Ground.ToCharArray()), chance.Int(2) * 0.5f),
            spawners = Draw(width, height, '.', 'v', chance.Int(2) * 0.1f);
        var driver = new Driver(seed);
        // Set before the fixture is built, so that the board starts with it.
        SuperRainbowDataMgr.Instance.BSuperRainbowActive = chance.Int(4) == 0;
        Fixture = new BoardFixture(field, colors, bottom, spawners: spawners, goals: PickGoals(), driver: driver);
        // Taken once the board stands and before the first move, so that later sums can be
        // compared with an untouched board.
        books = GameManager.LevelTarget.TargetDic.Keys.ToDictionary(goal => goal, WantedAndGone);
        Start = $"seed {seed}, {colors}\n{field}";
    }

    public BoardFixture Fixture { get; }

    /// <summary>The board as it was drawn.</summary>
    public string Start { get; }
    /// <summary>
    /// Counts a move once Move has returned, so a complaint from the following Rest includes the
    /// move that led to it.
    /// </summary>
    public int Moves { get; private set; }

    /// <summary>Makes so many moves, or fewer when the board has no more; throws when anything is wrong.</summary>
    public void Play(int moves)
    {
        try
        {
            for (int i = 0; i < moves && Rest(); i++, Moves++)
                Move();
            // When the loop ends by its count, Rest has not run since the last move, and this call
            // settles and checks it.
            Rest();
            PayOut();
        }
        catch (Exception error)
        {
            // The state is described here, while the board still stands as it failed; the first
            // exception is kept as the inner one.
            throw new PlayException($"{error.Message}\n{Describe()}", error);
        }
    }

    /// <summary>Waits until the board is still and has found its moves; false when there are none and none will come.</summary>
    private bool Rest()
    {
        var board = Fixture.Board;
        // Without a swap the board gets 0.7 seconds to shuffle, then is settled and checked again.
        // After five vain rounds it counts as finished.
        for (int shuffles = 0; shuffles < 5; shuffles++)
        {
            Fixture.Settle();
            Check();
            // Fills PossibleSwaps, from which Move picks; Move therefore relies on a Rest that
            // returned true.
            board.FindAllPossibleMatch();
            if (board.PossibleSwaps.Count > 0)
                return true;
            Fixture.Seconds(0.7f);
        }
        return false;
    }

    private void Move()
    {
        var board = Fixture.Board;
        GameManager.Moves = 100; // They never run out.
        // One move in four clicks a powerup. If none is usable, the move becomes a swap.
        if (chance.Int(4) == 0 && Usable().ToArray() is { Length: > 0 } powerups)
            board.QueueClick(chance.Pick(powerups));
        else
        {
            // Reads the queue's items without taking any out.
            var move = chance.Pick(board.PossibleSwaps.UnorderedItems.Select(item => item.Element).ToArray());
            board.QueueSwap(move.StartPosition, move.StartPosition + move.SwapDirection);
        }
        // An impatient player touches the board while it still moves.
        for (int touches = chance.Int(4); touches > 0; touches--)
        {
            // Up to three touches, each after 0 to 59 steps, so that some fall into running swaps,
            // matches and effects.
            Fixture.Step(chance.Int(60));
            Touch();
        }
    }

    /// <summary>The end of a won level: all powerups go off, and new pieces still fall in.</summary>
    private void PayOut()
    {
        // Must be set before the first powerup goes off, because Check compares the books only
        // while the level is Playing.
        GameManager.LevelProgress = LevelProgress.Rewarding;
        // The cells are listed beforehand, as the board changes during the loop. An earlier blast
        // may have taken a powerup, so each cell is looked at again before use.
        foreach (var cell in Usable().ToArray())
        {
            if (Fixture.Board.slotGrid[cell].nextPiece is Powerup powerup)
                Fixture.Board.HandlePowerupStandaloneActivate(powerup, false);
            // Three steps are too short to wait for an effect to end, so that effects can overlap.
            Fixture.Step(3);
        }
        Fixture.Settle();
        Check();
        GameManager.LevelProgress = LevelProgress.Playing;
    }

    private void Touch()
    {
        var board = Fixture.Board;
        var from = new GridPosition(chance.Int(board.BoardWidth), chance.Int(board.BoardHeight));
        var to = from + chance.Pick(GameBoardManager.adjacentLookupDirections);
        // Touches on a hole or while input is muted are dropped, as QueueClick and QueueSwap are
        // called directly here.
        if (Fixture.Game.IsInputMuted || !board.slotGrid[from].IsActive)
            return;
        // One touch in eight uses a prop. Otherwise a neighbour beyond the edge makes it a click,
        // and one on the board makes it a swap if both cells allow it.
        if (chance.Int(8) == 0)
            UseProp(from);
        else if (!board.slotGrid.IsPositionOnBoard(to))
            board.QueueClick(from);
        else if (board.IsSlotDragable(from) && board.IsSlotSwappable(to))
            board.QueueSwap(from, to);
    }

    private void UseProp(GridPosition cell)
    {
        switch (chance.Int(4))
        {
            case 0:
                Take(new Hammer()).PropActivate(cell);
                break;
            case 1:
                Take(new Gun()).PropActivate(Fixture.Board.slotGrid, cell);
                break;
            case 2:
                Take(new Cannon()).PropActivate(Fixture.Board.slotGrid, cell);
                break;
            default:
                Take(new Dice()).PropActivate();
                break;
        }

        // Places the prop and registers it as an action before PropActivate runs. As a child of
        // the board it is also found by Check if it stays behind.
        T Take<T>(T prop)
            where T : BoardEffect
        {
            Fixture.Board.Children.Add(prop);
            prop.WorldPosition = Fixture.Board.slotGrid[cell].WorldPosition with { Y = -830 };
            Fixture.Board.AddAction(prop);
            return prop;
        }
    }

    /// <summary>
    /// Evaluated lazily, so callers copy it into an array before they change the board.
    /// </summary>
    private IEnumerable<GridPosition> Usable() =>
        Fixture.Board.slotGrid.Where(slot => slot.nextPiece is { CanUse: true }).Select(slot => slot.GridPosition);

    /// <summary>Four that are never reached.</summary>
    private int[][] PickGoals()
    {
        // Shuffled as a copy: changing the shared array would make a seed's goals depend on the
        // players created before it.
        int[] kinds = [.. goals];
        chance.Shuffle(kinds);
        return [.. kinds.Take(4).Select(kind => new[] { kind, 100_000 })];
    }

    /// <summary>
    /// Gives a sum that stays the same while the counting is right. If 100,000 are wanted and three
    /// leave, 99,997 and 3 still make 100,000. For ground, 99,998 wanted less 10 lying is 99,988;
    /// if one more grows, 99,999 less 11 is the same.
    /// </summary>
    private int WantedAndGone(int goal)
    {
        int wanted = GameManager.LevelTarget.TargetDic[goal];
        // Grass also grows, and is wanted then.
        if (Constants.BottomPieceIds.Contains(goal))
            return wanted - Fixture.Board.slotGrid.Count(slot => slot.bottomPiece?.id == goal);
        var kinds = Fixture.Board.pieceConfigSO.allRegisteredPieces;
        // Pieces are counted by their own id, but several ids can share one collect id, so all
        // that match the goal are added up.
        return wanted
            + UserDataManager
                .Instance.gameData.clearedPiecesDic.Where(gone =>
                    kinds.TryGetValue(gone.Key, out var kind) && kind.pieceTargetReference.collectId == goal
                )
                .Sum(gone => gone.Value);
    }

    private void Check()
    {
        var board = Fixture.Board;
        // Left out during the payout. A positive difference means that pieces left without
        // lowering the goal: 99,998 wanted and 3 gone against 100,000 gives 1.
        if (GameManager.LevelProgress == LevelProgress.Playing)
            foreach (var (goal, sum) in books)
                Expect(WantedAndGone(goal) == sum, $"Of goal {goal}, {WantedAndGone(goal) - sum} were not counted.");
        Expect(!board.Children.OfType<BoardEffect>().Any(), "An effect was left behind.");
        Expect(Fixture.Stage.Log.Errors == 0, string.Join('\n', Fixture.Driver.Errors));
        Expect(board.MoveLock == 0 && board.LateMoveLock == 0, $"Move locks are held: {board.MoveLock}, {board.LateMoveLock}");
        Expect(!Fixture.Game.IsInputMuted, "The player's hands are tied.");
        Expect(board.SwappingPositions.Count == 0, "A swap has not ended.");
        Expect(board.MatchesToExecute.Count + board.MatchesAndDamage.Count == 0, "A match has not ended.");
        Expect(board.NewEmptyPositions.Count == 0, "Cells are held empty.");
        Expect(board.ActivatedActions.Count == 0, "An action has not ended.");
        Expect(board.RainbowSelectBasicPieceIds.Count == 0, "A rainbow still keeps its colour.");
        Expect(Fixture.Driver.Speaker.Loops.Count == 0, $"It still sounds: {string.Join(", ", Fixture.Driver.Speaker.Loops)}");
        // Shared by all cells, so that a small piece held by two of them is noticed.
        var seen = new HashSet<Piece>();
        foreach (var slot in board.slotGrid)
            CheckCell(slot, seen);
    }

    private static void CheckCell(Slot slot, HashSet<Piece> seen)
    {
        var cell = slot.GridPosition;
        // Locks come first, since a board at rest must have released them whatever the cell holds.
        Expect(slot is { EnterLock: 0, LeaveLock: 0 }, $"{cell} is locked.");
        Expect(slot.currentPiece == slot.nextPiece, $"{cell} does not know its piece.");
        if (slot.nextPiece is not { } piece)
        {
            // Only a hole, or a cell that nothing fills, may stay empty.
            Expect(!slot.IsActive || slot.FillType == FillTypes.None, $"{cell} is empty.");
            return;
        }
        Expect(slot.IsActive, $"{cell} is a hole and holds a piece.");
        if (piece.CellSize != (1, 1))
        {
            // A large piece lies in several cells, so it is tested by its reach and not added to
            // seen. With its root at (2, 3) and a size of 2 by 2, it may be held by columns 2 to 3
            // and rows 3 to 4.
            var (root, (width, height)) = (piece.GridPosition, piece.CellSize);
            Expect(
                cell.X >= root.X && cell.X < root.X + width && cell.Y >= root.Y && cell.Y < root.Y + height,
                $"{cell} holds a piece that does not reach it."
            );
            Expect(piece is { CurrentState: Piece.State.Still, ClearNum: > 0 }, $"{cell} holds an obstacle that should be gone.");
            return;
        }
        Expect(seen.Add(piece), $"{cell} holds the piece of another cell.");
        // Slot and piece must point at each other, and the piece must not be on its way to another
        // cell.
        Expect(piece.Slot == slot && piece.MovingToSlot == slot, $"{cell} holds a piece that belongs elsewhere.");
        Expect(
            piece is { CurrentState: Piece.State.Still, CurrentMatch: null, IsShown: true, ClippedBy: null },
            $"{cell} holds a piece that is not at rest."
        );
        Expect(
            piece is { SelectedByFlyBomb: 0, SelectedToReplace: false, Used: false },
            $"{cell} holds a piece that an effect has forgotten."
        );
        // Position may differ by less than 0.01 units, but scale must be exactly one.
        var distance = piece.WorldPosition - slot.WorldPosition;
        Expect(
            distance.Length() < 0.01f && piece.Scale == Vector2.One,
            $"{cell} holds a piece that is out of place by {distance}, scaled by {piece.Scale}."
        );
    }

    /// <summary>
    /// The complaint is put together even when the condition holds, so its text must be computable
    /// on a board without faults.
    /// </summary>
    private static void Expect(bool condition, string complaint)
    {
        if (!condition)
            throw new PlayException(complaint);
    }

    /// <summary>
    /// Decides each cell by itself, so part is a likelihood and not an exact share. Rows have equal
    /// length and no line break follows the last one, which PutLarge relies on when it splits them.
    /// </summary>
    private string Draw(int width, int height, char usual, char other, float part)
    {
        var rows = new StringBuilder();
        for (int y = 0; y < height; y++)
        {
            if (y > 0)
                rows.Append('\n');
            for (int x = 0; x < width; x++)
                rows.Append(chance.Chance(part) ? other : usual);
        }
        return rows.ToString();
    }

    /// <summary>Puts other letters into a part of the free cells.</summary>
    private string Sprinkle(string field, string letters, float part) =>
        string.Concat(field.Select(letter => letter == '?' && chance.Chance(part) ? letters[chance.Int(letters.Length)] : letter));

    private string PutLarge(string field)
    {
        char[][] rows = [.. field.Split('\n').Select(row => row.ToCharArray())];
        for (int tries = chance.Int(8); tries > 0; tries--)
        {
            // The corner is not drawn from the last column or row, so x + 1 and y + 1 stay inside.
            // A width of 4 gives x from 0 to 2.
            var (x, y, letter) = (chance.Int(rows[0].Length - 1), chance.Int(rows.Length - 1), chance.Pick(LargeObstacles.ToCharArray()));
            // A square that is not entirely free uses up the try, so fewer obstacles than tries
            // may appear.
            if (rows[y][x] != '?' || rows[y][x + 1] != '?' || rows[y + 1][x] != '?' || rows[y + 1][x + 1] != '?')
                continue;
            // All four cells get the letter; the fixture makes the upper left one the root and
            // points the others at it.
            rows[y][x] = rows[y][x + 1] = rows[y + 1][x] = rows[y + 1][x + 1] = letter;
        }
        return string.Join('\n', rows.Select(row => new string(row)));
    }

    private string Describe()
    {
        var board = Fixture.Board;
        // Lists only cells that are locked or whose piece is not still, which are the likely
        // reasons when Settle runs out of time.
        var unrest = board
            .slotGrid.Where(slot => slot.HasMoveConstrain || slot.nextPiece is { CurrentState: not Piece.State.Still })
            .Select(slot => $"{slot.GridPosition}: enter {slot.EnterLock}, leave {slot.LeaveLock}, {slot.nextPiece?.CurrentState}");
        return $"after {Moves} moves, frame {Fixture.Stage.Clock.Frame}, matches {board.MatchesToExecute.Count} and {board.MatchesAndDamage.Count}, "
            + $"actions {board.ActivatedActions.Count}, held empty {board.NewEmptyPositions.Count}, to match {board.PositionsToCheckMatch.Count}\n"
            + $"{string.Join('\n', unrest)}\n{Fixture.Rows}\n{Start}";
    }
}

/// <summary>Something was wrong on a board; the message tells how to see it again.</summary>
public sealed class PlayException(string message, Exception? inner = null) : Exception(message, inner);
