/*
 * Adds a crown counter to the general ranking row and colours the row by whether it is the
 * player's own. Both overloads of UpdateDisplay end in the one taking a RankEntry, which sets the
 * counter's visibility, value and colours on each call, so a row can be given another entry.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>A row of the leaderboard: the levels completed and, for a player at the last level, the champions' crowns.</summary>
public sealed class UserRankDisplayer : RankingRow
{
    private readonly Counter champRoot = new("ranks/crown") { X = -5, Size = new(160, 60) };

    public UserRankDisplayer()
        : base("ui/panel_row", "ui/icon_flag")
    {
        PlayerBackground = "ui/panel_row_player";
        Prize.Children.Add(champRoot);
    }

    /// <summary>The place shown, from 1.</summary>
    public int RankIndex => Entry.Place;

    public void UpdateDisplay(int rank, int avatarID, int frameID, string name, int levelCount, bool isPlayer, int champCups) =>
        UpdateDisplay(new(rank, name, avatarID, frameID, levelCount, isPlayer) { Cups = champCups });

    public override void UpdateDisplay(RankEntry entry)
    {
        base.UpdateDisplay(entry);
        Place.Number.Style = Theme.Plain(entry.IsPlayer ? Theme.Brown : Theme.Navy);
        // Score holds the completed levels, so crowns stay hidden for anyone below the last level.
        champRoot.IsActive = entry.Cups > 0 && entry.Score == UserDataManager.MaxLevel;
        champRoot.Value = entry.Cups;
        champRoot.Bar.Picture = entry.IsPlayer ? "ui/counter_player" : "ui/counter";
        champRoot.Text.Style = Theme.Light(entry.IsPlayer ? Hue.Yellow : Hue.Blue);
        // The name gives up 170 units to a visible counter, so this has to follow the line that
        // sets IsActive.
        NameText.MaxWidth = champRoot.IsActive ? 290 : 460;
    }
}
