/*
 * Builds the top bar and turns taps on it into calls on the home screen. A tap on lives or coins
 * is meant for an invisible button added right after its counter, while the stars get none.
 * HomeSceneUIManager uses the public nodes as targets for flying rewards, and the avatar button
 * also for the profile tutorial.
 */
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The bar at the top of the home page: avatar, lives, coins, stars and settings.</summary>
public sealed class HomeHeader : TopAreaMarginer
{
    private const float Middle = -56;
    private const float AvatarSize = 134;

    public HomeHeader()
    {
        Anchor = new(0.5f, 1);
        AvatarButton = new SimpleButton
        {
            Size = new(AvatarSize, AvatarSize),
            Position = new(87 - Screen.Width / 2, -78),
            clickEvent = Home(home => home.OnClickAvatar()),
            screen_module_name = "avatar",
            Children = { Avatar },
        };
        Children.Add([
            new Sprite("ui/header_bar") { Pivot = new(0.5f, 1), IsTouchable = true },
            Lives,
            ButtonOver(Lives, "lives", home => home.BuyLife()),
            Coins,
            ButtonOver(Coins, "coins", home => home.OnClickCoinBtn()),
            Stars,
            new IconButton("ui/icon_settings")
            {
                Size = new(88, 88),
                Position = At(1003),
                clickEvent = Home(home => home.OnClickSetBtn()),
                screen_module_name = "settings",
            },
            AvatarButton,
        ]);
    }

    public AvatarDisplayer Avatar { get; } = new() { UniformScale = AvatarSize / 240 };
    public SimpleButton AvatarButton { get; }
    /// <summary>
    /// Property initializers run before the constructor body, so the counters already have their
    /// positions when ButtonOver copies them.
    /// </summary>
    public LifeDisplayer Lives { get; } = new() { Position = At(287) };
    public Counter Coins { get; } = new("ui/coin", hasPlus: true) { Size = new(282, 72), Position = At(568) };
    public Counter Stars { get; } = new("ui/star") { Size = new(176, 72), Position = At(836) };

    /// <summary>
    /// Turns an x counted from the screen's left edge into one counted from its middle: at a width
    /// of 1000, At(287) gives -213.
    /// </summary>
    private static Vector2 At(float x) => new(x - Screen.Width / 2, Middle);

    /// <summary>An invisible button that covers a whole counter.</summary>
    private static SimpleButton ButtonOver(Node counter, string name, Action<HomeSceneUIManager> click) =>
        new()
        {
            Size = counter.Size,
            Position = counter.Position,
            SimpleZoomIn = false,
            clickEvent = Home(click),
            screen_module_name = name,
        };

    /// <summary>
    /// Looks up Instance at each tap, not when the button is made, so the bar can be created before
    /// Instance is set.
    /// </summary>
    private static Action Home(Action<HomeSceneUIManager> action) => () => action(HomeSceneUIManager.Instance!);
}
