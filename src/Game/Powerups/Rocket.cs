namespace Gemvault.Powerups;

/// <summary>Clears a row or a column.</summary>
public sealed class Rocket : Powerup;
