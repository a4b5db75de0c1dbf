namespace Gemvault.Interface;

/// <summary>How every popup of the game is made, by its id. Each room of the game registers its own pages in one file.</summary>
public sealed class PopupPages
{
    private readonly Dictionary<string, Func<PopupPage>> makers = [];

    public static PopupPages Instance => Stage.Current.Get<PopupPages>();

    /// <summary>The ids of all pages.</summary>
    public IReadOnlyCollection<string> Ids => makers.Keys;

    public void Register(string id, Func<PopupPage> make) => makers[id] = make;

    /// <summary>Makes a new page that bears its id as its name.</summary>
    public PopupPage Make(string id)
    {
        if (!makers.TryGetValue(id, out var make)) throw new KeyNotFoundException($"There is no popup \"{id}\".");
        var page = make();
        page.Name = id;
        return page;
    }
}
