using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A bird on its way from its nest to a cell, where it takes the place of the piece.</summary>
public sealed class BirdNestSpawnAction() : ArcFlight("obstacles/bird", Configs.Get<Settings>().BirdNestSpawnAction)
{
    protected override void Land()
    {
        Board.ReplacePiece(LockSlot.GridPosition, Constants.PieceBirdId, SpawnTypeEnum.HatSpawn);
        LockSlot.birdTarget = false;
    }

    [ConfigFile("SceneSettings", IsShared = true)]
    private sealed class Settings
    {
        public ArcFlightSetting BirdNestSpawnAction { get; init; } = new();
    }
}
