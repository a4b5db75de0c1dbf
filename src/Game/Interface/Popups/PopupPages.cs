using Gemvault.Rewards;

namespace Gemvault.Interface;

/// <summary>How every popup and tip of the game is made, by its name. Each room of the game registers its own in one file.</summary>
public sealed class PopupPages
{
    private readonly Dictionary<string, Func<PopupPage>> makers = [];
    private readonly Dictionary<string, Func<CollectEventMainTipBase>> tipMakers = [];

    public static PopupPages Instance => Stage.Current.Get<PopupPages>();

    /// <summary>The ids of all pages.</summary>
    public IReadOnlyCollection<string> Ids => makers.Keys;

    public void Register(string id, Func<PopupPage> make) => makers[id] = make;

    /// <summary>A tip bubble of its own kind, for requests that name it as their targetTipPath.</summary>
    public void RegisterTip(string name, Func<CollectEventMainTipBase> make) => tipMakers[name] = make;

    /// <summary>Makes a new page that bears its id as its name.</summary>
    public PopupPage Make(string id)
    {
        if (!makers.TryGetValue(id, out var make))
            throw new KeyNotFoundException($"There is no popup \"{id}\".");
        var page = make();
        page.Name = id;
        return page;
    }

    /// <summary>Makes the bubble for a tip: the one that it names, or the one for what it holds.</summary>
    public CollectEventMainTipBase MakeTip(CommonTipParams tip) =>
        tipMakers.TryGetValue(tip.targetTipPath ?? "", out var make) ? make()
        : tip.type == CommonTipType.Double ? new DoubleTipDisplayer()
        : tip.rewards is { Length: > 0 } && string.IsNullOrEmpty(tip.context) ? new CollectEventMainBoxTip()
        : new CollectEventMainLockTip();
}
