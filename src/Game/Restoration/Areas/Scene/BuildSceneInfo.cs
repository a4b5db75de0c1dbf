using System.Text.Json.Serialization;
using Vector3 = System.Numerics.Vector3;

namespace Gemvault.Restoration;

/// <summary>The layout of an area, as stored in assets/BuildSceneConfig: its background and where its buildings stand.</summary>
public record struct BuildSceneInfo
{
    private const string Prefix = "building_";
    private const string Suffix = "_SkeletonData";

    public string assetName;
    public int SeparatorCount;

    /// <summary>The parts of the background after each of which a new drawing layer begins.</summary>
    public string[] SeparatorName;
    public int areaCnt;
    public BuildingInfo[] buildings;

    /// <summary>False for a file that lacks what is needed to draw an area.</summary>
    [JsonIgnore]
    public readonly bool IsComplete =>
        assetName?.Length > Prefix.Length + Suffix.Length
        && buildings?.Length >= Math.Max(areaCnt, BuildManager.BuildingsPerArea)
        && (SeparatorName?.Length ?? 0) >= SeparatorCount;

    [JsonIgnore]
    public readonly string AreaDigits => assetName[Prefix.Length..^Suffix.Length];

    [JsonIgnore]
    public readonly int AreaNumber => AreaDigits.Aggregate(0, (number, digit) => number * 10 + (digit - '0'));
}

/// <summary>One building of a <see cref="BuildSceneInfo"/>.</summary>
public record struct BuildingInfo
{
    public string assetName;

    /// <summary>The drawing layer that it is in.</summary>
    public string transformParent;

    /// <summary>The part of the background that it stands on.</summary>
    public string boneName;
    public Vector3 VFXOffset;

    /// <summary>The position of its button, from its foot.</summary>
    public Vector3 ButtonOffset;
    public int[]? buildCost;
}
