using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>Books lives as the game explains them: a loss costs one, and one comes back every half hour until they are full.</summary>
public sealed class LifeBook(Ledger ledger)
{
    /// <summary>The game looks at its timers once a second.</summary>
    private const int Tolerance = 2;

    private long nextLife;
    private long lastLife;

    /// <summary>A life is coming back just now, so the game and the books may differ for a moment.</summary>
    public bool IsChanging => Now - lastLife <= Tolerance || Missing > 0 && nextLife - Now <= Tolerance;

    private static long Now => Stage.Current.Clock.Now;
    private static long Interval => UserDataManager.GameConfigSO.lifeRegenInterval;
    private int Missing => Math.Max(0, UserDataManager.MaxLife - ledger[Account.Lives]);

    public void Regenerate()
    {
        // The extra lives of a pass that has ended go when the next life would be due.
        if (ledger[Account.Lives] > UserDataManager.MaxLife && UserDataManager.Life == UserDataManager.MaxLife)
            ledger.Book("end of the pass", Account.Lives, UserDataManager.MaxLife - ledger[Account.Lives]);
        for (; Missing > 0 && Now > nextLife; nextLife += Interval)
        {
            ledger.Book("time", Account.Lives, 1);
            lastLife = Now;
        }
    }

    public void Lose()
    {
        if (UserDataManager.InfiniteLife || ledger[Account.Lives] == 0)
            return;
        if (Missing == 0)
            nextLife = Now + Interval;
        ledger.Book("lost level", Account.Lives, -1);
    }

    /// <summary>A prize of lives only fills them up.</summary>
    public Entry Limit(Entry prize) => prize.Account == Account.Lives ? prize with { Amount = Math.Min(prize.Amount, Missing) } : prize;

    public void Refill(string source) => ledger.Book(source, Account.Lives, Missing);
}
