using Gemvault.Interface;

namespace Gemvault.Home;

// The places that rewards and tokens fly to, and how they answer.
public sealed partial class HomeSceneUIManager
{
    public static Node? CoinIcon => Instance?.coinTrans.Icon;
    public static Label? CoinText => Instance?.coinTrans.Text;
    public static Node? LifeIconTrans => Instance?.lifeIcon.Icon;
    public static Node? StarIconTrans => Instance?.hammerTrans.Icon;
    public static LevelButton? LevelBtn => Instance?.levelButton;
    public static Node? AvatarTrans => Instance?.guideAvatar;
    public static Node? ChampionsTrans => Instance?.championBtn;

    public static void ShakeCoin() => Shake(Instance?.coinTrans);

    public static void ShakeLife()
    {
        Shake(Instance?.lifeIcon);
        UpdateLife();
    }

    public static void ShakeHammer() => Shake(Instance?.hammerTrans);
    public static void ShakeChampions() => Shake(ChampionsTrans);
    public static void ShakeLevelBtn() => Shake(LevelBtn);
    public static void ShakeAvatar() => Shake(AvatarTrans);

    /// <summary>Sparks where something has arrived, on a parent or on the home screen.</summary>
    public static void ShowHomeEffect(Vector2 pos, float scaleP = 1, Node? parentRoot = null)
    {
        if ((parentRoot ?? Instance) is not { } root) return;
        var effect = new Particles("arrive") { RemovesItself = true, Zoom = scaleP };
        root.Children.Add(effect);
        effect.WorldPosition = pos;
    }

    /// <summary>Sparks at the level button.</summary>
    public static void ShowLevelEffect() => LevelBtn?.ShowParticalEffect();

    /// <summary>Flies coins that the caller has granted from a place on a parent to their counter.</summary>
    public static Flow CollectGetCoinRewardFly(int num, Vector2 offset, Node? parentTrans = null) =>
        RewardManager.Instance?.CollectGetCoin(num, offset, parentTrans) ?? Flow.Done;

    private static void Shake(Node? thing)
    {
        if (thing is not { Stage: { } stage }) return;
        stage.Tweens.Complete(thing);
        thing.PunchScale(0.1f, 0.5f, 8);
    }
}
