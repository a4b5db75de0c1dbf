using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Where fly-bombs go, and what they do to the cells that they leave and reach.
public partial class GameBoardManager
{
    private readonly SelectRandom selectRandom;
    private readonly SelectMost selectMost;

    /// <summary>The piece that a fly-bomb aims at, and its cell; null when there is none.</summary>
    public Piece? FindFlyBombTargetPiece(GridPosition startPosition, int carryPowerupId, out GridPosition cell)
    {
        var chosen = StrategyFor(carryPowerupId).SelectTarget(startPosition);
        cell = chosen?.GridPosition ?? default;
        return chosen?.flyBombTarget;
    }

    private FlyBombSelectStrategy StrategyFor(int load)
    {
        if (load is not (Constants.PieceBombId or Constants.PieceHRocketId or Constants.PieceVRocketId))
            return selectRandom;
        selectMost.Type = load switch
        {
            Constants.PieceHRocketId => SelectMost.SelectType.Row,
            Constants.PieceVRocketId => SelectMost.SelectType.Column,
            _ => SelectMost.SelectType.Square,
        };
        return selectMost;
    }

    /// <summary>Shows developers what the fly-bombs think of each cell.</summary>
    public void ShowFlyBombScore()
    {
        selectRandom.UpdateSlotScore2();
        foreach (var slot in slotGrid)
        {
            slot.SetScoreDisplayerActive(slot.IsActive);
            slot.UpdateScoreDisplay(slot.FlyBombPriority);
        }
    }

    public void HideFlyBombScore()
    {
        foreach (var slot in slotGrid)
            slot.SetScoreDisplayerActive(false);
    }

    public void PlayFlyBombLaunchAt(GridPosition cell) => PlayExplosion("fx/flybomb_launch", cell);

    /// <summary>Hits nothing, the cell that a fly-bomb leaves, or its neighbours too. Every start is a blow of its own.</summary>
    public void FlyBombLaunchDamageAt(GridPosition cell, int flybombDamageLevel)
    {
        var damage = GridDamage.NewDamage(true, true, GridDamageType.Powerup);
        if (flybombDamageLevel >= 1)
            DamageSlot(damage, cell);
        if (flybombDamageLevel < 2)
            return;
        foreach (var direction in adjacentLookupDirections)
            DamageSlot(damage, cell + direction);
    }

    public void FlyBombLandExplode(Vector2 landWorldPosition, int carryPowerupId)
    {
        var cell = GetGridPositionByWorldPosition(landWorldPosition);
        switch (carryPowerupId)
        {
            case Constants.PieceBombId:
                CreateBombExplodeAt(cell);
                break;
            case Constants.PieceHRocketId:
                CreateRocketLaunchAt(cell, false);
                PlayExplosion("fx/flybomb_land", cell);
                break;
            case Constants.PieceVRocketId:
                CreateRocketLaunchAt(cell, true);
                break;
            default:
                CreateFlyBombLandExplodeAt(cell);
                Vibrate();
                return;
        }
        LongVibrate(true, Vibration.Long_HF_Time);
    }

    /// <summary>The middles of a way of cells on the stage.</summary>
    public Vector2[] ConvertPathToWorldPosition(IEnumerable<GridPosition> path) => [.. path.Select(GetGridPositionWorldPosition)];

    private void CreateFlyBombLandExplodeAt(GridPosition cell)
    {
        PlayExplosion("fx/flybomb_land", cell);
        DamageSlot(GridDamage.NewDamage(true, true, GridDamageType.Powerup), cell);
    }

    private void CreateBombExplodeAt(GridPosition cell)
    {
        PlayExplosion("fx/bomb:land", cell);
        BombExplode(cell, 5);
        AudioManager.PlayAudio("g_BOMB_break");
    }

    private void CreateRocketLaunchAt(GridPosition cell, bool vertical) =>
        AddAction(LaunchRocket(cell, vertical, GridDamage.NewDamage(true, true, GridDamageType.Powerup), null, false));

    private void PlayExplosion(string effect, GridPosition cell) => explodeVFXPool.Play(GetGridPositionWorldPosition(cell), effect, 2);
}
