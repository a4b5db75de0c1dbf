/*
 * Aims a fly-bomb and deals its damage where it takes off and where it lands. A carried bomb or
 * rocket changes both ends: SelectFlyBombCell asks selectMost for a cell with a matching shape,
 * and FlyBombLandExplode sets off that powerup's blast instead of a single hit. With other ids,
 * selectRandom picks the cell and the landing damages one cell. The two methods test the ids
 * separately, so a new carried powerup needs a case in both.
 */
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Fly-bomb targeting, launch damage and landing damage.
public partial class GameBoardManager
{
    /// <summary>Cells within this distance of a fly-bomb are chosen only when there is no other.</summary>
    private const int LowPriorityRange = 2;

    private readonly SelectRandom selectRandom;
    private readonly SelectMost selectMost;

    /// <summary>The piece that a fly-bomb aims at, and its cell; null when there is none.</summary>
    public Piece? FindFlyBombTargetPiece(GridPosition startPosition, int carryPowerupId, out GridPosition cell)
    {
        var chosen = SelectFlyBombCell(startPosition, carryPowerupId);
        // With no cell chosen this gives default, column 0 and row 0, which looks like a real
        // cell, so the position alone does not tell success. The result can also be null while a
        // cell was chosen, if that slot has no flyBombTarget.
        cell = chosen?.GridPosition ?? default;
        return chosen?.flyBombTarget;
    }

    private Slot? SelectFlyBombCell(GridPosition startPosition, int carryPowerupId)
    {
        if (carryPowerupId is not (Constants.PieceBombId or Constants.PieceHRocketId or Constants.PieceVRocketId))
            return selectRandom.SelectTargetTest2(startPosition, LowPriorityRange);
        // The type is set on selectMost itself, so this must come before SelectTargetTest, or the
        // shape of an earlier call would apply. The last arm can only be the bomb, as the test
        // above lets three ids through.
        selectMost.SetSelectType(
            carryPowerupId switch
            {
                Constants.PieceHRocketId => SelectMost.SelectType.Row,
                Constants.PieceVRocketId => SelectMost.SelectType.Column,
                _ => SelectMost.SelectType.Square,
            }
        );
        return selectMost.SelectTargetTest(startPosition, LowPriorityRange);
    }

    /// <summary>Debug view: labels each cell with its fly-bomb score.</summary>
    public void ShowFlyBombScore()
    {
        foreach (var slot in slotGrid)
            slot.SetScoreDisplayerActive(slot.IsActive);
        selectRandom.ScoreTest();
    }

    public void HideFlyBombScore()
    {
        foreach (var slot in slotGrid)
            slot.SetScoreDisplayerActive(false);
    }

    public void PlayFlyBombLaunchAt(GridPosition cell) => PlayExplosion("fx/flybomb_launch", cell);

    /// <summary>Deals launch damage by level: 0 none, 1 the cell itself, 2 its neighbours too. Each launch has new damage ids.</summary>
    public void FlyBombLaunchDamageAt(GridPosition cell, int flybombDamageLevel)
    {
        // Made once and shared by the cells below, so one launch carries the same damage whether
        // it hits one cell or several.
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
                // Returns instead of breaking, so that a plain landing has the short vibration
                // from Vibrate and skips the long one below.
                return;
        }
        LongVibrate(true, Vibration.Long_HF_Time);
    }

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
