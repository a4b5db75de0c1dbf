using Gemvault.Events;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    public const int MaxLifeWithPass = 8;

    public static int Life => Instance.userData.life.value;
    public static bool InfiniteLife => Instance.userData.life.isInRange;
    public static long InfiniteLifeExpireTime => Instance.userData.life.endTime;
    public static bool HaveLife => InfiniteLife || Life > 0;

    /// <summary>
    /// Also true for the extra lives of a season pass that has ended, so that no refill is sold that would take them away.
    /// </summary>
    public static bool FullLife => Life >= MaxLife;
    public static int MaxLife => BattlePassDataMgr.Instance.IsAdvanced ? MaxLifeWithPass : Instance.maxLife;

    /// <summary>When the next life regenerates.</summary>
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

    /// <summary>Spends a life for a lost level, unless lives are unlimited. The caller saves.</summary>
    public void UseLife()
    {
        if (userData.life.value == 0 || userData.life.isInRange)
            return;
        if (Life == MaxLife)
            userData.lifeRegenTime.ResetTime(lifeRegenInterval);
        userData.life.value--;
    }

    /// <summary>Refills lives after a rewarded ad. Using the first of a full set of ads starts the timer that restores the set.</summary>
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

    /// <summary>Refills lives for free. From the third refill on, each starts a cooldown.</summary>
    public static void AddLifeByFree()
    {
        if (FullLife)
            return;
        var store = Instance;
        store.userData.freeLifeTimes++;
        if (store.userData.freeLifeTimes > 2)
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

    /// <summary>Regenerates lives and ad refills; called every second.</summary>
    private void RegenerateLives(ref bool needSave)
    {
        userData.life.TimeCheck(ref needSave);
        ref var regeneration = ref userData.lifeRegenTime;
        if (!FullLife && IsFromTheFuture(regeneration))
        {
            regeneration.ResetTime(lifeRegenInterval);
            needSave = true;
        }
        // The extra lives of a season pass that has ended.
        if (Life > MaxLife && regeneration.UpdateCheck)
        {
            userData.life.value = MaxLife;
            InvokeSafely(lifeFull);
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

    /// <summary>Regenerates lives for the time offline. The season pass is not loaded yet, so the normal maximum applies.</summary>
    private void CatchUpLives()
    {
        const int usualLives = 5;
        ref var life = ref userData.life;
        ref var regeneration = ref userData.lifeRegenTime;
        life.TimeInit();
        Realign(ref regeneration, lifeRegenInterval);
        if (life.value < usualLives)
        {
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

    /// <summary>Recomputes a timer's due time with the currently configured interval. One with an impossible start begins anew.</summary>
    private static void Realign(ref TimePair timer, long interval)
    {
        if (timer.startTime < 0 || IsFromTheFuture(timer))
            timer.ResetTime(interval);
        else
            timer.updateTime = timer.startTime + interval;
    }

    /// <summary>True if the device's clock was set back after the timer started, which would delay it indefinitely.</summary>
    private static bool IsFromTheFuture(in TimePair timer) => timer.startTime > Stage.Current.Clock.Now;

    private static DateOnly LocalDate(long time) => DateOnly.FromDateTime(Stage.Current.Clock.ToLocal(time));
}
