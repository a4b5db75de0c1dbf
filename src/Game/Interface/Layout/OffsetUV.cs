namespace Gemvault.Interface;

/// <summary>A tiled picture that scrolls by <see cref="speed"/> times its own width every step.</summary>
public class OffsetUV : Sprite, IStep
{
    private float x;

    public OffsetUV(string picture)
        : base(picture) => Repeats = true;

    public float speed { get; set; } = 0.01f;

    public void Step()
    {
        if (x <= -1)
            x = 0;
        x -= speed;
        Offset = new(x * NaturalSize.X, 0);
    }
}
