namespace Gemvault.Home;

/// <summary>The statistics that the profile can show.</summary>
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

/// <summary>The profile's statistics in display order: the general ones and those of the champions league.</summary>
public sealed class ProfileStaticsConfigSO
{
    public ProfileStaticsInfo[] profileStaticsInfos = [];
    public ProfileStaticsInfo[] profileStaticsChampsInfos = [];
}

/// <summary>One statistic on the profile.</summary>
public sealed record ProfileStaticsInfo(ProfileStaticsType type, string icon, string nameKey);
