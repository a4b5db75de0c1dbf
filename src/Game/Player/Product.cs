namespace Gemvault.Player;

/// <summary>A store product. The default value, used for unknown keys, has no id, price or rewards.</summary>
public readonly record struct Product()
{
    /// <summary>The store's product id.</summary>
    public string id { get; init; } = "";

    /// <summary>In US dollars.</summary>
    public float price { get; init; }

    public string name { get; init; } = "";

    /// <summary>The text key of the display name.</summary>
    public string nameLocalKey { get; init; } = "";

    public CommonReward[] rewards { get; init; } = [];
}
