using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>A booster that the player may take into a level: blue while it stays behind, yellow when it comes along.</summary>
public sealed class StartPopupItemSelectButton : IconButton
{
    /// <summary>On this level boosters are new, and cost nothing.</summary>
    public const int FreeLevel = 7;

    private static readonly string[] pictures = ["powerups/rocket", "powerups/bomb", "powerups/rainbow"];
    private static readonly Vector2 corner = new(86, -76);

    private readonly Sprite lockedIcon = new Sprite("ui/lock") { Y = 22 }.FitInto(110);
    private readonly LightText unlockText = new(36, ground: Hue.Grey) { Y = -92, MaxWidth = 196 };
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
        (Size, IconPart, clickEvent) = (new(228, 226), 0.62f, Toggle);
        lockedIcon.Children.Add(unlockText);
        infiniteIcon.Children.Add(timerText);
        Children.Add([lockedIcon, selectedIcon, addIcon, freeBtn, numberIcon, infiniteIcon]);
    }

    /// <summary>The player has chosen it.</summary>
    public bool Selected { get; private set; }

    /// <summary>Boosters are not known yet, and say when they will be.</summary>
    public void SetLocked()
    {
        unlockText.Say("Level", UserDataManager.GameConfigSO.startItemUnlockLevel);
        (Selected, IsTouchable, Hue, Icon) = (false, false, Hue.Grey, null);
        Show(lockedIcon);
    }

    /// <summary>Offers a booster: 0 rocket, 1 bomb, 2 rainbow. It is not chosen at first.</summary>
    public void SetItemID(int item)
    {
        (itemID, Selected, Icon) = (item, false, pictures[item]);
        UpdateDisplay();
    }

    public void UpdateDisplay()
    {
        bool comesAnyway = UserDataManager.InfiniteStartItem(itemID);
        IsTouchable = !comesAnyway;
        Hue = Selected || comesAnyway ? Hue.Yellow : Hue.Blue;
        int count = UserDataManager.StartItemCount(itemID);
        numberIcon.Number = count;
        if (comesAnyway)
            ShowTime();
        else if (UserDataManager.NextLevelID == FreeLevel)
            Show(freeBtn);
        else if (Selected)
            Show(selectedIcon);
        else
            Show(count > 0 ? numberIcon : addIcon);
    }

    /// <summary>Takes it along, or offers to buy some when there is none.</summary>
    public void OnSelect()
    {
        if (UserDataManager.StartItemCount(itemID) == 0 && UserDataManager.NextLevelID != FreeLevel)
            PopupManager.BuyItem(itemID);
        else
            Choose(true);
    }

    public void OnUnselect() => Choose(false);

    private void Toggle()
    {
        if (Selected)
            OnUnselect();
        else
            OnSelect();
    }

    private void Choose(bool isChosen)
    {
        Selected = isChosen;
        UpdateDisplay();
        IconSprite.PunchScale(0.2f, 0.3f, 6, 0.4f);
        if (isChosen)
            selectedIcon.PlayMotion(Motion.Grow);
    }

    private void ShowTime()
    {
        Show(infiniteIcon);
        long left = UserDataManager.InfiniteStartItemTime(itemID) - Stage.Current.Clock.Now;
        timerText.Text = MainClock.GetShotLeftTimeFormat(TimeSpan.FromSeconds(Math.Max(0, left)));
    }

    /// <summary>Of all that may sit on it only one thing is seen.</summary>
    private void Show(Node mark)
    {
        foreach (Node other in (Node[])[lockedIcon, selectedIcon, addIcon, freeBtn, numberIcon, infiniteIcon])
            other.IsActive = other == mark;
    }
}
