namespace Gemvault.Interface;

/// <summary>A background picture that is scaled to cover its parent at any aspect ratio.</summary>
public class Backdrop : Sprite
{
    public Backdrop(string? picture = null) => Picture = picture;

    protected override void ParentResized() => Cover();

    protected override void OnResized() => Cover();

    private void Cover()
    {
        if (Parent is { } parent && Width > 0 && Height > 0)
            UniformScale = MathF.Max(parent.Width / Width, parent.Height / Height);
    }
}
