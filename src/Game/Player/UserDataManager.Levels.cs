using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>The last main level until champions league season data has been received.</summary>
    internal const int MaxLevelWithoutSeasons = 2500;

    /// <summary>The level that is loaded for play.</summary>
    public GameLevel? nextLevel;

    /// <summary>The text of the level file that was read last.</summary>
    public string? levelConfig;

    private int currentLevelID;

    public static int NextLevelID => Instance.userData.nextLevel;

    /// <summary>The main level that was loaded last. A win moves <see cref="NextLevelID"/> on, and leaves this one.</summary>
    public static int CurrentLevelID
    {
        get => Instance.currentLevelID;
        set => Instance.currentLevelID = value;
    }

    /// <summary>How far the player had come when the loaded level began. A round of the league comes after all main levels.</summary>
    public static int PlayedLevelID => IsChampionsRound ? NextLevelID : CurrentLevelID;

    /// <summary>The loaded level's file number, which selects its tutorials and gifts; 0 if none is loaded.</summary>
    public static int LevelFileID => Math.Abs(GameLevel?.level ?? 0);

    public static GameLevel? GameLevel
    {
        get
        {
            if (Instance.nextLevel is null)
                LoadNextLevel();
            return Instance.nextLevel;
        }
    }

    public static int MaxLevel_Debug => GameConfigSO.maxLevel;

    /// <summary>The last playable main level. A champions league season can lower it to its entry level.</summary>
    public static int MaxLevel
    {
        get
        {
            if (DebugMode)
                return GameConfigSO.maxLevel;
            var league = ChampionsLeagueDataMgr.Instance;
            int running = league.activityState != EChampionsLeagueState.Normal ? league.ChampsRequestLevel : 0;
            int[] requests = [running, league.NextChampsRequestLevel, league.MaxRequestLevelId];
            int requested = requests.FirstOrDefault(level => level > 0);
            if (requested > 0)
                return Math.Min(GameConfigSO.maxLevel, requested);
            return Instance.userData.hasGetChampsRemoteData ? GameConfigSO.maxLevel : MaxLevelWithoutSeasons;
        }
    }

    /// <summary>No main level is left. The first season can lower <see cref="MaxLevel"/> far below a player's level.</summary>
    public static bool MaxLevelReached => NextLevelID > MaxLevel;

    /// <summary>There is a main level or a round of the champions league to play.</summary>
    public static bool HasLevelToPlay => !MaxLevelReached || IsChampionsRound;

    /// <summary>How many home areas are open.</summary>
    public static int SceneCount => Math.Min((MaxLevel - 900) / 100 + 24, GameConfigSO.maxSceneID);

    public int MaxSceneID => GameConfigSO.maxSceneID;

    public static bool HasGetChampsRemoteData
    {
        get => Instance.userData.hasGetChampsRemoteData;
        set
        {
            Instance.userData.hasGetChampsRemoteData = value;
            Instance.SaveMe();
        }
    }

    /// <summary>Reads the level for a level number, after reordering; null if it has no file.</summary>
    public static GameLevel? LoadGameLevelById(int level, bool rangeCheck)
    {
        if (rangeCheck)
            level = Math.Clamp(level, 1, MaxLevel);
        int file = FileOf(level);
        if (Stage.Current.Platform.Assets.ReadText($"levels/u_level{file}.json") is not { } text)
        {
            if (level > 0 && level <= MaxLevel)
                Stage.Current.Log.WarnOnce($"levels/u_level{file}.json does not exist.");
            return null;
        }
        Instance.levelConfig = text;
        return Board.GameLevel.Read(text, file, Configs.Get<PieceConfigSO>());
    }

    public static void LoadLevel(int level)
    {
        if (LoadGameLevelById(level, false) is not { } found)
            return;
        CurrentLevelID = level;
        Instance.nextLevel = found;
        if (MaxLevel >= level)
            Instance.userData.nextLevel = level;
        LevelLog.level_type = found.levelType switch
        {
            GameLevel.Hard => "hard",
            GameLevel.SuperHard => "superhard",
            GameLevel.Reward => "reward",
            _ => "normal",
        };
    }

    /// <summary>Loads what the level button would play.</summary>
    public static void LoadNextLevel()
    {
        if (IsChampionsRound)
            LoadChampionsLeagueLevel(ChampionsLeagueDataMgr.Instance.RoundIndex);
        else
            LoadLevel(NextLevelID);
    }

    private static bool IsChampionsRound => ChampionsLeagueDataMgr.Instance.activityState == EChampionsLeagueState.InActivity;

    /// <summary>
    /// Maps a level number to its file. Later reorder versions apply on top of earlier ones: each unit that applies raises the version
    /// that the next one must have, so that of several units of the first version only one counts.
    /// </summary>
    private static int FileOf(int level)
    {
        int step = 1;
        foreach (var unit in Configs.Get<LevelReorderConfigSO>().ReorderInfo)
        {
            if (Instance.userData.levelVersion < unit.levelVersion || unit.levelVersion < step)
                continue;
            if (level < unit.startLevel || level > unit.endLevel)
                continue;
            level += unit.levelDelta;
            step++;
        }
        return level;
    }
}
