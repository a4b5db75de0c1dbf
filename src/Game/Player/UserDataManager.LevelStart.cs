using System.Runtime.InteropServices;
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private const int Rocket = 0;
    private const int Bomb = 1;
    private const int Rainbow = 2;

    /// <summary>The events that the last started level counts for; null before the session's first level.</summary>
    public EventGameData? eventGameData;

    /// <summary>How many event tokens each token of the level counts for.</summary>
    public int doubleManeyTimes = 1;
    public bool inDoubleTime;
    public GameData gameData = new();

    private readonly List<int> powerupsToPlace = [];
    private int powerupOfRetry;
    private bool isRetry;
    private Game_Log levelLog;

    /// <summary>The analytics values of the current level, returned by reference so that callers can set its fields.</summary>
    public static ref Game_Log LevelLog => ref Instance.levelLog;

    /// <summary>The powerups that the board places when the level starts.</summary>
    public static List<int> boostPowerups => Instance.powerupsToPlace;
    public static IReadOnlyList<int> BoostPowerups => Instance.powerupsToPlace;

    /// <summary>The powerup won for a retry by an advertisement; 0 when there is none.</summary>
    public static int retryAdPowerup => Instance.powerupOfRetry;

    /// <summary>Set to a start booster's index; returns the piece id of its powerup.</summary>
    public static int RetryPowerup
    {
        get => Instance.powerupOfRetry;
        set => Instance.powerupOfRetry = GetConvertedPieceId(value);
    }

    public static bool IsRetryMode
    {
        get => Instance.isRetry;
        set => Instance.isRetry = value;
    }

    public int hardLevelExtraCoin => GameConfigSO.hardLevelExtraCoin;
    public int superHardLevelExtraCoin => GameConfigSO.superHardLevelExtraCoin;

    public static int DoubleManeyTimes => Instance.doubleManeyTimes;
    public static bool InDoubleTime => Instance.inDoubleTime;
    public static GameData GameSceneGameData => Instance.gameData;
    public static int NewCoin => Instance.gameData.newCoins;

    public static void OnScreenChange(string screenName) => LevelLog.screen_name = screenName;

    public static void OnShowPopup(string popupName) => LevelLog.popup_name = popupName;

    /// <summary>
    /// Spends the chosen start boosters and marks the level as started: from now on it counts as lost unless it is won.
    /// An unlimited booster is always added and costs nothing.
    /// </summary>
    public static void UseStartItems(bool rocket, bool bomb, bool rainbow, bool needCons, int adItemId)
    {
        var store = Instance;
        char rocketCode = store.QueueBooster(Rocket, rocket, needCons, adItemId);
        char bombCode = store.QueueBooster(Bomb, bomb, needCons, adItemId);
        char rainbowCode = store.QueueBooster(Rainbow, rainbow, needCons, adItemId);
        LevelLog.level_booster = $"{rocketCode}_{bombCode}_{rainbowCode}";
        store.userData.safeFinishFlag = store.userData.winFlag = store.lastLevelWinFlag = false;
        store.SaveMe();
    }

    /// <summary>Spends one start booster, unless it is unlimited now.</summary>
    public void UseStartItem(int itemID)
    {
        ref var item = ref userData.startItems[itemID];
        if (item is { value: > 0, isInRange: false })
            item.value--;
    }

    public static void ClearBoostPowerups()
    {
        Instance.powerupsToPlace.Clear();
        Instance.powerupOfRetry = 0;
    }

    /// <summary>The powerup that a start booster becomes on the board.</summary>
    public static int GetConvertedPieceId(int originId) =>
        originId switch
        {
            Rocket => Stage.Current.Random.Chance(0.5f) ? Constants.PieceHRocketId : Constants.PieceVRocketId,
            Bomb => Constants.PieceBombId,
            Rainbow => Constants.PieceRainbowId,
            _ => throw new InvalidCastException($"There is no start booster {originId}."),
        };

    /// <summary>Records which events the next level counts for.</summary>
    public void RefreshAllLevelData()
    {
        var cave = CaveVentureDataMgr.Instance;
        bool inCave = cave.GetCaveVentureState() == CaveVentureState.InGame && !cave.HasCrossed;
        bool collects = CollectDataMgr.Instance.ActiveCheck();
        eventGameData = new EventGameData
        {
            caveVentureActive = inCave,
            caveVentureCurLevel = inCave ? cave.CurLevel : 0,
            collectActive = collects,
            collectPropId = collects ? CollectDataMgr.EventConfigSO.collectTargetId[CollectDataMgr.CurTargetIdIndex] : 0,
            oneToOneActive = OneToOneDataMgr.Instance.IsEventOnGoing(),
        };
        inDoubleTime = InfiniteItem(RewardType.doubleTokenTime);
        doubleManeyTimes = GameLevel?.levelType switch
        {
            GameLevel.Hard => 3,
            GameLevel.SuperHard => 5,
            _ => 1,
        };
    }

    public void OnEnterGameSceneInitializeGameData() => gameData = new GameData();

    public void EarnCoin(int newCoin) => gameData.newCoins += newCoin;

    public void OnReleasePieceRecordData(int pieceId, int value) =>
        CollectionsMarshal.GetValueRefOrAddDefault(gameData.clearedPiecesDic, pieceId, out _) += value;

    /// <summary>Queues a booster for the board. Returns its analytics code: '0' unused, '1' from stock, '2' unlimited.</summary>
    private char QueueBooster(int item, bool isChosen, bool needCons, int adItemId)
    {
        bool isFree = userData.startItems[item].isInRange;
        bool isUsed = isChosen || isFree;
        if (isUsed)
            powerupsToPlace.Add(GetConvertedPieceId(item));
        if (isChosen && needCons)
            UseStartItem(item);
        if (adItemId == item)
            powerupsToPlace.Add(GetConvertedPieceId(item));
        if (isFree)
            return '2';
        return isChosen ? '1' : '0';
    }
}
