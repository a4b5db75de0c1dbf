using Gemvault.Foundation;

namespace Gemvault.Player;

/// <summary>The player: everything that is kept of them, and every rule by which it changes.</summary>
public sealed partial class UserDataManager
{
    public UserDataManager() => levelLog.Init();

    public static UserDataManager Instance => Stage.Current.Get<UserDataManager>();
    public static GameConfigSO GameConfigSO => Configs.Get<GameConfigSO>();

    /// <summary>The record has been loaded.</summary>
    public bool initialized;
    public UserData userData = new();

    /// <summary>A reward that the free-life popup still has to hand out.</summary>
    public CommonReward? eventStartReward;
    public bool oneToOneFirstEnd24Flag;

    /// <summary>The first home entry of this run is over.</summary>
    public bool firstEnterHome;

    public void SetEventStartReward(CommonReward? reward) => eventStartReward = reward;

    public CommonReward? GetEventStartProp() => eventStartReward;
}
