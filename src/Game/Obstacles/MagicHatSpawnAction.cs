using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A gem that flies from a <see cref="MagicHat"/> to a cell and turns the piece there purple.</summary>
public sealed class MagicHatSpawnAction() : ArcFlight("fx/hat_gem", Configs.Get<Settings>().MagicHatSpawnAction)
{
    private bool hasLanded;

    /// <summary>The cell stays locked for one more frame after the landing.</summary>
    public override bool Tick()
    {
        if (hasLanded)
        {
            Finish();
            return false;
        }
        if (Fly())
            return true;
        hasLanded = true;
        Board.ReplacePiece(LockSlot.GridPosition, Constants.PiecePurpleId, SpawnTypeEnum.HatSpawn);
        Board.damageVFXPool.Burst(LockSlot.WorldPosition, "hatStars");
        AudioManager.PlayAudio("b_HAT_pinkDown");
        return true;
    }

    [ConfigFile("SceneSettings", IsShared = true)]
    private sealed class Settings
    {
        public ArcFlightSetting MagicHatSpawnAction { get; init; } = new();
    }
}
