using Gemvault.Board;
using Gemvault.Interface;
using Gemvault.Level;

namespace Gemvault.Testing;

/// <summary>Plays the running level as a player does: waits for the board, looks for a move, and drags one piece onto its neighbour.</summary>
/// <param name="driver">A game in which a level runs or is about to.</param>
/// <param name="seed">Another seed makes other moves.</param>
public sealed class LevelPlayer(Driver driver, ulong seed = 1)
{
    private const float LongestWait = 60;

    private readonly RandomSource chance = new(seed);

    private static GameBoardManager Board => GameBoardManager.instance;

    /// <summary>Steps until the player may move; false when the level ends instead.</summary>
    public bool Wait()
    {
        driver.Until(() => IsOver || IsMyTurn, LongestWait);
        return !IsOver;
    }

    /// <summary>Makes one move with the mouse.</summary>
    public void Move()
    {
        if (!Wait()) return;
        var move = chance.Pick(Board.PossibleSwaps.UnorderedItems.Select(item => item.Element).ToArray());
        driver.Drag(Board.GetGridPositionWorldPosition(move.StartPosition), Board.GetGridPositionWorldPosition(move.StartPosition + move.SwapDirection));
    }

    /// <summary>Plays until the level is won or the moves have run out.</summary>
    public void PlayToEnd()
    {
        while (Wait()) Move();
    }

    private static GameManager? Level => Stage.Current.Find<GameManager>() is { IsDestroyed: false } level ? level : null;
    private static bool IsOver => Level is { IsEnding: true };

    /// <summary>True when the player may make a move right now.</summary>
    public bool CanMove => !PopupManager.IsOpen && IsMyTurn;

    private static bool IsMyTurn => Level is { IsInputMuted: false } && GameManager.LevelProgress == LevelProgress.Playing
        && Board.GameBoardInactivity && Board.PossibleSwaps.Count > 0;
}
