namespace Gemvault.Interface;

/// <summary>Asks the player one question with one or two answers.</summary>
public class CommonConfirmPopupDisplayer : PopupPage
{
    private static readonly Vector2 HalfRow = new(388, 144);

    private readonly PopupPanel panel = new("CommonConfirmPopup_Title");
    private readonly Heading contentTex = new(size: 48);
    private readonly TextButton okBtn = new(Hue.Green) { Size = HalfRow },
        okBtn1 = new(Hue.Red) { Size = new(480, 150) };
    private readonly TextButton cancelBtn = new(Hue.Blue) { Size = HalfRow };
    private readonly Row twoBtnRoot;
    private ConfirmPopupParams confirmPopupParams;
    private string OKLog = "",
        CancelLog = "";

    public CommonConfirmPopupDisplayer()
    {
        okBtn.clickEvent = okBtn1.clickEvent = OnClickOKBtn;
        cancelBtn.clickEvent = OnClickCloseBtn;
        twoBtnRoot = new Row { Spacing = 24, Children = { cancelBtn, okBtn } };
        panel.Rows.Add([new Node(), contentTex, new Node(), twoBtnRoot, okBtn1]);
        Children.Add(panel);
    }

    public void ShowConfirmPopup(ConfirmPopupParams popupParams)
    {
        confirmPopupParams = popupParams;
        Write(panel.Ribbon.Title, popupParams.title, "CommonConfirmPopup_Title");
        Write(contentTex, popupParams.content, null);
        Write(okBtn.Caption, popupParams.okBtnTex, "CommonConfirmPopup_Ok_Button");
        Write(okBtn1.Caption, popupParams.okBtnTex, "CommonConfirmPopup_Ok_Button");
        Write(cancelBtn.Caption, popupParams.cancelBtnTex, "CommonConfirmPopup_Cancel_Button");
        (twoBtnRoot.IsActive, okBtn1.IsActive) = (popupParams.type == ConfirmType.TwoBtn, popupParams.type == ConfirmType.OneRedBtn);
    }

    /// <summary>Names for the reports. They come after the page was shown, and count when it is shown again.</summary>
    public void SetLog(string popupLog, string OKLog, string CancelLog) =>
        (popup_name, this.OKLog, this.CancelLog) = (popupLog, OKLog, CancelLog);

    /// <summary>The answer runs before the page closes: if it closes a page itself, two are closed in all.</summary>
    public void OnClickOKBtn() => Answer(OKLog, confirmPopupParams.okCall);

    public override void OnClickCloseBtn() => Answer(CancelLog, confirmPopupParams.cancelCall);

    public override async Flow HideMe()
    {
        await base.HideMe();
        SetLog("", "", "");
    }

    private static void Answer(string log, Action? call)
    {
        if (log.Length > 0)
            ButtonBase.PopupModuleLog(log);
        call?.Invoke();
        Flow.Run(PopupManager.CloseCurrentPageAsync());
    }

    /// <summary>The page is used again and again: what the question leaves open becomes the page's own text.</summary>
    private static void Write(Label label, string? text, string? ownKey)
    {
        if (string.IsNullOrEmpty(text) && ownKey is not null)
            label.Key = ownKey;
        else
            label.Text = text ?? "";
    }
}
