namespace Gemvault.Events;

/// <summary>The settings of the cave challenge. A run lasts <see cref="EventBaseConfig.eventLastTime"/> minutes.</summary>
public sealed class CaveVentureEventConfigSO : EventBaseConfig
{
    /// <summary>Not read: the texts promise <see cref="CaveVentureDataMgr.Pot"/>.</summary>
    public int coinNum;
}
