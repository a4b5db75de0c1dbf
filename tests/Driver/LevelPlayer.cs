using Gemvault.App;
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Player;
using Gemvault.Powerups;

namespace Gemvault.Testing;

/// <summary>Plays the running level with the mouse: waits for the board, looks for a move, and drags the piece.</summary>
/// <param name="driver">A game in which a level runs or is about to.</param>
/// <param name="seed">Another seed makes other moves.</param>
public sealed class LevelPlayer(Driver driver, ulong seed = 1)
{
    private const float LongestWait = 60;
    private const int StepsToSearch = 300;

    /// <summary>The levels that introduce the obstacles after the tutorial levels.</summary>
    public static readonly int[] ObstacleLevels = [27, 30, 33, 37, 42, 51, 66, 74, 96, 122, 136, 152, 170, 190, 212];

    private readonly RandomSource random = new(seed);

    private static GameBoardManager Board => GameBoardManager.instance;

    /// <summary>True when the player may make a move right now.</summary>
    public bool CanMove => !PopupManager.IsOpen && IsMyTurn;

    private static GameManager? Level => Stage.Current.Find<GameManager>() is { IsDestroyed: false, IsLeaving: false } level ? level : null;
    private static bool IsOver => Level is { IsEnding: true };

    private static bool IsMyTurn =>
        Level is { IsInputMuted: false }
        && GameManager.LevelProgress == LevelProgress.Playing
        && Board.GameBoardInactivity
        && (Board.PossibleSwaps.Count > 0 || Board.InactivityTicks > StepsToSearch && Taps().Any());

    /// <summary>Starts a level directly, skipping the home screen.</summary>
    /// <param name="change">Modifies the loaded level before it starts.</param>
    /// <param name="withTutorial">Shows the level's tutorial.</param>
    public static LevelPlayer Enter(Driver driver, int level = 1, Action<GameLevel>? change = null, bool withTutorial = false)
    {
        Boot.RegisterAll();
        UserDataManager.Instance.InitCheck(false);
        LoadOwnFile(driver, level);
        change?.Invoke(UserDataManager.GameLevel!);
        UserDataManager.UseStartItems(false, false, false, true, -1);
        UserDataManager.Instance.RefreshAllLevelData();
        UserDataManager.LevelLog.start_type = "normal";
        UserDataManager.OnScreenChange("screen_playPage");
        driver.Stage.Scenes.Load(GameScene.SceneName);
        driver.Step(2);
        var guide = GuideManagerInGame.Instance;
        if (!withTutorial)
            guide.guideCfg = guide.guideCfg with { allGuideInfo = [] };
        return new LevelPlayer(driver);
    }

    /// <summary>A level that has just been built is played from its own file, although the order of levels does not know it yet.</summary>
    private static void LoadOwnFile(Driver driver, int level)
    {
        var order = Configs.Get<LevelReorderConfigSO>();
        if (driver.Stage.Platform.Assets.ReadText($"levels/u_level{level}.json") is not null)
            Configs.Set(new LevelReorderConfigSO());
        UserDataManager.LoadLevel(level);
        Configs.Set(order);
    }

    /// <summary>Steps until the player may move, following tutorials on the way; false when the level ends instead.</summary>
    public bool Wait()
    {
        driver.Until(() => IsOver || IsMyTurn || IsTutorialOrPropActive, LongestWait);
        while (IsTutorialOrPropActive)
        {
            FollowTutorial();
            driver.Until(() => IsOver || IsMyTurn || IsTutorialOrPropActive, LongestWait);
        }
        return !IsOver;
    }

    /// <summary>Makes the best move according to <see cref="MoveJudge"/>, instead of any that a hint could show.</summary>
    public bool IsGreedy { get; init; }

    /// <summary>Matches gems anywhere, and fires a powerup only when nothing else is possible.</summary>
    public bool IsBeginner { get; init; }

    /// <summary>A tutorial is on the screen, or a prop is selected.</summary>
    public static bool IsTutorialOrPropActive =>
        Level is not null && (GuideManagerInGame.IsGuiding || GameManager.CurrentProp != UsingProp.None);

    /// <summary>Does what the tutorial shows: selects the prop, makes the move, throws the dice, or just taps the board.</summary>
    public void FollowTutorial()
    {
        driver.Seconds(0.3f);
        var prop = driver.Shown().OfType<PropButton>().FirstOrDefault(button => button is { IsTouchable: true, Layer: Layer.GuideLayer });
        if (prop is not null && GameManager.CurrentProp == UsingProp.None)
            driver.Tap(prop);
        else if (GameManager.CurrentProp == UsingProp.Dice)
            driver.Tap("Shuffle");
        else if (GuideManagerInGame.Instance.curGuideData?.guideMoves is [var move, ..] && GuideManagerInGame.IsGuiding)
            Make(new(move.fromPos, move.toPos));
        else
            Make(new(AnyTarget, AnyTarget));
    }

