namespace Gemvault.Board;

/// <summary>Anything that the board ticks once a frame while it is registered there.</summary>
public interface IGameBoardAction
{
    /// <summary>Advances by one frame; returns false when finished.</summary>
    bool Tick();
}
