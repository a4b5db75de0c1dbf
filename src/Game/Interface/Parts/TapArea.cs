namespace Gemvault.Interface;

/// <summary>Feels a tap anywhere on what it stands on, as celebrations do. Put it above all that is not to be pressed by itself.</summary>
public class TapArea : SimpleButton
{
    public TapArea(Action tapped) => (Fill, SimpleZoomIn, clickEvent) = (Vector2.Zero, false, tapped);
}
