using System.Text.Json;
using System.Text.Json.Serialization;
using Gemvault.Home;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>
    /// The contents of the save file. Times are unix seconds.
    /// A field missing from the file is 0, false or empty; <see cref="NewUserData"/> sets a new player's values.
    /// </summary>
    public sealed class UserData
    {
        public string? uid;
        public string? userName;
        public bool defaultName;
        public long dataCreateTime;
        public int avatarID;
        public int frameID;
        public int themeID;
        public bool musicOn;
        public bool soundOn;
        public bool vibrationOn;
        public bool hintOn;

        public int coins;
        public ResourceWithTimestamp life;
        public TimePair lifeRegenTime;
        public int lifeAdCount;
        public TimePair lifeAdCooldownTime;
        public TimePair lifeAdCountRegenTime;
        public TimePair lifeFreeCooldownTime;

        /// <summary>Rocket, bomb and rainbow.</summary>
        public ResourceWithTimestamp[] startItems = new ResourceWithTimestamp[3];
        public Dictionary<ItemID, ResourceWithTimestamp> allGameItems = [];

        /// <summary>Hammer, gun, cannon and dice.</summary>
        public int[] gameItems = new int[4];
        public int stars;
        public int nextLevel;

        /// <summary>The next level has not been lost yet.</summary>
        public bool curLevelFirstWinFlag;
        public int firstTryWinNum;

        /// <summary><see cref="nextLevel"/> when the new-prop popup was last shown.</summary>
        public int levelEvent;

        /// <summary><see cref="nextLevel"/> when the thousand-levels popup was last shown.</summary>
        public int thousandLevelEvent;

        public int buildSceneVersion;
        public int currentScene;
        public int[] buildStage = new int[5];

        public int winStreak;
        public int longestWinStreak;
        public int winTimesThisDay;
        public int loseStreak;
        public int levelVersion;

        /// <summary>False from the start of a level until its win or loss is recorded.</summary>
        public bool safeFinishFlag;

        /// <summary>The coins of a won level wait to be collected at home.</summary>
        public bool winFlag;
        public int newCoin;

        /// <summary>The star of that win is granted. In the file only until the coins follow, a moment later.</summary>
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
        public bool winStarPaid;
        public Dictionary<int, int> clearedPiecesDict = [];

        /// <summary>When the game was started this time.</summary>
        public long initTime;
        public long lastInitTime;

        public Dictionary<int, string> eventDataDict = [];
        public string? languageName;
        public RateUsData rateUsData;
        public Dictionary<GuideModelKey, int> guideModelData = [];
        public LeaderboardManager.LeaderBoardRankData leaderBoardRankData;
        public BillingLog billingLog;
        public Game_Save_Log saveLog;
        public Dictionary<string, string> shopLocalPriceDic = [];

        /// <summary>The store ids of purchases that are granted, until the store confirms that they are consumed.</summary>
        public List<string> grantedUnconsumedIds = [];
        public int freeLifeTimes;

        /// <summary>The shuffled levels of the champions league; this and the next two are JSON arrays.</summary>
        public string? championsLeagueNormalLevelString;
        public string? championsLeagueHardLevelString;
        public string? championsLeagueVeryHardLevelString;
        public int robotWareHouseIndex;
        public long lastGetFreeLivesTime;

        /// <summary>Unused; kept for the save format.</summary>
        public int maxLevel;
        public long lastLevelTime;
        public bool hasGetChampsRemoteData;

        /// <summary>Members written by a newer version of the game, preserved when saving.</summary>
        [JsonExtensionData]
        public Dictionary<string, JsonElement>? unknown;
    }
}
