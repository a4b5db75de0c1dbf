using Gemvault.Foundation;

namespace Gemvault.Player;

/// <summary>Owns the player's saved data and the rules that change it.</summary>
public sealed partial class UserDataManager
{
    public UserDataManager() => levelLog.Init();

    public static UserDataManager Instance => Stage.Current.Get<UserDataManager>();
    public static GameConfigSO GameConfigSO => Configs.Get<GameConfigSO>();

    /// <summary>The save file has been loaded.</summary>
    public bool initialized;
    public UserData userData = new();

    /// <summary>A reward that the free-life popup still has to hand out.</summary>
    public CommonReward? eventStartReward;
    public bool oneToOneFirstEnd24Flag;

    /// <summary>The session's first arrival at home has finished.</summary>
    public bool firstEnterHome;

    public void SetEventStartReward(CommonReward? reward) => eventStartReward = reward;

    public CommonReward? GetEventStartProp() => eventStartReward;
}
