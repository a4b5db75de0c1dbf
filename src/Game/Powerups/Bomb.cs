namespace Gemvault.Powerups;

/// <summary>Clears a square.</summary>
public sealed class Bomb : Powerup;
