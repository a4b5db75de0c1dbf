namespace Gemvault.Home;

/// <summary>What a player can be proud of.</summary>
public enum ProfileStaticsType
{
    FirstWinTimes,
    LongestWinStreaks,
    AreaCompleted,
    WinStreaks_1V1,
    WinTotal_CaveVenture,
    WinTotal_ChampionsLeague,
    HighestStar_ChampionsLeague,
    TotalStar_ChampionsLeague,
    RescueCompleted,
    SetsCompleted,
    CollectionCompleted,
}

/// <summary>The numbers on the profile, in their order: those of everybody, and those of players of the champions league.</summary>
public sealed class ProfileStaticsConfigSO
{
    public ProfileStaticsInfo[] profileStaticsInfos = [];
    public ProfileStaticsInfo[] profileStaticsChampsInfos = [];
}

/// <summary>One number on the profile.</summary>
public sealed record ProfileStaticsInfo(ProfileStaticsType type, string icon, string nameKey);
