using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Shows a won level, and leads home.</summary>
public sealed class SuccessGamePopupDisplayer : PopupPage
{
    public SuccessGamePopupDisplayer()
    {
        Shade = 0.87f;
        Children.Add(new PopupPanel("SuccessPopup_Title", Hue.Green)
        {
            Close = { IsActive = false },
            Rows = { new TextButton(Hue.Green, "Continue_Button") { Size = new(560, 190), clickEvent = OnClickContinueBtn } },
        });
    }

    public override void OnClickCloseBtn() => OnClickContinueBtn();

    public void OnClickContinueBtn()
    {
        UserDataManager.CloseSuccessPopup();
        GameManager.instance.SwitchSceneBack();
    }
}
