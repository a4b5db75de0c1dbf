namespace Gemvault.Interface;

/// <summary>Things come and go softly: what is hidden is gone at once, and only its picture fades.</summary>
public static class Appearing
{
    public static void Appear(this Node node, float seconds = 0.2f)
    {
        Stage.Current.Tweens.Kill(node);
        if (!node.IsActive)
            node.Alpha = 0;
        (node.Lingers, node.IsActive) = (false, true);
        node.FadeTo(1, seconds);
    }

    public static void Vanish(this Node node, float seconds = 0.15f)
    {
        if (!node.IsActive)
            return;
        Stage.Current.Tweens.Kill(node);
        (node.Lingers, node.IsActive) = (true, false);
        node.FadeTo(0, seconds).OnEnd(() => node.Lingers = false);
    }
}
