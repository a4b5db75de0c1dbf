namespace Gemvault.Interface;

/// <summary>A repeating picture that moves on with every step, by a part of its own width.</summary>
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
