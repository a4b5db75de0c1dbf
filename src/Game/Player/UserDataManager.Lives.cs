using Gemvault.Events;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private const int MaxLifeWithPass = 8;

    public static int Life => Instance.userData.life.value;
    public static bool InfiniteLife => Instance.userData.life.isInRange;
    public static long InfiniteLifeExpireTime => Instance.userData.life.endTime;
    public static bool HaveLife => InfiniteLife || Life > 0;
    public static bool FullLife => Life == MaxLife;
    public static int MaxLife => BattlePassDataMgr.Instance.IsAdvanced ? MaxLifeWithPass : Instance.maxLife;

    /// <summary>When the next life comes, and when each way to refill them opens again.</summary>
    public static long LifeRegenTime => Instance.userData.lifeRegenTime.updateTime;
    public static int LifeAdCount => Instance.userData.lifeAdCount;
    public static long LifeAdCoolDownTime => Instance.userData.lifeAdCooldownTime.updateTime;
    public static long LifeAdCountRegenTime => Instance.userData.lifeAdCountRegenTime.updateTime;
    public static long LifeFreeCoolDownTime => Instance.userData.lifeFreeCooldownTime.updateTime;

    public int maxLife => GameConfigSO.maxLife;
    public int maxLifeAd => GameConfigSO.maxLifeAd;
    public long lifeRegenInterval => GameConfigSO.lifeRegenInterval;
    public long lifeAdCooldownInterval => GameConfigSO.lifeAdCooldownInterval;
    public long lifeAdCountRegenInterval => GameConfigSO.lifeAdCountRegenInterval;
    public long lifeFreeCooldownInterval => GameConfigSO.lifeFreeCooldownInterval;

    public static void AddLife(int value, bool resetRegen, bool instantSave)
    {
        if (FullLife)
            return;
        var store = Instance;
        ref var life = ref store.userData.life;
        life.value = Math.Min(life.value + value, MaxLife);
        if (FullLife)
            InvokeSafely(store.lifeFull);
        else if (resetRegen)
            store.userData.lifeRegenTime.ResetTime(store.lifeRegenInterval);
        if (instantSave)
            store.SaveMe();
    }

    /// <summary>Spends a life for a lost level; with unlimited lives it costs nothing. Whoever calls it saves.</summary>
    public void UseLife()
    {
        if (userData.life.value == 0 || userData.life.isInRange)
            return;
        if (FullLife)
            userData.lifeRegenTime.ResetTime(lifeRegenInterval);
        userData.life.value--;
    }

    /// <summary>Fills the lives for a watched advertisement. The first of a full set starts the time until all are back.</summary>
    public static void AddLifeByAd()
    {
        if (FullLife)
            return;
        var store = Instance;
        var data = store.userData;
        data.lifeAdCooldownTime.ResetTime(store.lifeAdCooldownInterval);
        if (data.lifeAdCount == store.maxLifeAd)
            data.lifeAdCountRegenTime.ResetTime(store.lifeAdCountRegenInterval);
        data.lifeAdCount--;
        AddLife(MaxLife, false, true);
    }

    /// <summary>Fills the lives for nothing. From the third time on the player has to wait for the next.</summary>
    public static void AddLifeByFree()
    {
        if (FullLife)
            return;
        var store = Instance;
        if (++store.userData.freeLifeTimes > 2)
            store.userData.lifeFreeCooldownTime.ResetTime(store.lifeFreeCooldownInterval);
        AddLife(MaxLife, false, true);
    }

    public static void BuyLife(int price)
    {
        Instance.userData.coins -= price;
        Instance.SaveMe();
        AddLife(MaxLife, false, true);
    }

    public static void AddLifeTime(int minute, bool instantSave)
    {
        Instance.userData.life.AddTime(minute);
        if (instantSave)
            Instance.SaveMe();
    }

    public static bool CheckHasFreeLiveCanGetToday() => Stage.Current.Clock.Today > LocalDate(Instance.userData.lastGetFreeLivesTime);

    public static void GetFreeLiveCurDay()
    {
        Instance.ObtainReward(CommonReward.SingleRewardArray(RewardType.lifeTime, 30), LogEventRewardItemGetSource.daily_lives);
        Instance.userData.lastGetFreeLivesTime = Stage.Current.Clock.Now;
        Instance.SaveMe();
    }

    public static void ClearLifeTime_Test() => Instance.userData.life.endTime = 0;

    public static void UseLife_Test()
    {
        Instance.UseLife();
        Instance.SaveMe();
    }

    /// <summary>What time has done to the lives since the last second.</summary>
    private void RegenerateLives(ref bool needSave)
    {
        userData.life.TimeCheck(ref needSave);
        ref var regeneration = ref userData.lifeRegenTime;
        if (!FullLife && IsFromTheFuture(regeneration))
        {
            regeneration.ResetTime(lifeRegenInterval);
            needSave = true;
        }
        if (!FullLife && regeneration.UpdateCheck)
        {
            long late = Stage.Current.Clock.Now - regeneration.updateTime;
            long lives = lifeRegenInterval > 0 ? late / lifeRegenInterval + 1 : 1;
            AddLife((int)Math.Min(lives, MaxLife), false, false);
            regeneration.startTime += lives * lifeRegenInterval;
            regeneration.updateTime += lives * lifeRegenInterval;
            needSave = true;
        }
        if (userData.lifeAdCount != maxLifeAd && userData.lifeAdCountRegenTime.UpdateCheck)
        {
            userData.lifeAdCount = maxLifeAd;
            needSave = true;
        }
    }

    /// <summary>Brings the lives up to date after a start. The season pass is not known yet: only the usual number comes back.</summary>
    private void CatchUpLives()
    {
        const int usualLives = 5;
        ref var life = ref userData.life;
        ref var regeneration = ref userData.lifeRegenTime;
        life.TimeInit();
        if (life.value < usualLives)
        {
            if (IsFromTheFuture(regeneration))
                regeneration.ResetTime(lifeRegenInterval);
            long elapsed = Stage.Current.Clock.Now - regeneration.startTime;
            for (; life.value < usualLives && elapsed > lifeRegenInterval; elapsed -= lifeRegenInterval)
            {
                life.value++;
                regeneration.startTime += lifeRegenInterval;
            }
            regeneration.updateTime = regeneration.startTime + lifeRegenInterval;
        }
        Realign(ref userData.lifeAdCooldownTime, lifeAdCooldownInterval);
        Realign(ref userData.lifeAdCountRegenTime, lifeAdCountRegenInterval);
        Realign(ref userData.lifeFreeCooldownTime, lifeFreeCooldownInterval);
        userData.lastGetFreeLivesTime = Math.Min(userData.lastGetFreeLivesTime, Stage.Current.Clock.Now);
    }

    /// <summary>Takes the due time from the start and the interval of today's rules.</summary>
    private static void Realign(ref TimePair timer, long interval)
    {
        if (IsFromTheFuture(timer))
            timer.ResetTime(interval);
        else
            timer.updateTime = timer.startTime + interval;
    }

    /// <summary>The device's clock was set back since it was started: left alone, it would fall due in months or never.</summary>
    private static bool IsFromTheFuture(in TimePair timer) => timer.startTime > Stage.Current.Clock.Now;

    private static DateOnly LocalDate(long time) => DateOnly.FromDateTime(Stage.Current.Clock.ToLocal(time));
}