    /// <summary>For <see cref="RandomPlayer.Before"/>: sometimes follows the tutorial or uses the selected prop.</summary>
    public string? MaybeFollowTutorial(RandomSource random)
    {
        if (PopupManager.IsOpen || !IsTutorialOrPropActive || !random.Chance(0.3f))
            return null;
        FollowTutorial();
        return "Follow the tutorial, or use the selected prop";
    }

    /// <summary>Makes one move with the mouse.</summary>
    public void Move()
    {
        if (!Wait())
            return;
        var chosen =
            IsGreedy ? MoveJudge.Best(random)
            : IsBeginner ? MoveJudge.PlainMatch(random)
            : null;
        Make(chosen ?? random.Pick(Moves() is { Length: > 0 } moves ? [.. moves.Select(ToMove)] : Taps().ToArray()));
    }

    /// <summary>Plays until the level is won or the moves have run out; true when it is won.</summary>
    public bool PlayToEnd()
    {
        while (Wait())
            Move();
        driver.Until(
            () => GameManager.LevelTarget.IsAllTargetsCompleted || GameManager.LevelProgress == LevelProgress.Finished,
            LongestWait
        );
        return GameManager.LevelTarget.IsAllTargetsCompleted;
    }

    /// <summary>Makes moves until one of them completes the goal with <paramref name="movesLeft"/> to spare.</summary>
    public void Win(int movesLeft)
    {
        while (!TryWin(movesLeft))
        {
            // Two rainbows can have completed the level's own goals.
            if (GameManager.LevelTarget.IsAllTargetsCompleted)
                return;
            Assume(!IsOver);
            Move();
        }
    }

    /// <summary>Wins if there is a move of plain pieces just now.</summary>
    public bool TryWin(int movesLeft) => End(movesLeft, 1);

    /// <summary>Makes the last move, and misses the goal.</summary>
    public void RunOut() => Assume(End(0, 500));

    private bool End(int movesLeft, int goal)
    {
        if (!Wait() || Array.Find(Moves(), move => PieceOf(move) is BasicPiece) is not { } move)
            return false;
        UserDataManager.GameLevel!.targetInfo =
        [
            [PieceOf(move)!.id, goal],
        ];
        GameManager.LevelTarget = new LevelTarget(UserDataManager.GameLevel.targetInfo, Board.pieceConfigSO);
        MainGameUIManager.Instance.InitializeLevelTargetDisplay(GameManager.LevelTarget);
        GameManager.Moves = movesLeft + 1;
        Make(ToMove(move));
        return true;
    }

    /// <summary>A cell that a tutorial's tap or a prop can be used on.</summary>
    private static GridPosition AnyTarget =>
        Board.slotGrid.Last(slot => slot.CanReceiveSelect && slot.GetTopPiece()?.CanBeHit(slot.bottomPiece) == true).GridPosition;

    private static Piece? PieceOf(PossibleSwap move) => Board.slotGrid[move.StartPosition].nextPiece;

    private static PossibleSwap[] Moves() => [.. Board.PossibleSwaps.UnorderedItems.Select(item => item.Element)];

    private static LevelMove ToMove(PossibleSwap move) => new(move.StartPosition, move.StartPosition + move.SwapDirection);

    /// <summary>Powerups that a tap sets off. While there is one, a board without a match is not shuffled.</summary>
    private static IEnumerable<LevelMove> Taps() =>
        Board
            .slotGrid.Where(slot => slot.nextPiece is Powerup { CanBeTapped: true } && slot.CanReceiveSelect && slot.upperPiece is null)
            .Select(slot => new LevelMove(slot.GridPosition, slot.GridPosition));

    private void Make(LevelMove move)
    {
        var position = Board.GetGridPositionWorldPosition(move.From);
        // The shade of a popup may still lie over the board.
        driver.Until(() => driver.Stage.Input.HitTest(position) is CanvasInputSystem);
        if (move.From == move.To)
            driver.Tap(position);
        else
            driver.Drag(position, Board.GetGridPositionWorldPosition(move.To));
    }

    private static void Assume(bool holds)
    {
        if (!holds)
            throw new InvalidOperationException("The level is over.");
    }
}
