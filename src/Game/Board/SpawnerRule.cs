namespace Gemvault.Board;

/// <summary>Pieces with their weights.</summary>
public sealed class SpawnerRule;
