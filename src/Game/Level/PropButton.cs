/*
 * Runs one prop button, from the tap through selection or purchase to the use. The selected button
 * and the one awaiting a purchase are kept in MainGameUIManager, so the static methods can act on
 * them without being given a button. UpdateDisplay copies the owned count into the button, and the
 * tap handler decides by that copy, so the display must be refreshed after each change of the
 * stock. A free use, granted for a tutorial, stands in for an owned prop until FreeCheck consumes
 * it.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>
/// A button of the prop bar. A tap selects the prop for the next tap on the board, and another deselects it. A prop that has run out is
/// offered for coins and selected once bought.
/// </summary>
public sealed class PropButton : ButtonBase
{
    /// <summary>The item id of the hammer; lower ids are start boosters.</summary>
    public const int FirstProp = 3;

    private const int Dice = 6;
    private const int InFront = 200;
    /// <summary>
    /// Indexed by item id minus FirstProp, so dice, id 6, take entry 3. An id outside 3 to 6 throws
    /// in the constructor.
    /// </summary>
    private static readonly string[] pictures = ["props/hammer", "props/arrow", "props/cannon", "props/dice"];
    private static readonly Vector2 corner = new(62, -42);

    private readonly int itemID;
    private readonly int prop;
    private readonly Sprite itemIcon;
    private readonly Sprite lockIcon = new Sprite("ui/lock") { Y = 5 }.FitInto(76);
    private readonly Sprite addIcon = new Sprite("ui/plus") { Position = corner }.FitInto(58);
    private readonly Badge numberIcon = new(Hue.Green) { Position = corner, Size = new(56, 56) };
    private readonly Sprite freeMarkA = new("ui/badge_free") { Size = new(132, 52), Y = -54 };
    private readonly Particles freeMarkB = new("twinkle") { Y = 8 };
    private readonly Sprite chooseEffect = new("fx/glow")
    {
        Size = new(330, 290),
        Tint = Theme.GlowGold,
        Blend = Blend.Add,
        IsActive = false,
    };

    /// <summary>
    /// A copy from the last UpdateDisplay, and 0 while the prop is locked.
    /// </summary>
    private int itemCount;
    private bool isSelected;
    /// <summary>
    /// Deselecting does not clear it, so a free use that was not spent can be selected again.
    /// </summary>
    private bool freemode;

    /// <param name="itemID">3 hammer, 4 arrow, 5 cannon, 6 dice.</param>
    public PropButton(int itemID)
    {
        this.itemID = itemID;
        prop = itemID - FirstProp;
        Size = new(176, 132);
        itemIcon = new Sprite(pictures[prop]) { Y = 8 }.FitInto(100);
        freeMarkA.Children.Add(new LightText(30, "Free", Hue.Green) { Y = 3, MaxWidth = 108 });
        Children.Add([
            chooseEffect,
            new Sprite("ui/button_blue") { Size = Size },
            itemIcon,
            lockIcon,
            addIcon,
            numberIcon,
            freeMarkB,
            freeMarkA,
        ]);
    }

    private static PropButton? activeButton
    {
        get => MainGameUIManager.Instance.ActiveProp;
        set => MainGameUIManager.Instance.ActiveProp = value;
    }

    private static PropButton? preActiveButton
    {
        // Looks the UI up on the stage, so reading gives null when there is none, while writing
        // needs the instance.
        get => Stage.Current.Find<MainGameUIManager>()?.AwaitedProp;
        set => MainGameUIManager.Instance.AwaitedProp = value;
    }

    /// <summary>
    /// The level that equals the unlock level already opens the prop.
    /// </summary>
    private bool IsLocked => UserDataManager.LevelFileID < UserDataManager.GameConfigSO.PropUnlockLevel[prop];
    private static bool IsBoardStill =>
        GameBoardManager.instance.IsAllPiecesOnGameBoardStill && GameManager.instance.AssigningPowerupTasks.Count == 0;

    protected override void OnPointerClick(Pointer pointer)
    {
        // An unselected button also needs an inactive board, but a selected one can be put back
        // without that. The remaining tests apply to both, so a tap while pieces move or powerups
        // are being assigned is dropped.
        if (!isSelected && !GameBoardManager.instance.GameBoardInactivity || !IsBoardStill || !CanClick() || !TimeCheck())
            return;
        ClearTween();
        LogCheck();
        AudioManager.PlayAudio("g_prop_click");
        Vibration.SimpleVibrate(true);
        if (isSelected)
            MainGameUIManager.PropUsingOff();
        else if (itemCount > 0 || freemode)
            PropUsingOn();
        else
        {
            // Remembered before the shop opens, so that PreActiveCheck knows which prop to select
            // after the purchase.
            preActiveButton = this;
            PopupManager.BuyItem(itemID);
        }
    }

    public void UpdateDisplay()
    {
        bool isLocked = IsLocked;
        // The lock outranks a free use, so a locked prop shows neither the free marks nor the plus
        // sign.
        bool isFree = freemode && !isLocked;
        itemCount = isLocked ? 0 : UserDataManager.PropCount(prop);
        // Also gives input back to an unlocked button that PropUsingOn had disabled for a
        // tutorial.
        SetActive(!isLocked);
        numberIcon.Number = isFree ? 0 : itemCount;
        lockIcon.IsActive = isLocked;
        itemIcon.IsActive = !isLocked;
        addIcon.IsActive = !isLocked && !isFree && itemCount == 0;
        freeMarkA.IsActive = isFree;
        freeMarkB.IsActive = isFree;
    }

    /// <summary>Enables or disables its input.</summary>
    public void SetActive(bool value) => IsTouchable = value;

    /// <summary>Makes the next use free.</summary>
    public void SetFree() => freemode = true;

    /// <summary>Consumes the free use of the selected prop, which completes its tutorial. Returns false if it had none.</summary>
    public static bool FreeCheck()
    {
        // Fails both when no button is active and when the active one has no free use; the caller
        // then has to charge the stock.
        if (activeButton is not { freemode: true } button)
            return false;
        button.freemode = false;
        GuideManagerInGame.CompletePropTutorial();
        return true;
    }

    /// <summary>Selects this prop.</summary>
    public void PropUsingOn()
    {
        if (GuideManagerInGame.IsGuiding)
            GuideManagerInGame.Instance.ShowGuide();
        // Read again after ShowGuide, so that the steps below follow the state which that call
        // leaves behind.
        bool isInTutorial = GuideManagerInGame.IsGuiding;
        // In a tutorial the button takes no taps, so the player cannot deselect it, and it keeps
        // the layer it was given by SetGuideMode.
        if (isInTutorial)
            SetActive(false);
        else
            MoveToLayer(Engine.Layer.PopupUICanvas);
        freeMarkA.IsActive = false;
        freeMarkB.IsActive = false;

        isSelected = true;
        activeButton = this;
        // The enum runs one ahead of the index: hammer, index 0, becomes 1, and dice, index 3,
        // becomes 4.
        GameManager.CurrentProp = (UsingProp)(prop + 1);
        MainGameUIManager.PropUsingOn(changeSortingLayer: itemID != Dice, showShadow: !isInTutorial);
        MainGameUIManager.ShowPropOverlay(GameManager.CurrentProp, isInTutorial);
        chooseEffect.IsActive = true;
        chooseEffect.UniformScale = 0.6f;
        chooseEffect.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
        itemIcon.PunchScale(0.2f, 0.35f, 6);
    }

    /// <summary>Deselects the selected prop.</summary>
    public static void PropUsingOff()
    {
        if (activeButton is { } button)
        {
            button.isSelected = false;
            button.chooseEffect.IsActive = false;
            // Selection may have raised the button to another layer, even without a tutorial, so
            // this is needed after every use.
            button.LeaveGuideMode();
        }
        MainGameUIManager.HidePropOverlay();
        GameManager.CurrentProp = UsingProp.None;
        MainGameUIManager.UpdatePropButtonDisplay();
    }

    /// <summary>Selects the prop that the player has just bought.</summary>
    public static void PreActiveCheck()
    {
        if (preActiveButton is not { } button)
            return;
        // The copied count is still the 0 from before the purchase, so it is refreshed before the
        // test below. If nothing was bought it stays 0 and no prop is selected.
        MainGameUIManager.UpdatePropButtonDisplay();
        if (button.itemCount > 0)
            button.PropUsingOn();
        // Cleared in either case, so that a later check does not select this prop unasked.
        preActiveButton = null;
    }

    /// <summary>Draws the button above the tutorial's mask and starts its tutorial.</summary>
    public void SetGuideMode()
    {
        MoveToLayer(Engine.Layer.GuideLayer);
        GuideManagerInGame.Instance.ShowPropGuide(prop, WorldPosition.Y, 800, 280, WorldPosition);
    }

    public void LeaveGuideMode()
    {
        // Null gives up the button's own layer and order, which MoveToLayer had set.
        Layer = null;
        Order = null;
    }

    private void MoveToLayer(Layer layer)
    {
        Layer = layer;
        Order = InFront;
        // One step lower, 199 against 200, keeps the glow behind the button.
        chooseEffect.Order = InFront - 1;
    }
}
