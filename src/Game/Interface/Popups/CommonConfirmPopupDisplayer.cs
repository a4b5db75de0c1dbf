namespace Gemvault.Interface;

/// <summary>A confirmation dialog with one or two buttons.</summary>
public class CommonConfirmPopupDisplayer : PopupPage
{
    private static readonly Vector2 HalfRow = new(388, 144);

    private readonly PopupPanel panel = new("CommonConfirmPopup_Title");
    private readonly Heading contentTex = new(size: 48);
    private readonly TextButton okBtn = new(Hue.Green) { Size = HalfRow };
    private readonly TextButton okBtn1 = new(Hue.Red) { Size = new(640, 150) };
    private readonly TextButton cancelBtn = new(Hue.Blue) { Size = HalfRow };
    private readonly Row twoBtnRoot;
    private ConfirmPopupParams confirmPopupParams;
    private string OKLog = "";
    private string CancelLog = "";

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
        SetText(panel.Ribbon.Title, popupParams.title, "CommonConfirmPopup_Title");
        SetText(contentTex, popupParams.content, null);
        SetText(okBtn.Caption, popupParams.okBtnTex, "CommonConfirmPopup_Ok_Button");
        SetText(okBtn1.Caption, popupParams.okBtnTex, "CommonConfirmPopup_Ok_Button");
        SetText(cancelBtn.Caption, popupParams.cancelBtnTex, "CommonConfirmPopup_Cancel_Button");
        twoBtnRoot.IsActive = popupParams.type == ConfirmType.TwoBtn;
        okBtn1.IsActive = popupParams.type == ConfirmType.OneRedBtn;
    }

    /// <summary>
    /// Sets the analytics names. This happens after the popup was shown, so its own name is logged only if it is shown again.
    /// </summary>
    public void SetLog(string popupLog, string OKLog, string CancelLog)
    {
        popup_name = popupLog;
        this.OKLog = OKLog;
        this.CancelLog = CancelLog;
    }

    /// <summary>The callback runs before the popup closes: if it closes a page itself, two pages are closed in all.</summary>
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

    /// <summary>Sets a label, or resets it to its default, because the popup is reused.</summary>
    private static void SetText(Label label, string? text, string? defaultKey)
    {
        if (string.IsNullOrEmpty(text) && defaultKey is not null)
            label.Key = defaultKey;
        else
            label.Text = text ?? "";
    }
}
