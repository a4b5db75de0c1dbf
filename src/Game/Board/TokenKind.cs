namespace Gemvault.Board;

/// <summary>The event tokens that can be earned on the board.</summary>
public enum TokenKind
{
    /// <summary>A red piece, for the collect event.</summary>
    RedPiece,

    /// <summary>A fly-bomb, for the collect event.</summary>
    FlyBomb,

    /// <summary>A lightning bolt, for the duel.</summary>
    Duel,
}
