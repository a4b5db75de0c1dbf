namespace Gemvault.Interface;

/// <summary>An invisible button that fills its parent, for "tap to continue". Add it below any other buttons.</summary>
public class TapArea : SimpleButton
{
    public TapArea(Action tapped)
    {
        Fill = Vector2.Zero;
        SimpleZoomIn = false;
        clickEvent = tapped;
    }
}
