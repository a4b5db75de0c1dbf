namespace Gemvault.Testing.Days;

/// <summary>Counts what a player has met: popups, analytics events, and the results of the live events.</summary>
public sealed class Sights
{
    public const string WonLevel = "won level";
    public const string Purchase = "purchase";
    public const string Tries = "tries";
    public const string Wins = "wins";
    public const string Revives = "revives bought";
    public const string DaysAway = "days away";
    public const string Closings = "closed abruptly";
    public const string AlbumLost = "album lost";

    private const int RecentClickCount = 12;

    private readonly Queue<string> recentClicks = [];
    private bool isAlbumFull;

    public Dictionary<string, int> Popups { get; } = [];
    public Dictionary<string, int> AnalyticsEvents { get; } = [];

    /// <summary>Clicks as "page: button", and whatever else was counted.</summary>
    public Dictionary<string, int> Counts { get; } = [];

    public string RecentClicks => string.Join(", ", recentClicks);

    public void Popup(string id) => Add(Popups, id);

    public void Count(string what) => Add(Counts, what);

    public void Click(string page, string button)
    {
        Count($"{page}: {button}");
        if (!recentClicks.Reverse().Take(2).Contains($"{page}: {button}"))
            recentClicks.Enqueue($"{page}: {button}");
        if (recentClicks.Count > RecentClickCount)
            recentClicks.Dequeue();
    }

    /// <summary>Counts the analytics events that have reached the kit since the last call.</summary>
    public void Listen(TestKit kit)
    {
        foreach (var (name, args) in kit.Calls)
        {
            if (name is "FirebaseSdk.logEvent" or "AttrSdk.trackEvent")
                Hear((string)args[0]);
        }
        kit.Calls.Clear();
    }

    /// <summary>A season of the album counts as lost if it ends without having been completed.</summary>
    private void Hear(string name)
    {
        Add(AnalyticsEvents, name);
        if (name == "collection_end" && !isAlbumFull)
            Count(AlbumLost);
        isAlbumFull = name == "collection_complete" || isAlbumFull && name != "collection_end";
    }

    private static void Add(Dictionary<string, int> counts, string key) => counts[key] = counts.GetValueOrDefault(key) + 1;
}
