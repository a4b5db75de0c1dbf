namespace Gemvault.Interface;

/// <summary>Asks the player one question with one or two answers.</summary>
public class CommonConfirmPopupDisplayer : PopupPage
{
    private ConfirmPopupParams confirmPopupParams;
    private string OKLog = "", CancelLog = "";

    public void ShowConfirmPopup(ConfirmPopupParams popupParams) => confirmPopupParams = popupParams;

    public void SetLog(string popupLog, string OKLog, string CancelLog) => (popup_name, this.OKLog, this.CancelLog) = (popupLog, OKLog, CancelLog);

    public void OnClickOKBtn()
    {
        if (OKLog.Length > 0) ButtonBase.PopupModuleLog(OKLog);
        confirmPopupParams.okCall?.Invoke();
        Flow.Run(PopupManager.CloseCurrentPageAsync());
    }

    public override void OnClickCloseBtn()
    {
        if (CancelLog.Length > 0) ButtonBase.PopupModuleLog(CancelLog);
        confirmPopupParams.cancelCall?.Invoke();
        Flow.Run(PopupManager.CloseCurrentPageAsync());
    }

    public override async Flow HideMe()
    {
        await base.HideMe();
        SetLog("", "", "");
    }
}
