/*
 * Fills a card through RankCard, then shows either the base's Place for the paid places or a tag
 * with the number for the others, never both.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>A card of the weekly league's strip, with a medal or a numbered tag.</summary>
public sealed class WeeklyLeaderBottomItem : RankCard
{
    private readonly LightText rankText = new(30) { Position = new(-4, 2), MaxWidth = 44 };
    private readonly Sprite rankTag = new Sprite("ranks/rank_tag_other") { Position = new(-56, 96) }.FitInto(76);

    public WeeklyLeaderBottomItem()
        : base("ui/icon_flag")
    {
        rankTag.Children.Add(rankText);
        Children.Add(rankTag);
    }

    public override void UpdateDisplay(RankEntry entry)
    {
        base.UpdateDisplay(entry);
        // Set after the base call, so that this choice stands whatever the base does with Place.
        Place.IsActive = entry.Place <= WeeklyData.PaidPlaces;
        rankTag.IsActive = !Place.IsActive;
        rankText.Text = $"{entry.Place}";
    }
}
