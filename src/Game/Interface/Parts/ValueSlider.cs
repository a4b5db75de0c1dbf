namespace Gemvault.Interface;

/// <summary>A themed slider for a value from 0 to 1.</summary>
public class ValueSlider : Slider
{
    public ValueSlider()
    {
        IsTouchable = IsDraggable = true;
        Children.Add(new Sprite("ui/slider_track") { Fill = Vector2.Zero });
        MinBarWidth = 48;
        Bar = new Sprite("ui/slider_fill") { Height = 44 };
        Knob = new Sprite("ui/knob");
        Size = new(420, 44);
    }
}
