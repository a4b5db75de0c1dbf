namespace Gemvault.Events;

/// <summary>The settings of the champions league.</summary>
public sealed class ChampionsLeagueConfigSO : EventBaseConfig;
