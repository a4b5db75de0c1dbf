namespace Gemvault.Rewards;

/// <summary>
/// The registry of what <see cref="CommonRewardPopup"/> shows for each type. A feature registers its template beside its popups.
/// </summary>
public sealed class RewardTemplates
{
    private readonly Dictionary<RewardUIType, Func<CommonRewardUnitBase>> factories = [];

    public static RewardTemplates Instance => Stage.Current.Get<RewardTemplates>();

    /// <summary>The types that have a template.</summary>
    public IReadOnlyCollection<RewardUIType> Types => factories.Keys;

    public void Register(RewardUIType type, Func<CommonRewardUnitBase> create) => factories[type] = create;

    /// <summary>Creates the template of a type. An unregistered type logs an error and gets the general template.</summary>
    public CommonRewardUnitBase Make(RewardUIType type)
    {
        if (factories.TryGetValue(type, out var create))
            return create();
        Stage.Current.Log.Error($"No reward template is registered for {type}.");
        return new CommonRewardDisplayer();
    }
}
