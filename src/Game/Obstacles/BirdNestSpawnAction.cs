using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A bird that flies from its nest to a cell and replaces the piece there.</summary>
public sealed class BirdNestSpawnAction() : ArcFlight("obstacles/bird", Configs.Get<Settings>().BirdNestSpawnAction)
{
    protected override bool ScalesByProgress => true;

    public override bool Tick()
    {
        if (Fly())
            return true;
        Board.ReplacePiece(LockSlot.GridPosition, Constants.PieceBirdId, SpawnTypeEnum.HatSpawn);
        LockSlot.birdTarget = false;
        Finish();
        return false;
    }

    [ConfigFile("SceneSettings", IsShared = true)]
    private sealed class Settings
    {
        public ArcFlightSetting BirdNestSpawnAction { get; init; } = new();
    }
}
