/*
 * Sells 5 more moves for 900 coins, or ends the level as lost when the page is closed. Both ways
 * wait for the page to close before the game goes on.
 */
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Offers more moves when all are used up.</summary>
public sealed class RevivePopupDisplayer : PopupPage
{
    private const int Price = 900, NewMoves = 5;

    public RevivePopupDisplayer()
    {
        Shade = 0.8f;
        Children.Add(new PopupPanel("RevivePopup_Title")
        {
            Rows = { new Heading("RevivePopup_Text"), new TextButton(Hue.Green, "RevivePopup_Moves_Label") { Size = new(640, 164), Coins = Price, clickEvent = GoOn } },
        });
    }

    public override void OnClickCloseBtn() => Flow.Run(GiveUp());

    private void GoOn()
    {
        // With 899 coins the tap does nothing and the page stays open; exactly 900 are enough.
        if (UserDataManager.Coin < Price) return;
        UserDataManager.ReviveByCoin(Price);
        Flow.Run(Continue());

        static async Flow Continue()
        {
            await PopupManager.CloseCurrentPageAsync();
            AudioManager.UnPauseBGM();
            GameManager.instance.Revive(NewMoves, null);
        }
    }

    private static async Flow GiveUp()
    {
        await PopupManager.CloseCurrentPageAsync();
        // The false flag tells this loss from one by the quit dialog, which passes true.
        MainGameUIManager.OnLevelFailed(quitEvent: false);
    }
}
