namespace Gemvault.Interface;

/// <summary>A page that explains something with an opening animation, during which no button works.</summary>
public class CommonDetailInfoPopup : PopupPage
{
    private const float OpeningSeconds = 3.117f;

    private ButtonHold? opening;

    public override void ShowMe()
    {
        base.ShowMe();
        opening?.Dispose();
        Flow.Run(Open(opening = ButtonBase.Hold()));
    }

    public override Flow HideMe()
    {
        opening?.Dispose();
        return base.HideMe();
    }

    private static async Flow Open(ButtonHold hold)
    {
        using (hold)
            await Flow.Delay(OpeningSeconds);
    }
}
