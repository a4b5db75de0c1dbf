namespace Gemvault.Kit;

/// <summary>What the <see cref="DesktopKit"/> answers in place of the services.</summary>
public sealed class DesktopKitConfig
{
    /// <summary>Whether the player is asked for advertising consent.</summary>
    public bool isConsentCountry { get; set; }

    /// <summary>When the first season of each kind began. Changing this or a schedule renumbers the seasons of existing players.</summary>
    public DateTimeOffset firstSeasonStart { get; init; }
    public Schedule cardSeasons { get; init; } = new();
    public Schedule championsSeasons { get; init; } = new();

    /// <summary>The leaderboard's made-up players, best first, as "name_icon_frame", whose numbers count from 1.</summary>
    public string[] rivals { get; init; } = [];

    /// <summary>The length of a kind of season, and the id of the first.</summary>
    public sealed class Schedule
    {
        public int days { get; init; } = 1;
        public int firstId { get; init; } = 1;
    }
}
