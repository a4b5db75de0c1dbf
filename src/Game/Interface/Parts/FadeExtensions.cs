namespace Gemvault.Interface;

/// <summary>Shows and hides nodes with a fade. A hidden node is inactive at once and is only drawn until it has faded.</summary>
public static class FadeExtensions
{
    public static void FadeIn(this Node node, float seconds = 0.2f)
    {
        Stage.Current.Tweens.Kill(node);
        if (!node.IsActive)
            node.Alpha = 0;
        node.DrawsWhileHidden = false;
        node.IsActive = true;
        node.FadeTo(1, seconds);
    }

    public static void FadeOut(this Node node, float seconds = 0.15f)
    {
        if (!node.IsActive)
            return;
        Stage.Current.Tweens.Kill(node);
        node.DrawsWhileHidden = true;
        node.IsActive = false;
        node.FadeTo(0, seconds).OnEnd(() => node.DrawsWhileHidden = false);
    }
}
