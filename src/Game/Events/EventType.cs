namespace Gemvault.Events;

/// <summary>The live events and offers. Each value is also the key of that event's save record.</summary>
public enum EventType
{
    Collect,
    OneToOne,
    BattlePass,
    StarterBundle,
    EndlessPack,
    CaveVenture,
    FestivalBundle,
    KartRace,
    WeekendBundle,
    TrophyHunt,
    DailyBonus,
    ChampionsLeague,
    SuperRainbow,
    WeeklyLeader,
    BuildEvent,
    CardCollect,
}
