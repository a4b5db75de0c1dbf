using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>Offers to wear the frame that the album has given, and leads on to the second round.</summary>
public sealed class CardCollectNewFramePopup : PopupPage
{
    private const float AvatarScale = 2.2f;

    private readonly AvatarDisplayer avatarDisplayer = new() { Position = FromTopLeft.OfScreen(540, 690) };
    private readonly LightText hintText = new(52, null, Hue.Purple)
    {
        Position = FromTopLeft.OfScreen(540, 1080),
        MaxWidth = 800,
        Wraps = true,
    };

    public CardCollectNewFramePopup() =>
        Children.Add([
            new Parlour(0.25f),
            Parlour.Spotlight(avatarDisplayer.Position),
            new Confetti(),
            Parlour.Conjurer(FromTopLeft.OfScreen(540, 1560)),
            Parlour.Title("CardCollectNewFramePopup_Title"),
            avatarDisplayer,
            hintText,
            new TextButton(Hue.Green, "CardCollectNewFramePopup_Wear_Button")
            {
                Position = FromTopLeft.OfScreen(540, 1750),
                Size = TextButton.MainSize,
                clickEvent = SaveButton,
            },
            new CloseButton { Position = FromTopLeft.OfScreen(1000, 110) },
        ]);

    public override void ShowMe()
    {
        base.ShowMe();
        avatarDisplayer.UpdateDisplay(UserDataManager.UserAvatarID, CardCollectDataMgr.Instance.RewardFrameID);
        avatarDisplayer.UniformScale = 0;
        avatarDisplayer.ScaleTo(AvatarScale, 0.45f).Ease(Ease.OutBack);
        hintText.Key = CardCollectDataMgr.CardUIInfoSO.eventFramePopupText[CardCollectDataMgr.Round];
    }

    public void SaveButton()
    {
        UserDataManager.SaveProfile(UserDataManager.UserAvatarID, CardCollectDataMgr.Instance.RewardFrameID, UserDataManager.UserThemeID);
        HomeSceneUIManager.UpdateAvatar();
        OnClickCloseBtn();
    }

    public override void OnClickCloseBtn()
    {
        if (CardCollectDataMgr.Instance.EventStartPopupCheck())
            PopupManager.Show(CardCollectPages.Start, jumpTo: true);
        else
            base.OnClickCloseBtn();
    }
}
