namespace Gemvault.Player;

/// <summary>Makes a loaded record safe to play with.</summary>
internal static class SaveRepair
{
    private const int LastStage = 3;

    /// <summary>Amounts stay well below <see cref="int.MaxValue"/>, so that adding a reward cannot overflow.</summary>
    private const int MaxAmount = 999_999_999;

    /// <summary>Fills in missing entries and clamps values to their ranges. Returns the values that were out of range.</summary>
    public static List<string> Apply(UserDataManager.UserData data)
    {
        var config = UserDataManager.GameConfigSO;
        List<string> changes = [];
        Resize(ref data.startItems, nameof(data.startItems), 3);
        Resize(ref data.gameItems, nameof(data.gameItems), 4);
        Resize(ref data.buildStage, nameof(data.buildStage), 5);
        foreach (var item in Enum.GetValues<ItemID>())
            data.allGameItems.TryAdd(item, default);
        Clamp(ref data.coins, nameof(data.coins));
        Clamp(ref data.newCoin, nameof(data.newCoin));
        Clamp(ref data.stars, nameof(data.stars));
        Clamp(ref data.life.value, nameof(data.life));
        Clamp(ref data.robotWareHouseIndex, nameof(data.robotWareHouseIndex));
        Clamp(ref data.winStreak, nameof(data.winStreak));
        for (int i = 0; i < data.startItems.Length; i++)
            Clamp(ref data.startItems[i].value, nameof(data.startItems));
        for (int i = 0; i < data.gameItems.Length; i++)
            Clamp(ref data.gameItems[i], nameof(data.gameItems));
        for (int i = 0; i < data.buildStage.Length; i++)
            Clamp(ref data.buildStage[i], nameof(data.buildStage), max: LastStage);
        Clamp(ref data.nextLevel, nameof(data.nextLevel), 1, Math.Max(UserDataManager.MaxLevelWithoutSeasons, config.maxLevel) + 1);
        Clamp(ref data.levelVersion, nameof(data.levelVersion), 1);
        Clamp(ref data.currentScene, nameof(data.currentScene), 1, config.maxSceneID);
        return changes;

        // A comma that has become a digit makes two entries one.
        void Resize<T>(ref T[] items, string name, int length)
        {
            if (items.Length != length)
                changes.Add($"{name} ({items.Length} entries)");
            Array.Resize(ref items, length);
        }

        void Clamp(ref int value, string name, int min = 0, int max = MaxAmount)
        {
            int clamped = Math.Clamp(value, min, max);
            if (clamped != value)
                changes.Add($"{name} ({value})");
            value = clamped;
        }
    }
}
