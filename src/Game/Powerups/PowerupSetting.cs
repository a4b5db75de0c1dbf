using System.Text.Json;
using System.Text.Json.Serialization;
using Gemvault.Board;

namespace Gemvault.Powerups;

/// <summary>The powerups that matches create; the board refers to them by index.</summary>
public sealed class PowerupSetting : IJsonOnDeserialized
{
    public List<PowerupTemplate> registeredPowerups { get; init; } = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (registeredPowerups.Count <= GameBoardManager.matchCheckOrder.Max())
            throw new JsonException("registeredPowerups lacks a powerup.");
    }
}

/// <summary>What is the same for all powerups of a kind: the shapes that create it, its score and its sizes.</summary>
public sealed class PowerupTemplate
{
    public int pieceId { get; init; }

    /// <summary>Shapes that create it on a player's move, in a cascade, and in the search for possible moves.</summary>
    public List<MatchShape> shapes { get; init; } = [];
    public List<MatchShape> shapes_cascading { get; init; } = [];
    public List<MatchShape> coreShapes { get; init; } = [];

    public int standaloneActivateScore { get; init; }
    public bool vertical { get; init; }
    public int multiFlyBombCount { get; init; } = 3;
    public int bombExplodeDiameter { get; init; } = 5;
    public int greatBombExplodeDiameter { get; init; } = 9;
}
