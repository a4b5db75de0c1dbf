using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>Confirms the purchase of the paid track. Its gifts follow at once at home, and otherwise at the next arrival.</summary>
public sealed class BattlePassCompleteBuyPopup : PopupPage
{
    private Action<EProductKey>? closeAction;

    public BattlePassCompleteBuyPopup() =>
        Children.Add([
            BattlePassScenery.GoldenSky(),
            new BattlePassOfferScene("Common_Thanks_Title", new GoldenAvatar { Y = 130, UniformScale = 0.8f }),
            BattlePassOfferScene.Row(1220, "BattlePassCompleteBuyPopup_Text", new Sprite("pass/done").FitInto(130)),
            new TextButton(Hue.Green, "Continue_Button")
            {
                Position = FromTopLeft.OfScreen(540, 1560),
                Size = TextButton.MainSize,
                clickEvent = OnClickCloseBtn,
            },
            new Confetti(),
        ]);

    public void SetCloseCall(Action<EProductKey>? call) => closeAction = call;

    public override void OnClickCloseBtn() => Flow.Run(Continue());

    private async Flow Continue()
    {
        bool isAtHome = HomeSceneUIManager.Exist;
        var call = closeAction;
        closeAction = null;
        BattlePassDataMgr.Instance.bNeedShowBuySuccess = !isAtHome;
        // The opener's call closes the top page, which must not be the gifts.
        call?.Invoke(EProductKey.TravelPass);
        await PopupManager.WhenIdle();
        if (isAtHome)
            PopupManager.Show(BattlePassPages.Gifts, jumpTo: true);
        else if (IsOnTop)
            await PopupManager.CloseCurrentPageAsync();
    }
}
