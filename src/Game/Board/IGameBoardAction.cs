namespace Gemvault.Board;

/// <summary>Anything that the board ticks once a frame while it is registered there.</summary>
public interface IGameBoardAction
{
    /// <summary>Does a frame's work; false when there is nothing left to do.</summary>
    bool Tick();
}
