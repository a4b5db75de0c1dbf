using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>An animated thing over the pieces that works on the board until it is done. It stands on the board, and shakes with it.</summary>
public abstract class BoardEffect : Puppet, IGameBoardAction
{
    protected BoardEffect(string file)
        : base(file) => Layer = Engine.Layer.VFX;

    protected static GameBoardManager Board => GameBoardManager.instance;

    /// <summary>The cell that a part of it is over.</summary>
    protected GridPosition CellUnder(string part) => Board.GetGridPositionByWorldPosition(Part(part).WorldPosition);

    public abstract bool Tick();
}
