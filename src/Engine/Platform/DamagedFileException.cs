namespace Gemvault.Engine;

/// <summary>A shipped file without which the game can't go on is missing or damaged. The message names it.</summary>
public sealed class DamagedFileException(string message, Exception? cause = null) : Exception(message, cause);
