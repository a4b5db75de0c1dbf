using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>One prop of the bar below the board, with its stock.</summary>
public sealed class PropButton : ButtonBase
{
    private static readonly string[] pictures = ["props/hammer", "props/arrow", "props/cannon", "props/dice"];

    private readonly int prop;
    private readonly Sprite itemIcon, lockIcon = new Sprite("ui/lock") { Y = 5 }.FitInto(76), addIcon = new Sprite("ui/plus") { Position = new(63, -36) }.FitInto(58);
    private readonly Badge number = new(Hue.Green) { Position = new(63, -36), Size = new(56, 56) };
    private bool freemode;

    /// <param name="itemID">3 hammer, 4 arrow, 5 cannon, 6 dice.</param>
    public PropButton(int itemID)
    {
        prop = itemID - 3;
        Size = new(176, 132);
        itemIcon = new Sprite(pictures[prop]) { Y = 8 }.FitInto(100);
        Children.Add([new Sprite("ui/button_blue") { Size = Size }, itemIcon, lockIcon, addIcon, number]);
    }

    public void UpdateDisplay()
    {
        bool isLocked = UserDataManager.LevelFileID < UserDataManager.GameConfigSO.PropUnlockLevel[prop];
        int count = isLocked ? 0 : UserDataManager.PropCount(prop);
        number.Number = count;
        (itemIcon.IsActive, lockIcon.IsActive, addIcon.IsActive) = (!isLocked, isLocked, !isLocked && count == 0 && !freemode);
    }

    /// <summary>Its next use costs nothing.</summary>
    public void SetFree() => freemode = true;

    /// <summary>Puts the chosen prop away.</summary>
    public static void PropUsingOff()
    {
        GameManager.CurrentProp = UsingProp.None;
        MainGameUIManager.UpdatePropButtonDisplay();
    }

    /// <summary>Stands out of the dark of a lesson.</summary>
    public void SetGuideMode() => (Layer, Order) = (Engine.Layer.GuideLayer, 200);
    public void LeaveGuideMode() => (Layer, Order) = (null, null);
}
