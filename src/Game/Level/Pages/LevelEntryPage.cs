using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>A page from which a level begins: that takes a life, and the boosters that the player chooses.</summary>
public abstract class LevelEntryPage : PopupPage, IUpdatePerSecond
{
    private const int NoItem = -1,
        GiftMinutes = 30;

    protected readonly StartPopupItemSelectButton rocketButton = new(),
        bombButton = new(),
        rainbowButton = new();
    protected readonly Heading boosterTitle = new();
    protected readonly AdRetryItemTweener itemTweener = new();
    private readonly string lifeScene;
    private readonly VideoOffer video;

    /// <param name="videoScene">The page's name in reports about videos.</param>
    /// <param name="lifeScene">Its name in those about lives.</param>
    protected LevelEntryPage(string videoScene, string lifeScene)
    {
        this.lifeScene = lifeScene;
        Fit = BannerFit.Banner;
        video = new VideoOffer(videoScene, BeginWithGift) { ItemName = () => itemTweener.ReportName };
        Children.Add(video);
    }

    /// <summary>Shows what is left of the times in which a booster comes along anyway.</summary>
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

    /// <summary>Leaves for the level; the boosters are taken already.</summary>
    protected abstract void Enter();

    /// <summary>Hands out the free life of the day, which the player has just been shown, and begins.</summary>
    protected abstract Flow GetFreeLives();

    protected Row Boosters() => new() { Spacing = 58, Children = { rocketButton, bombButton, rainbowButton } };

    protected TextButton VideoButton(string key)
    {
        itemTweener.X = 350;
        return new TextButton(Hue.Blue, key)
        {
            Icon = "ui/icon_video",
            Size = new(800, 130),
            Children = { itemTweener },
            clickEvent = BeginByVideo,
        };
    }

    /// <summary>Offers the boosters, none of them chosen, if the player knows them on this level.</summary>
    protected void OfferBoosters(int level)
    {
        bool isLocked = level < UserDataManager.GameConfigSO.startItemUnlockLevel;
        boosterTitle.Key = isLocked ? "StartPopup_Boosters_Locked_Label" : "StartPopup_Boosters_Label";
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

    /// <summary>Begins the level. Without a life there is a gift once a day, and then lives can be bought.</summary>
    protected void Begin()
    {
        if (UserDataManager.HaveLife)
        {
            TakeBoosters();
            Enter();
        }
        else if (UserDataManager.CheckHasFreeLiveCanGetToday())
        {
            Flow.Run(OfferFreeLife());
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

    protected virtual async Flow OfferFreeLife()
    {
        var reward = new CommonReward(RewardType.lifeTime, GiftMinutes);
        if (await PopupManager.ShowPopPageAsync("GetFreeLifeTimePopup", jumpTo: true) is GetFreeLifeTimePopup gift)
            gift.SetReward(reward, () => Flow.Run(GetFreeLives()));
    }

    private void BeginByVideo()
    {
        if (UserDataManager.HaveLife)
            video.Show();
        else
            BuyLife();
    }

    private void BuyLife()
    {
        UserDataManager.LevelLog.buy_lifes_scene = UserDataManager.LevelLog.lives_get_scene = lifeScene;
        PopupManager.BuyLife();
    }

    private void BeginWithGift()
    {
        TakeBoosters(itemTweener.ItemID);
        UserDataManager.LevelLog.level_booster_ad = itemTweener.ReportName;
        Enter();
    }
}
