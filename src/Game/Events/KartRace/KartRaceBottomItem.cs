namespace Gemvault.Events;

/// <summary>A card of the race's strip. Only the first three places are marked.</summary>
public sealed class KartRaceBottomItem : RankCard
{
    private readonly KartRaceMedal rankTag = new() { Position = new(-62, 90), UniformScale = 0.56f };

    public KartRaceBottomItem()
        : base("ui/icon_flag")
    {
        Place.IsActive = false;
        Children.Add(rankTag);
    }

    public override void UpdateDisplay(RankEntry entry)
    {
        base.UpdateDisplay(entry);
        rankTag.SetRankTag(entry.Place);
    }
}
