namespace Gemvault.Interface;

/// <summary>A slider that a finger sets, from 0 to 1.</summary>
public class ValueSlider : Slider
{
    public ValueSlider()
    {
        IsTouchable = IsDraggable = true;
        Children.Add(new Sprite("ui/slider_track") { Fill = Vector2.Zero });
        (ShortestBar, Bar, Knob) = (48, new Sprite("ui/slider_fill") { Height = 44 }, new Sprite("ui/knob"));
        Size = new(420, 44);
    }
}
