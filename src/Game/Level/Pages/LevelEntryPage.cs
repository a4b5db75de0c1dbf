using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The base of the popups that start a level: it checks for a life and consumes the selected boosters.</summary>
public abstract class LevelEntryPage : PopupPage, IUpdatePerSecond
{
    private const int NoItem = -1;
    private const int GiftMinutes = 30;

    protected readonly StartPopupItemSelectButton rocketButton = new();
    protected readonly StartPopupItemSelectButton bombButton = new();
    protected readonly StartPopupItemSelectButton rainbowButton = new();
    protected readonly Heading boosterTitle = new();
    protected readonly AdRetryItemTweener itemTweener = new();
    private readonly string lifeScene;
    private readonly RewardedVideoOffer video;

    /// <param name="videoScene">The popup's name in the analytics events of rewarded videos.</param>
    /// <param name="lifeScene">Its name in the analytics events of lives.</param>
    protected LevelEntryPage(string videoScene, string lifeScene)
    {
        this.lifeScene = lifeScene;
        Fit = BannerFit.Banner;
        video = new RewardedVideoOffer(videoScene, BeginWithGift) { ItemName = () => itemTweener.AnalyticsName };
        Children.Add(video);
    }

    /// <summary>Updates the timers of unlimited boosters.</summary>
    public void Tick()
    {
        rocketButton.UpdateDisplay();
        bombButton.UpdateDisplay();
        rainbowButton.UpdateDisplay();
    }

    public override async Flow HideMe()
    {
        itemTweener.HideMe();
        await base.HideMe();
        MainClock.UnregisterCUPS(this);
    }

    /// <summary>Switches to the level, after <see cref="TakeBoosters"/>.</summary>
    protected abstract void Enter();

    /// <summary>Grants the daily free life after its popup was shown, and starts the level.</summary>
    protected abstract Flow GetFreeLives();

    protected Row Boosters() => new() { Spacing = 58, Children = { rocketButton, bombButton, rainbowButton } };

    protected TextButton VideoButton(Action start)
    {
        itemTweener.Position = new(318, 4);
        return new TextButton(Hue.Blue, "StartPopup_Watch_Button")
        {
            Icon = "ui/icon_video",
            Size = new(800, 130),
            Children = { itemTweener },
            clickEvent = start,
        };
    }

    /// <summary>Resets the booster buttons to unselected, or locks them if the level is too low.</summary>
    protected void OfferBoosters(int level)
    {
        int unlockLevel = UserDataManager.GameConfigSO.startItemUnlockLevel;
        bool isLocked = level < unlockLevel;
        boosterTitle.SetKey(isLocked ? "StartPopup_Boosters_Locked_Label" : "StartPopup_Boosters_Label", unlockLevel);
        if (isLocked)
        {
            rocketButton.SetLocked();
            bombButton.SetLocked();
            rainbowButton.SetLocked();
            MainClock.UnregisterCUPS(this);
            return;
        }
        rocketButton.SetItemID(0);
        bombButton.SetItemID(1);
        rainbowButton.SetItemID(2);
        MainClock.RegisterCUPS(this);
    }

    /// <summary>Starts the level. Without a life it offers the daily free one or, if that is used, lives to buy.</summary>
    protected void Begin()
    {
        if (UserDataManager.HaveLife)
        {
            TakeBoosters();
            Enter();
        }
        else if (UserDataManager.CheckHasFreeLiveCanGetToday())
        {
            Flow.Run(OfferFreeLife(new CommonReward(RewardType.lifeTime, GiftMinutes)));
        }
        else
        {
            BuyLife();
        }
    }

    protected void TakeBoosters(int gift = NoItem) =>
        UserDataManager.UseStartItems(
            rocketButton.Selected,
            bombButton.Selected,
            rainbowButton.Selected,
            UserDataManager.NextLevelID != StartPopupItemSelectButton.FreeLevel,
            gift
        );

    protected virtual async Flow OfferFreeLife(CommonReward reward)
    {
        UserDataManager.Instance.SetEventStartReward(reward);
        if (await PopupManager.ShowPopPageAsync("GetFreeLifeTimePopup", jumpTo: true) is GetFreeLifeTimePopup gift)
            gift.SetReward(reward, () => Flow.Run(GetFreeLives()));
    }

    protected void BeginByVideo()
    {
        if (UserDataManager.HaveLife)
            video.Show();
        else
            BuyLife();
    }

    private void BuyLife()
    {
        UserDataManager.LevelLog.buy_lifes_scene = lifeScene;
        UserDataManager.LevelLog.lives_get_scene = lifeScene;
        PopupManager.BuyLife();
    }

    private void BeginWithGift()
    {
        TakeBoosters(itemTweener.ItemID);
        UserDataManager.LevelLog.level_booster_ad = itemTweener.AnalyticsName;
        Enter();
    }
}
