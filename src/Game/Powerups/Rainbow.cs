namespace Gemvault.Powerups;

/// <summary>Clears all pieces of a colour.</summary>
public sealed class Rainbow : Powerup
{
    public static bool SuperRainbowActive { get => false; set { } }
}
