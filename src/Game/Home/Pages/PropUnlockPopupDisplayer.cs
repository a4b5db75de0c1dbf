/*
 * Announces a newly unlocked prop and hands out its gift. PopupCheck compares the player's level
 * with the unlock levels and opens the page, ShowMe grants the gift and fills in the texts, and
 * HideMe reports the prop to RewardManager. The three steps share itemID, which is a position in
 * the unlock level array and is also used as an index into propInfoList and as an offset from
 * RewardType.hammer. Those three orders have to stay aligned when a prop is added or moved.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Home;

/// <summary>Presents the prop that the next level unlocks, and grants three of it.</summary>
public sealed class PropUnlockPopupDisplayer : PopupPage
{
    /// <summary>
    /// Amount granted for a prop. The label on the popup shows setSize from the configuration
    /// instead, so a change here needs the same change there.
    /// </summary>
    private const int GiftCount = 3;

    private readonly Sprite itemImage = new();
    private readonly LightText countText = new(76) { Position = new(120, -120) };
    private readonly Heading nameText = new(size: 64);
    private readonly Heading descriptionText = new(size: 46);
    private readonly Node item;
    private int itemID;
    /// <summary>
    /// Set by the first HideMe and cleared by ShowMe, so that a repeated close does not report the
    /// reward twice.
    /// </summary>
    private bool isClosing;

    public PropUnlockPopupDisplayer()
    {
        item = new Node
        {
            Size = new(360, 360),
            Children =
            {
                new Rays(12, 330, Theme.GlowGold.WithAlpha(0.4f), Blend.Normal),
                new Sprite("fx/glow") { Size = new(460, 460) },
                itemImage,
                countText,
            },
        };
        Children.Add(
            new PopupPanel("NewPropPopup_Title", Hue.Purple)
            {
                Close = { IsActive = false },
                Rows =
                {
                    item,
                    nameText,
                    descriptionText,
                    new Node(),
                    new TextButton(Hue.Green, "Common_Claim_Button") { Size = TextButton.MainSize, clickEvent = OnClickCloseBtn },
                },
            }
        );
    }

    private static int[] UnlockLevels => UserDataManager.GameConfigSO.PropUnlockLevel;

    /// <summary>True when the next level unlocks a prop.</summary>
    public bool NeedWait() => UnlockLevels.Contains(UserDataManager.LevelFileID);

    /// <summary>Opens the popup if a prop is unlocked. <see cref="ShowMe"/> grants the gift.</summary>
    public void PopupCheck()
    {
        if (!NeedWait())
            return;
        // The page is started without waiting for it, so PopupCheck returns while the popup is
        // still opening.
        Flow.Run(PopupManager.ShowPageAsync(this));
        PopupManager.SetNeedAwaitClose();
    }

    /// <summary>Grants the gift only once, because this also runs when a popup above this one closes.</summary>
    public override void ShowMe()
    {
        isClosing = false;
        var player = UserDataManager.Instance;
        if (player.NeedPopNewProp())
        {
            // The position of the matching level identifies the prop: if the player's level equals
            // the entry at index 2, prop 2 is granted. The loop runs on after a match, so a level
            // listed twice grants both props and itemID keeps the later one.
            for (int prop = 0; prop < UnlockLevels.Length; prop++)
            {
                if (UnlockLevels[prop] != UserDataManager.LevelFileID)
                    continue;
                itemID = prop;
                Grant(prop);
            }
            player.ShowNewPropPop();
        }
        // Runs on a repeated show too, when nothing is granted; itemID then still holds the prop
        // found earlier.
        Present(Configs.Get<PropUnlockInfo>().propInfoList[itemID]);
        base.ShowMe();
    }

    public override Flow HideMe()
    {
        if (!isClosing)
            RewardManager.Instance?.PropUnlockReward(TypeOf(itemID));
        isClosing = true;
        return base.HideMe();
    }

    /// <summary>
    /// Relies on the reward types of the props following hammer in the order of the unlock levels:
    /// index 0 is hammer itself, index 1 the next value.
    /// </summary>
    private static RewardType TypeOf(int prop) => RewardType.hammer + prop;

    private static void Grant(int prop) =>
        UserDataManager.Instance.ObtainReward(CommonReward.SingleRewardArray(TypeOf(prop), GiftCount), LogEventRewardItemGetSource.none);

    private void Present(PropInfo info)
    {
        nameText.Key = info.nameKey;
        descriptionText.Key = info.description;
        countText.Text = $"×{info.setSize}";
        itemImage.Picture = info.sprite;
        itemImage.FitInto(300);
        // ShowMe can run again while the previous scaling is unfinished, so that animation is
        // stopped before the scale restarts from zero.
        Stage!.Tweens.Kill(item);
        item.UniformScale = 0;
        item.ScaleTo(1, 0.45f).Ease(Ease.OutBack).Delay(0.15f);
    }

    /// <summary>The picture and texts of each prop.</summary>
    [ConfigFile(nameof(PropUnlockPopupDisplayer))]
    private sealed class PropUnlockInfo
    {
        public PropInfo[] propInfoList = [];
    }

    private readonly record struct PropInfo(string sprite, string nameKey, int setSize, string description);
}
