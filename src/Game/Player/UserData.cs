using System.Text.Json;
using System.Text.Json.Serialization;
using Gemvault.Home;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>
    /// Everything that is kept of a player, as it stands in the save file. Times are unix seconds.
    /// Without a value in the file a field is 0, false or empty; <see cref="NewUserData"/> says what a new player has.
    /// </summary>
    public sealed class UserData
    {
        public string? uid;
        public string? userName;
        public bool defaultName;
        public long dataCreateTime;
        public int avatarID,
            frameID,
            themeID;
        public bool musicOn,
            soundOn,
            vibrationOn,
            hintOn;

        public int coins;
        public ResourceWithTimestamp life;
        public TimePair lifeRegenTime;
        public int lifeAdCount;
        public TimePair lifeAdCooldownTime,
            lifeAdCountRegenTime,
            lifeFreeCooldownTime;

        /// <summary>Rocket, bomb and rainbow.</summary>
        public ResourceWithTimestamp[] startItems = new ResourceWithTimestamp[3];
        public Dictionary<ItemID, ResourceWithTimestamp> allGameItems = [];

        /// <summary>Hammer, gun, cannon and dice.</summary>
        public int[] gameItems = new int[4];
        public int stars;

        /// <summary>The next level when the last star was given: each won level brings one, however often the game is closed before its coins.</summary>
        public int starLevel;

        public int nextLevel;

        /// <summary>The next level has not been lost yet.</summary>
        public bool curLevelFirstWinFlag;
        public int firstTryWinNum;

        /// <summary>The next level at which the popup of a new prop, and that of a thousand levels, was last shown.</summary>
        public int levelEvent,
            thousandLevelEvent;

        public int buildSceneVersion;
        public int currentScene;
        public int[] buildStage = new int[5];

        public int winStreak,
            longestWinStreak,
            winTimesThisDay,
            loseStreak;
        public int levelVersion;

        /// <summary>The last level that was started has its result.</summary>
        public bool safeFinishFlag;

        /// <summary>The coins of a won level wait to be collected at home.</summary>
        public bool winFlag;
        public int newCoin;
        public Dictionary<int, int> clearedPiecesDict = [];

        /// <summary>This start of the game and the one before.</summary>
        public long initTime,
            lastInitTime;

        public Dictionary<int, string> eventDataDict = [];
        public string? languageName;
        public RateUsData rateUsData;
        public Dictionary<GuideModelKey, int> guideModelData = [];
        public LeaderboardManager.LeaderBoardRankData leaderBoardRankData;
        public BillingLog billingLog;
        public Game_Save_Log saveLog;
        public Dictionary<string, string> shopLocalPriceDic = [];
        public int freeLifeTimes;

        /// <summary>The shuffled levels of the champions league, each list as a JSON array.</summary>
        public string? championsLeagueNormalLevelString,
            championsLeagueHardLevelString,
            championsLeagueVeryHardLevelString;
        public int robotWareHouseIndex;
        public long lastGetFreeLivesTime;

        /// <summary>Kept for the file's sake only.</summary>
        public int maxLevel;
        public long lastLevelTime;
        public bool hasGetChampsRemoteData;

        /// <summary>What a newer version of the game has written into the file. It stays there until that one comes back.</summary>
        [JsonExtensionData]
        public Dictionary<string, JsonElement>? unknown;
    }
}
