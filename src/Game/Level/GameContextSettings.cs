using Gemvault.Foundation;
using Gemvault.Powerups;

namespace Gemvault.Level;

/// <summary>The gameplay settings of a level.</summary>
public sealed record GameContextSettings
{
    public PieceAnimationSetting pieceAnimationSetting { get; init; } = Configs.Get<PieceAnimationSetting>();
    public AssignPowerupSetting assignPowerupSetting { get; init; } = Configs.Get<AssignPowerupSetting>();
    public PowerupSetting powerupSetting { get; init; } = Configs.Get<PowerupSetting>();
    public DynamicDifficultySetting dynamicDifficultySetting { get; init; } = Configs.Get<DynamicDifficultySetting>();
    public AudioSetting audioSetting { get; init; } = new();
}

/// <summary>The names of a scene's own mixer and sound sources. The level leaves all sound to <see cref="AudioManager"/>.</summary>
public sealed record AudioSetting(string? mixer = null, string? effectSource = null, string? musicSource = null);

/// <summary>Seconds before each powerup that is placed for the player.</summary>
public sealed class AssignPowerupSetting
{
    public float assignBoostInterval { get; init; } = 0.15f;
    public float assignReviveInterval { get; init; } = 0.2f;
}

/// <summary>The first level at which each dynamic difficulty strategy may change the spawn weights.</summary>
public sealed class DynamicDifficultySetting
{
    public int basicActivateSinceLevel { get; init; }
    public int inGameActivateSinceLevel { get; init; }
    public int closeEndActivateSinceLevel { get; init; }
    public int closeEndLastFiveActivateSinceLevel { get; init; }
    public int closeEndLastThreeActivateSinceLevel { get; init; }
}
