using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>The plain coloured piece, the only kind that forms matches.</summary>
public sealed class BasicPiece : Piece, IGameBoardAction
{
    /// <summary>The pieces that fly into this one when it is the centre of a powerup match.</summary>
    public List<Piece> mergePieces { get; } = [];

    /// <summary>A red piece that still shows its own token of the collect event.</summary>
    public bool collectEventFlag { get; set; }

    public override bool CanReceiveDamage => base.CanReceiveDamage && CurrentMatch is null;

    public void AddMergePiece(Piece piece) => mergePieces.Add(piece);

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;

    /// <summary>Collects the merged pieces and lets the board create the powerup.</summary>
    public bool Tick() => false;
}
