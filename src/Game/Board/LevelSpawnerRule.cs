namespace Gemvault.Board;

/// <summary>What falls out of each spawner.</summary>
public sealed class LevelSpawnerRule;
