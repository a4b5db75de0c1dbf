namespace Gemvault.Player;

/// <summary>One thing in the catalogue. A product that it lacks has no id, costs nothing and grants nothing.</summary>
public readonly record struct Product()
{
    /// <summary>Its name at the store.</summary>
    public string id { get; init; } = "";

    /// <summary>Its price in US dollars.</summary>
    public float price { get; init; }

    public string name { get; init; } = "";

    /// <summary>The key of the name that players read.</summary>
    public string nameLocalKey { get; init; } = "";

    public CommonReward[] rewards { get; init; } = [];
}
