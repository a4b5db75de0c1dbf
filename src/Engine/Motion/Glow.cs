namespace Gemvault.Engine;

/// <summary>Brightens a sprite by drawing its picture again with additive blending.</summary>
internal sealed class Glow : Sprite
{
    private Glow() => Blend = Blend.Add;

    /// <summary>Sets the brightness, from 0 to 1, of all sprites in a subtree.</summary>
    public static void Set(Node node, float light)
    {
        Glow? own = null;
        for (int i = 0; i < node.Children.Count; i++)
        {
            if (node.Children[i] is Glow glow)
                own = glow;
            else
                Set(node.Children[i], light);
        }
        if (node is not Sprite { Picture.Length: > 0, Blend: Blend.Normal } sprite || (own is null && light <= 0))
            return;
        if (own is null)
        {
            own = new Glow();
            sprite.Children.Insert(0, own);
        }
        own.Alpha = light;
        own.Picture = sprite.Picture;
        own.Size = sprite.Size;
        own.Pivot = sprite.Pivot;
        own.CornerScale = sprite.CornerScale;
        own.FlipX = sprite.FlipX;
        own.FlipY = sprite.FlipY;
    }
}
