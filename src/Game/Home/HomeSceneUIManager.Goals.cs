using Gemvault.Interface;

namespace Gemvault.Home;

// The places that rewards fly to, and how they answer.
public partial class HomeSceneUIManager
{
    /// <summary>The counter of coins in the header.</summary>
    public Counter? coinTrans { get; set; }

    /// <summary>The counter of lives in the header, and the heart on it.</summary>
    public Node? lifeTrans { get; set; }
    public Node? lifeHomeIcon { get; set; }
    public Node? levelButton { get; set; }

    public static Node? CoinIcon => Instance?.coinTrans?.Icon;
    public static Label? CoinText => Instance?.coinTrans?.Text;
    public static Node? LifeIconTrans => Instance?.lifeHomeIcon;
    public static Node? LevelBtn => Instance?.levelButton;

    /// <summary>Shows the coins that the player has, without those that are still flying to the counter.</summary>
    public static void UpdateCoinCount()
    {
        if (Instance?.coinTrans is { } counter) counter.Value = RewardCoinsDisplayer.ShownCoins;
    }

    public static void ShakeCoin() => Shake(Instance?.coinTrans);
    public static void ShakeLife() => Shake(Instance?.lifeTrans);
    public static void ShakeLevelBtn() => Shake(Instance?.levelButton);

    /// <summary>Sparks where something has arrived, on a parent or on the home screen.</summary>
    public static void ShowHomeEffect(Vector2 pos, float scaleP = 1, Node? parentRoot = null)
    {
        if ((parentRoot ?? Instance) is not { } root) return;
        var effect = new Particles("arrive") { RemovesItself = true, Zoom = scaleP };
        root.Children.Add(effect);
        effect.WorldPosition = pos;
    }

    /// <summary>Sparks at the level button.</summary>
    public static void ShowLevelEffect()
    {
        if (LevelBtn is { } button) ShowHomeEffect(button.WorldPosition, 1.6f);
    }

    private static void Shake(Node? counter)
    {
        if (counter is not { Stage: { } stage }) return;
        stage.Tweens.Complete(counter);
        counter.PunchScale(0.1f, 0.5f, 8);
    }
}
