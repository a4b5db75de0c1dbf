namespace Gemvault.Interface;

/// <summary>The endless small motions of the figures on a page. Each returns its node, for use in a tree of initialisers.</summary>
public static class IdleMotion
{
    /// <summary>Stands a figure on its feet, given in units from its picture's top left, and lets it breathe about them.</summary>
    public static Sprite Breathing(this Sprite figure, Vector2 feet)
    {
        var natural = figure.NaturalSize;
        var pivot = new Vector2(feet.X / natural.X, 1 - feet.Y / natural.Y);
        figure.Position += (pivot - figure.Pivot) * figure.Size;
        figure.Pivot = pivot;
        figure.ScaleTo(new Vector2(0.99f, 1.02f), 1.3f).Oscillate();
        return figure;
    }

    /// <summary>Loops one of its clips.</summary>
    public static Puppet Idling(this Puppet puppet, string clip = "idle")
    {
        puppet.Play(clip, loop: true);
        return puppet;
    }

    public static T Floating<T>(this T node, float height = 16, float seconds = 1.6f)
        where T : Node
    {
        node.MoveBy(new(0, height), seconds).Oscillate();
        return node;
    }

    /// <summary>Swells from its size by a factor, and back.</summary>
    public static T Pulsing<T>(this T node, float factor, float seconds = 0.8f)
        where T : Node
    {
        node.ScaleTo(node.Scale * factor, seconds).Oscillate();
        return node;
    }
}
