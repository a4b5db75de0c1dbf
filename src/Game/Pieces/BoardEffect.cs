using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>An animated effect above the pieces, ticked as a board action. It is a child of the board and shakes with it.</summary>
public abstract class BoardEffect : Puppet, IGameBoardAction
{
    /// <summary>How long a heavy blast shakes the board.</summary>
    public const float ShakeSeconds = 0.17f;

    protected BoardEffect(string file)
        : base(file) => Layer = Engine.Layer.VFX;

    protected static GameBoardManager Board => GameBoardManager.instance;

    /// <summary>The cell below a part of the puppet.</summary>
    protected GridPosition CellUnder(string part) => Board.GetGridPositionByWorldPosition(Part(part).WorldPosition);

    public abstract bool Tick();
}
