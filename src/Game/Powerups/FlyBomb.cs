namespace Gemvault.Powerups;

/// <summary>Flies to the most useful cell.</summary>
public sealed class FlyBomb : Powerup;
