namespace Gemvault.Board;

/// <summary>A pattern of cells that turns a match into a powerup.</summary>
public sealed class MatchShape;
