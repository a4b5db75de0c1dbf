namespace Gemvault.Player;

/// <summary>How often the player was asked for a rating.</summary>
public record struct RateUsData
{
    public bool hasRate;
    public float lastPopupTime;
    public int popTimes;

    public void LogShowPopupTime()
    {
        lastPopupTime = Stage.Current.Clock.Now;
        popTimes++;
    }

    public void SubmitRate() => hasRate = true;
}

/// <summary>What the player has bought. Dates are local, as "yyyyMMdd".</summary>
public record struct BillingLog
{
    public bool bStarterBundlePurchased;
    public EProductKey lastPurchasedBundleKey;
    public EProductKey lastPurchasedCoinKey;
    public bool bIsAlreadyPurchased;
    public int totalOrders;
    public double totalAmount;
    public double lastAmount;
    public string? firstTime;
    public string? lastTime;
}

/// <summary>When and how much the player has played.</summary>
public record struct Game_Save_Log
{
    public long first_game_time;
    public long last_game_time;
    public int days_active;

    /// <summary>Rewarded advertisements watched.</summary>
    public int totVideo;
    public bool starHintShowed;

    public void Init() => this = new Game_Save_Log { first_game_time = Stage.Current.Clock.Now };
}
