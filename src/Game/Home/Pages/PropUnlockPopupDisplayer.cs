using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Home;

/// <summary>Presents a tool that the next level brings, and gives the player three of it.</summary>
public sealed class PropUnlockPopupDisplayer : PopupPage
{
    private const int Gift = 3;

    private readonly Sprite itemImage = new();
    private readonly LightText countText = new(76) { Position = new(120, -120) };
    private readonly Heading nameText = new(size: 64),
        descriptionText = new(size: 46);
    private readonly Node item;
    private int itemID;
    private bool isClosing;

    public PropUnlockPopupDisplayer()
    {
        item = new Node
        {
            Size = new(360, 360),
            Children =
            {
                new Rays(12, 330, Theme.Glow.Fade(0.4f), Blend.Normal),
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
                    new TextButton(Hue.Green, "Common_Claim_Button") { Size = new(560, 190), clickEvent = OnClickCloseBtn },
                },
            }
        );
    }

    private static int[] UnlockLevels => UserDataManager.GameConfigSO.PropUnlockLevel;

    /// <summary>The next level brings a new tool.</summary>
    public bool NeedWait() => UnlockLevels.Contains(UserDataManager.LevelFileID);

    /// <summary>Presents what is new, if anything is. The gift is given when the page shows itself.</summary>
    public void PopupCheck()
    {
        if (!NeedWait())
            return;
        Flow.Run(PopupManager.ShowPageAsync(this));
        PopupManager.SetNeedAwaitClose();
    }

    /// <summary>A page also shows itself when another one above it has gone: the gift is given only once.</summary>
    public override void ShowMe()
    {
        isClosing = false;
        var player = UserDataManager.Instance;
        if (player.NeedPopNewProp())
        {
            for (int prop = 0; prop < UnlockLevels.Length; prop++)
                if (UnlockLevels[prop] == UserDataManager.LevelFileID)
                    Give(itemID = prop);
            player.ShowNewPropPop();
        }
        Present(Configs.Get<PropUnlockInfo>(nameof(PropUnlockPopupDisplayer)).propInfoList[itemID]);
        base.ShowMe();
    }

    public override Flow HideMe()
    {
        if (!isClosing)
            RewardManager.Instance?.PropUnlockReward(TypeOf(itemID));
        isClosing = true;
        return base.HideMe();
    }

    private static RewardType TypeOf(int prop) => RewardType.hammer + prop;

    private static void Give(int prop) =>
        UserDataManager.Instance.ObtainReward(CommonReward.SingleRewardArray(TypeOf(prop), Gift), LogEventRewardItemGetSource.none);

    private void Present(PropInfo info)
    {
        nameText.Key = info.nameKey;
        descriptionText.Key = info.description;
        countText.Text = $"×{info.setSize}";
        itemImage.Picture = info.sprite;
        itemImage.FitInto(300);
        Stage!.Tweens.Kill(item);
        item.UniformScale = 0;
        item.ScaleTo(1, 0.45f).Ease(Ease.OutBack).Delay(0.15f);
    }

    /// <summary>How each tool introduces itself.</summary>
    private sealed class PropUnlockInfo
    {
        public PropInfo[] propInfoList = [];
    }

    private readonly record struct PropInfo(string sprite, string nameKey, int setSize, string description);
}
