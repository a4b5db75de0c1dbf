namespace Gemvault.Testing.Days;

/// <summary>
/// The books of a player: the start, plus what the screens have promised, minus the prices that they have shown, must be the
/// <see cref="Holdings"/>. Nothing here comes from the code that grants.
/// </summary>
public sealed class Ledger
{
    /// <summary>A prize seen this shortly before the game is closed may be shown again after the restart.</summary>
    private const int RepeatSeconds = 10;

    private readonly int[] promised = new int[Enum.GetValues<Account>().Length];
    private readonly List<(Entry Entry, long Time)> sinceCheck = [];
    private readonly List<Entry> mayRepeat = [];

    /// <summary>The holdings at the moment of closing, between <see cref="BeginClosing"/> and <see cref="EndClosing"/>.</summary>
    private int[]? closedWith;

    public Holdings Holdings { get; } = new();

    /// <summary>The sums of all entries, by source and account.</summary>
    public Dictionary<(string Source, Account Account), int> Totals { get; } = [];

    /// <summary>The number of times that the books were compared.</summary>
    public int Checks { get; private set; }

    /// <summary>Something was granted before the game was closed that no screen has shown yet.</summary>
    public bool HasUnshownGrant => Enum.GetValues<Account>().Any(IsUnshown);

    public bool IsClosing => closedWith is not null;

    public int this[Account account] => promised[(int)account];

    /// <summary>Takes the holdings as the opening balance.</summary>
    public void Open()
    {
        Holdings.Read();
        Holdings.Amounts.CopyTo(promised, 0);
        sinceCheck.Clear();
    }

    public void Book(string source, Account account, int amount) => Book(new Entry(source, account, amount));

    public void Book(Entry entry)
    {
        if (entry.Amount == 0 || IsClosing && !IsUnshown(entry.Account))
            return;
        promised[(int)entry.Account] += entry.Amount;
        sinceCheck.Add((entry, Stage.Current.Clock.Now));
        var key = (entry.Source, entry.Account);
        Totals[key] = Totals.GetValueOrDefault(key) + entry.Amount;
    }

    /// <summary>Books a prize, unless a restart has brought it back: however often it is shown, it is due once.</summary>
    public void BookOnce(Entry prize)
    {
        if (IsClosing || !mayRepeat.Remove(prize))
            Book(prize);
    }

    /// <summary>Call when a level starts: it may earn a new prize that equals one which was paid before the restart.</summary>
    public void ForgetPaidRepeats() => mayRepeat.RemoveAll(prize => Holdings.Amounts[(int)prize.Account] >= this[prize.Account]);

    /// <summary>The game is closed now. From here on, only the showing of what has been granted already is booked.</summary>
    public void BeginClosing()
    {
        Holdings.Read();
        closedWith = [.. Holdings.Amounts];
        long now = Stage.Current.Clock.Now;
        mayRepeat.AddRange(sinceCheck.Where(booked => now - booked.Time <= RepeatSeconds).Select(booked => booked.Entry));
        sinceCheck.Add((new("the game is closed", Account.Coins, 0), 0));
    }

    public void EndClosing()
    {
        mayRepeat.AddRange(sinceCheck.Select(booked => booked.Entry).Reverse().TakeWhile(entry => entry.Amount != 0));
        closedWith = null;
    }

    /// <summary>Compares the books while nothing is under way. Returns what is wrong, or null, and starts afresh.</summary>
    public string? Check()
    {
        Holdings.Read();
        Checks++;
        string[] differences =
        [
            .. Enum.GetValues<Account>()
                .Where(account => Holdings.Amounts[(int)account] != this[account])
                .Select(account => $"{Holdings.Amounts[(int)account] - this[account]:+0;-0} {account}"),
        ];
        string? fault =
            differences.Length == 0
                ? null
                : $"The books are off by {string.Join(", ", differences)} "
                    + $"after: {string.Join(", ", sinceCheck.Select(booked => booked.Entry))}";
        Open();
        return fault;
    }

    private bool IsUnshown(Account account) => closedWith is not null && closedWith[(int)account] > this[account];
}
