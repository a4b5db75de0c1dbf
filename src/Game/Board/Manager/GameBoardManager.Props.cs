using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Obstacles;
using Gemvault.Pieces;
using Gemvault.Player;
using Gemvault.Props;

namespace Gemvault.Board;

// Using props and paying for them.
public partial class GameBoardManager
{
    /// <summary>The arrow's start distance from the right screen edge, in world units.</summary>
    private const float ArrowInset = 0.3f;

    /// <summary>The cannon's height, which is that of the hidden bottom buttons.</summary>
    private static readonly Vector2 cannonYPos = Interface.FromTopLeft.OfScreen(0, 1790);

    /// <summary>Uses the selected prop on a cell. Does nothing for the dice, where there is nothing to hit, or behind a curtain.</summary>
    public void UsingPropClickPiece(GridPosition clickPosition, UsingProp usingProp)
    {
        if (usingProp is UsingProp.None or UsingProp.Dice || !GridMath.IsPositionOnBoard(slotGrid, clickPosition, out var slot))
            return;
        bool isCurtain = slot.upperPiece is Curtain;
        if (!isCurtain && !FindsTarget(usingProp, clickPosition))
            return;
        LogUsingProp();
        if (isCurtain)
            return;
        switch (usingProp)
        {
            case UsingProp.Hammer:
                Use(new Hammer(), MainGameUIManager.Instance.HammerPosition, "g_HAMMER_effect").PropActivate(clickPosition);
                break;
            case UsingProp.Gun:
                float edge = (GameManager.instance.ScreenWidth - ArrowInset) * WorldUnit;
                Use(new Gun(), new(edge, slot.WorldPosition.Y), "g_ARROW_effect").PropActivate(slotGrid, clickPosition);
                break;
            case UsingProp.Cannon:
                MainGameUIManager.HideBottomButtons();
                Use(new Cannon(), cannonYPos with { X = slot.WorldPosition.X }, "g_CANNON_effect").PropActivate(slotGrid, clickPosition);
                break;
        }
        PayForProp(usingProp);
        MainGameUIManager.PropUsingOff();
    }

    /// <summary>Whether the cell of the hammer, the row of the arrow or the column of the cannon has anything that takes a hit.</summary>
    private bool FindsTarget(UsingProp prop, GridPosition at) =>
        slotGrid.Any(slot =>
            slot.IsActive
            && (prop == UsingProp.Gun || slot.GridPosition.X == at.X)
            && (prop == UsingProp.Cannon || slot.GridPosition.Y == at.Y)
            && (slot.upperPiece ?? slot.currentPiece ?? slot.bottomPiece)?.CanBeHit(slot.bottomPiece) == true
        );

    /// <summary>Uses the dice, which shuffle the board.</summary>
    public void UsingPropDice()
    {
        LogUsingProp();
        var prop = GameManager.CurrentProp;
        Use(new Dice(), WorldPosition, "g_DICE_effect").PropActivate();
        Vibrate();
        if (prop == UsingProp.None)
            return;
        PayForProp(prop);
        if (GuideManagerInGame.IsGuiding)
            GuideManagerInGame.Instance.OverGuide(false);
        MainGameUIManager.PropUsingOff();
    }

    private T Use<T>(T prop, Vector2 position, string sound)
        where T : BoardEffect
    {
        Children.Add(prop);
        prop.WorldPosition = position;
        AddAction(prop);
        AudioManager.PlayAudio(sound);
        return prop;
    }

    /// <summary>Counts the use, and takes the prop out of stock unless this one was free.</summary>
    private static void PayForProp(UsingProp prop)
    {
        UserDataManager.LevelLog.level_props_use[(int)prop - 1]++;
        if (!PropButton.FreeCheck())
            UserDataManager.ConsumeProp();
    }

    public static void LogUsingProp() =>
        LevelAnalytics.LogEvent(
            "props_use",
            [
                .. LevelAnalytics.Identity,
                .. LevelAnalytics.Context,
                "props_name",
                "level_goal_steps_remain",
                .. LevelAnalytics.Goals,
                "level_relive_times",
                "user_type",
            ],
            new()
            {
                ["props_name"] = GameManager.CurrentProp switch
                {
                    UsingProp.None => "",
                    UsingProp.Gun => "Arrow",
                    var prop => $"{prop}",
                },
            }
        );

    /// <summary>Debug tool: replaces a basic piece with any kind.</summary>
    public void TestReplacePiece(GridPosition gridPosition, int id)
    {
        if (slotGrid[gridPosition].nextPiece is BasicPiece)
            ReplacePiece(gridPosition, id, SpawnTypeEnum.NormalSpawn);
    }
}
