using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>
/// One prop of the bar below the board. A tap chooses it for the next tap on the board, another one puts it away; one that has run out
/// is offered for coins, and chosen when it has been bought.
/// </summary>
public sealed class PropButton : ButtonBase
{
    private const int FirstProp = 3,
        Dice = 6,
        InFront = 200;
    private static readonly string[] pictures = ["props/hammer", "props/arrow", "props/cannon", "props/dice"];
    private static readonly Vector2 corner = new(62, -42);

    private readonly int itemID,
        prop;
    private readonly Sprite itemIcon;
    private readonly Sprite lockIcon = new Sprite("ui/lock") { Y = 5 }.FitInto(76),
        addIcon = new Sprite("ui/plus") { Position = corner }.FitInto(58);
    private readonly Badge numberIcon = new(Hue.Green) { Position = corner, Size = new(56, 56) };
    private readonly Sprite freeMarkA = new("ui/badge_free") { Size = new(132, 52), Y = -54 };
    private readonly Particles freeMarkB = new("twinkle") { Y = 8 };
    private readonly Sprite chooseEffect = new("fx/glow")
    {
        Size = new(330, 290),
        Tint = Theme.Glow,
        Blend = Blend.Add,
        IsActive = false,
    };

    private int itemCount;
    private bool isChosen,
        freemode;

    /// <param name="itemID">3 hammer, 4 arrow, 5 cannon, 6 dice.</param>
    public PropButton(int itemID)
    {
        (this.itemID, prop, Size) = (itemID, itemID - FirstProp, new(176, 132));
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
        get => Stage.Current.Find<MainGameUIManager>()?.AwaitedProp;
        set => MainGameUIManager.Instance.AwaitedProp = value;
    }

    private bool IsLocked => UserDataManager.LevelFileID < UserDataManager.GameConfigSO.PropUnlockLevel[prop];
    private static bool IsBoardStill =>
        GameBoardManager.instance.IsAllPiecesOnGameBoardStill && GameManager.instance.AssigningPowerupTasks.Count == 0;

    protected override void OnPointerClick(Pointer pointer)
    {
        if (!isChosen && !GameBoardManager.instance.GameBoardInactivity || !IsBoardStill || !CanClick() || !TimeCheck())
            return;
        ClearTween();
        LogCheck();
        AudioManager.PlayAudio("g_prop_click");
        Vibration.SimpleVibrate(true);
        if (isChosen)
            MainGameUIManager.PropUsingOff();
        else if (itemCount > 0 || freemode)
            PropUsingOn();
        else
        {
            preActiveButton = this;
            PopupManager.BuyItem(itemID);
        }
    }

    public void UpdateDisplay()
    {
        bool isLocked = IsLocked,
            isFree = freemode && !isLocked;
        itemCount = isLocked ? 0 : UserDataManager.PropCount(prop);
        SetActive(!isLocked);
        numberIcon.Number = isFree ? 0 : itemCount;
        (lockIcon.IsActive, itemIcon.IsActive, addIcon.IsActive) = (isLocked, !isLocked, !isLocked && !isFree && itemCount == 0);
        freeMarkA.IsActive = freeMarkB.IsActive = isFree;
    }

    /// <summary>Whether it feels the pointer.</summary>
    public void SetActive(bool value) => IsTouchable = value;

    /// <summary>Its next use costs nothing.</summary>
    public void SetFree() => freemode = true;

    /// <summary>Whether this use of the chosen prop is free. It completes the prop's lesson, and the next one costs.</summary>
    public static bool FreeCheck()
    {
        if (activeButton is not { freemode: true } button)
            return false;
        button.freemode = false;
        GuideManagerInGame.CompletePropLesson();
        return true;
    }

    /// <summary>Puts the prop into the player's hand.</summary>
    public void PropUsingOn()
    {
        if (GuideManagerInGame.IsGuiding)
            GuideManagerInGame.Instance.ShowGuide();
        bool isTaught = GuideManagerInGame.IsGuiding;
        if (isTaught)
            SetActive(false);
        else
            Raise(Engine.Layer.PopupUICanvas);
        freeMarkA.IsActive = freeMarkB.IsActive = false;

        isChosen = true;
        activeButton = this;
        GameManager.CurrentProp = (UsingProp)(prop + 1);
        MainGameUIManager.PropUsingOn(changeSortingLayer: itemID != Dice, showShadow: !isTaught);
        MainGameUIManager.ShowPropAid(GameManager.CurrentProp, isTaught);
        chooseEffect.IsActive = true;
        chooseEffect.UniformScale = 0.6f;
        chooseEffect.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
        itemIcon.PunchScale(0.2f, 0.35f, 6);
    }

    /// <summary>Puts the chosen prop away.</summary>
    public static void PropUsingOff()
    {
        if (activeButton is { } button)
        {
            button.isChosen = button.chooseEffect.IsActive = false;
            button.LeaveGuideMode();
        }
        MainGameUIManager.HidePropAid();
        GameManager.CurrentProp = UsingProp.None;
        MainGameUIManager.UpdatePropButtonDisplay();
    }

    /// <summary>Chooses the prop that the player has just bought.</summary>
    public static void PreActiveCheck()
    {
        if (preActiveButton is not { } button)
            return;
        MainGameUIManager.UpdatePropButtonDisplay();
        if (button.itemCount > 0)
            button.PropUsingOn();
        preActiveButton = null;
    }

    /// <summary>Stands out of the dark of its lesson.</summary>
    public void SetGuideMode()
    {
        Raise(Engine.Layer.GuideLayer);
        GuideManagerInGame.Instance.ShowPropGuide(prop, WorldPosition.Y, 800, 280, WorldPosition);
    }

    public void LeaveGuideMode() => (Layer, Order) = (null, null);

    private void Raise(Layer layer)
    {
        (Layer, Order) = (layer, InFront);
        chooseEffect.Order = InFront - 1;
    }
}
