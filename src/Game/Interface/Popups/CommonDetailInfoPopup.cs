namespace Gemvault.Interface;

/// <summary>An information page that locks all buttons during its opening animation.</summary>
public class CommonDetailInfoPopup : PopupPage
{
    private const float OpeningSeconds = 3.117f;

    private ButtonHold? opening;

    public override void ShowMe()
    {
        base.ShowMe();
        opening?.Dispose();
        opening = ButtonBase.Hold();
        Flow.Run(ReleaseAfterOpening(opening));
    }

    public override Flow HideMe()
    {
        opening?.Dispose();
        return base.HideMe();
    }

    /// <summary>Swallows a tap on the page.</summary>
    public void OnTapClick() { }

    private static async Flow ReleaseAfterOpening(ButtonHold hold)
    {
        using (hold)
            await Flow.Delay(OpeningSeconds);
    }
}
