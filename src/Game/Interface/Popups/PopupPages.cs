using Gemvault.Rewards;

namespace Gemvault.Interface;

/// <summary>The registry of popups and custom tip bubbles. Each feature registers its own in its <c>…Pages</c> class.</summary>
public sealed class PopupPages
{
    private readonly Dictionary<string, Func<PopupPage>> pageFactories = [];
    private readonly Dictionary<string, Func<CollectEventMainTipBase>> tipFactories = [];

    public static PopupPages Instance => Stage.Current.Get<PopupPages>();

    /// <summary>The ids of all registered popups.</summary>
    public IReadOnlyCollection<string> Ids => pageFactories.Keys;

    public void Register(string id, Func<PopupPage> create) => pageFactories[id] = create;

    /// <summary>Registers the bubble for tips with this <see cref="CommonTipParams.targetTipPath"/>.</summary>
    public void RegisterTip(string path, Func<CollectEventMainTipBase> create) => tipFactories[path] = create;

    /// <summary>Creates a page and names it after its id.</summary>
    /// <exception cref="KeyNotFoundException">The id is not registered.</exception>
    public PopupPage Make(string id)
    {
        if (!pageFactories.TryGetValue(id, out var create))
            throw new KeyNotFoundException($"The popup \"{id}\" is not registered.");
        var page = create();
        page.Name = id;
        return page;
    }

    /// <summary>
    /// Creates the bubble that a tip names, or else the standard one for its type. An unregistered path logs an error.
    /// </summary>
    public CollectEventMainTipBase MakeTip(CommonTipParams tip)
    {
        if (string.IsNullOrEmpty(tip.targetTipPath))
            return MakeStandardTip(tip);
        if (tipFactories.TryGetValue(tip.targetTipPath, out var create))
            return create();
        Stage.Current.Log.Error($"The tip \"{tip.targetTipPath}\" is not registered.");
        return MakeStandardTip(tip);
    }

    private static CollectEventMainTipBase MakeStandardTip(CommonTipParams tip) =>
        tip.type switch
        {
            CommonTipType.Reward => new CollectEventMainBoxTip(),
            CommonTipType.Double => new DoubleTipDisplayer(),
            _ => new CollectEventMainLockTip(),
        };
}
