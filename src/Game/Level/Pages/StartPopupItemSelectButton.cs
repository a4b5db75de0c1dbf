/*
 * Lets the player pick one booster for the coming level. The owner calls SetLocked or SetItemID to
 * set the button up, and each later change goes through UpdateDisplay, which derives colour, touch
 * and badge from the stock, the unlimited time and Selected. Selecting only marks the booster; the
 * stock is not reduced here.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Toggles a booster for the next level: blue when unselected, yellow when selected.</summary>
public sealed class StartPopupItemSelectButton : IconButton
{
    /// <summary>The level that introduces boosters, on which they are free.</summary>
    public const int FreeLevel = 7;

    /// <summary>
    /// Indexed by the booster ID, so SetItemID throws for anything outside 0 to 2.
    /// </summary>
    private static readonly string[] pictures = ["powerups/rocket", "powerups/bomb", "powerups/rainbow"];
    private static readonly Vector2 corner = new(86, -76);

    private readonly Sprite lockedIcon = new Sprite("ui/lock") { Y = 22 }.FitInto(110);
    private readonly LightText unlockText = new(36, background: Hue.Grey) { Y = -92, MaxWidth = 196 };
    private readonly Sprite selectedIcon = new("ui/check") { Position = new(82, -74) };
    private readonly Sprite addIcon = new Sprite("ui/plus") { Position = corner }.FitInto(68);
    private readonly Sprite freeBtn = new("ui/badge_free")
    {
        Size = new(150, 62),
        Y = -84,
        Children = { new LightText(36, "Free", Hue.Green) { MaxWidth = 120 } },
    };
    private readonly Badge numberIcon = new(Hue.Green) { Position = corner, Size = new(66, 66) };
    private readonly Sprite infiniteIcon = new("ui/counter")
    {
        Size = new(176, 56),
        CornerScale = 0.7f,
        Y = -84,
    };
    private readonly Label timerText = new LightText(34) { MaxWidth = 150 };
    private int itemID;

    public StartPopupItemSelectButton()
        : base(null, Hue.Blue)
    {
        Size = new(228, 226);
        IconRatio = 0.62f;
        clickEvent = Toggle;
        lockedIcon.Children.Add(unlockText);
        infiniteIcon.Children.Add(timerText);
        Children.Add([lockedIcon, selectedIcon, addIcon, freeBtn, numberIcon, infiniteIcon]);
    }

    /// <summary>
    /// Read by the owner and changed only here. Both setup methods reset it, so a selection does
    /// not carry over to another booster.
    /// </summary>
    public bool Selected { get; private set; }

    /// <summary>Locks the button and shows the level that unlocks it.</summary>
    public void SetLocked()
    {
        unlockText.SetKey("Level", UserDataManager.GameConfigSO.startItemUnlockLevel);
        Selected = false;
        // Stays in force until SetItemID, whose UpdateDisplay restores touch, colour and badge.
        IsTouchable = false;
        Hue = Hue.Grey;
        Icon = null;
        Show(lockedIcon);
    }

    /// <summary>Sets the booster (0 rocket, 1 bomb, 2 rainbow) and deselects it.</summary>
    public void SetItemID(int item)
    {
        // Stored before UpdateDisplay, which looks up the stock and the unlimited time by this ID.
        itemID = item;
        Selected = false;
        Icon = pictures[item];
        UpdateDisplay();
    }

    /// <summary>
    /// The badge follows a fixed rank: unlimited, free, selected, then stock or plus. An unlimited
    /// booster is yellow and takes no taps. On FreeLevel the free badge stays after selection, so
    /// only the yellow colour shows the choice.
    /// </summary>
    public void UpdateDisplay()
    {
        bool isUnlimited = UserDataManager.InfiniteStartItem(itemID);
        IsTouchable = !isUnlimited;
        Hue = Selected || isUnlimited ? Hue.Yellow : Hue.Blue;
        int count = UserDataManager.StartItemCount(itemID);
        numberIcon.Number = count;
        if (isUnlimited)
            ShowTime();
        else if (UserDataManager.NextLevelID == FreeLevel)
            Show(freeBtn);
        else if (Selected)
            Show(selectedIcon);
        else
            Show(count > 0 ? numberIcon : addIcon);
    }

    /// <summary>Selects the booster, or offers to buy it if there is none in stock.</summary>
    public void OnSelect()
    {
        // On FreeLevel an empty stock does not matter. Elsewhere it opens the purchase and leaves
        // the booster unselected.
        if (UserDataManager.StartItemCount(itemID) == 0 && UserDataManager.NextLevelID != FreeLevel)
            PopupManager.BuyItem(itemID);
        else
            SetSelected(true);
    }

    public void OnUnselect() => SetSelected(false);

    /// <summary>For developers: makes its booster unlimited for three more minutes.</summary>
    public void Plus3min() => UserDataManager.AddStartItemTime(itemID, 3, true);

    private void Toggle()
    {
        if (Selected)
            OnUnselect();
        else
            OnSelect();
    }

    private void SetSelected(bool isSelected)
    {
        // Set before UpdateDisplay, which reads it for the colour and the badge.
        Selected = isSelected;
        UpdateDisplay();
        IconSprite.PunchScale(0.2f, 0.3f, 6, 0.4f);
        if (isSelected)
            selectedIcon.PlayMotion(Motion.Grow);
    }

    private void ShowTime()
    {
        Show(infiniteIcon);
        // The end time and the clock are both in seconds. A time that has run out is shown as
        // zero: an end of 1000 at clock 1010 gives 0, not -10. The text changes only when
        // UpdateDisplay runs, so a countdown needs repeated calls.
        long left = UserDataManager.InfiniteStartItemTime(itemID) - Stage.Current.Clock.Now;
        timerText.Text = MainClock.GetShotLeftTimeFormat(TimeSpan.FromSeconds(Math.Max(0, left)));
    }

    /// <summary>Shows one of the badges and hides the others.</summary>
    private void Show(Node mark)
    {
        // A new badge must be added to this list as well as to the children, or it would stay
        // visible beside the chosen one.
        foreach (Node other in (Node[])[lockedIcon, selectedIcon, addIcon, freeBtn, numberIcon, infiniteIcon])
            other.IsActive = other == mark;
    }
}
