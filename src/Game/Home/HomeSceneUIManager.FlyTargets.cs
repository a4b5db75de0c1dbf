using Gemvault.Rewards;

namespace Gemvault.Home;

// The targets that rewards and tokens fly to, and their arrival effects.
public sealed partial class HomeSceneUIManager
{
    public static Node? CoinIcon => Header?.Coins.Icon;
    public static Label? CoinText => Header?.Coins.Text;
    public static Node? LifeIconTrans => Header?.Lives.Icon;
    public static Node? StarIconTrans => Header?.Stars.Icon;
    public static LevelButton? LevelBtn => Instance?.buttons.Level;
    public static Node? AvatarTrans => Header?.AvatarButton;
    public static Node? ChampionsTrans => Instance?.buttons.Champions;

    public static void ShakeCoin() => Shake(Header?.Coins);

    public static void ShakeLife()
    {
        Shake(Header?.Lives);
        UpdateLife();
    }

    public static void ShakeHammer() => Shake(Header?.Stars);

    public static void ShakeChampions() => Shake(ChampionsTrans);

    public static void ShakeLevelBtn() => Shake(LevelBtn);

    public static void ShakeAvatar() => Shake(AvatarTrans);

    /// <summary>Plays the arrival sparks at a world position, under <paramref name="parentRoot"/> or the home screen.</summary>
    public static void ShowHomeEffect(Vector2 pos, float scaleP = 1, Node? parentRoot = null)
    {
        if ((parentRoot ?? Instance) is not { } root)
            return;
        var effect = new Particles("arrive") { DestroysWhenDone = true, UniformScale = scaleP };
        root.Children.Add(effect);
        effect.WorldPosition = pos;
    }

    /// <summary>Plays the arrival sparks at the level button.</summary>
    public static void ShowLevelEffect() => LevelBtn?.ShowParticalEffect();

    /// <summary>Flies coins that the caller has already granted to the coin counter.</summary>
    public static Flow CollectGetCoinRewardFly(int num, Vector2 offset, Node? parentTrans = null) =>
        RewardManager.Instance?.CollectGetCoin(num, offset, parentTrans) ?? Flow.Done;

    private static HomeHeader? Header => Instance?.gameTopArea;

    private static void Shake(Node? node)
    {
        if (node is not { Stage: { } stage })
            return;
        stage.Tweens.Complete(node);
        node.PunchScale(0.1f, 0.5f, 8);
    }
}
