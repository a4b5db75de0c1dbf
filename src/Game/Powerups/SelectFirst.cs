using Gemvault.Board;

namespace Gemvault.Powerups;

/// <summary>A strategy that only scores cells; it has no rule for choosing one.</summary>
public sealed class SelectFirst(GameBoardManager board) : FlyBombSelectStrategy(board);
