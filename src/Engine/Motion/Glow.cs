namespace Gemvault.Engine;

/// <summary>Light on a picture: the same picture once more, added to itself.</summary>
internal sealed class Glow : Sprite
{
    private Glow() => Blend = Blend.Add;

    /// <summary>Lights up all pictures of a node and on it, from 0 to 1.</summary>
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
        if (node is not Sprite { Picture.Length: > 0, Blend: Blend.Normal } sprite || own is null && light <= 0)
            return;
        if (own is null)
            sprite.Children.Insert(0, own = new Glow());
        own.Alpha = light;
        (own.Picture, own.Size, own.Pivot, own.CornerScale) = (sprite.Picture, sprite.Size, sprite.Pivot, sprite.CornerScale);
        (own.FlipX, own.FlipY) = (sprite.FlipX, sprite.FlipY);
    }
}
