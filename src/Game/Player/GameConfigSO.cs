using System.Text.Json;
using System.Text.Json.Serialization;

namespace Gemvault.Player;

/// <summary>The rules of the game outside its levels. Intervals are in seconds.</summary>
public sealed class GameConfigSO : IJsonOnDeserialized
{
    public int maxLife = 5;
    public int maxLifeAd = 5;
    public int maxSceneID = 4;
    public int maxLevel = 3;
    public long lifeRegenInterval = 60;
    public long lifeAdCooldownInterval = 60;
    public long lifeAdCountRegenInterval = 21600;
    public long lifeFreeCooldownInterval = 14400;
    public int levelExtraCoin = 10;
    public int hardLevelExtraCoin = 100;
    public int superHardLevelExtraCoin = 150;
    public int startItemUnlockLevel = 7;
    public int streakBonusUnlockLevel = 32;

    /// <summary>The level files from which the hammer, the gun, the cannon and the dice can be used.</summary>
    public int[] PropUnlockLevel = [];
    public int starterBundleUnlockLevel = 20;
    public CommonReward[] levelRewards = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (maxSceneID < 1)
            throw new JsonException("maxSceneID must be at least 1.");
    }
}
