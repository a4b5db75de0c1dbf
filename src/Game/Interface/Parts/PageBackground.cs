namespace Gemvault.Interface;

/// <summary>The background of a full-screen page: blue or purple, with pale rays from behind its header.</summary>
public class PageBackground : Sprite
{
    public PageBackground(Hue hue = Hue.Blue)
        : base($"ui/ground_{(hue == Hue.Purple ? "purple" : "blue")}")
    {
        Fill = Vector2.Zero;
        ClipsChildren = true;
        Children.Add(new Rays(16, 1800, Color.White.WithAlpha(0.13f), Blend.Normal) { Anchor = new(0.5f, 0.83f) });
    }
}
