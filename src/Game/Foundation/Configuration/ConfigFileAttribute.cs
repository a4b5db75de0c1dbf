namespace Gemvault.Foundation;

/// <summary>Names the file of assets/config that a class is read from, where that is not the class's own name.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ConfigFileAttribute(string name) : Attribute
{
    /// <summary>The file name without ".json".</summary>
    public string Name => name;

    /// <summary>Several classes read the file, each only the top-level sections that it declares.</summary>
    public bool IsShared { get; init; }
}
