/*
 * Builds node trees by hand, with no driver or player data, to show what the renderer can do.
 * Coordinates start at the centre of the parent and Y grows upwards: on the 1920 high page the
 * ribbon sits at 550 and the play button at -352. Children are drawn in list order, so backgrounds
 * come first and labels after the sprites they lie on. Translucent reuses the whole tree of Popup.
 * In Sprites the 200 wide Screen patch is centred on the 400 wide Multiply patch, so 100 units on
 * either side show Multiply alone.
 */
namespace Gemvault.Gallery.Shows;

/// <summary>Samples of the renderer's features.</summary>
public static class Drawing
{
    /// <summary>
    /// Shared by several labels. Where a label needs another outline or a gradient it uses a with
    /// expression, which makes a changed copy and leaves this style as it is for the others.
    /// </summary>
    private static readonly TextStyle light = new(Color.White) { Outline = Color.Hex("#123a7c") };
    /// <summary>
    /// Has no outline of its own, for the dark headings that lie on the light panels.
    /// </summary>
    private static readonly TextStyle brown = new(Color.Hex("#7a4a1c"));

    /// <summary>The popup before a level, put together by hand.</summary>
    public static Node Popup() =>
        new()
        {
            Size = new(1080, 1920),
            Children =
            {
                new Sprite("levels/level_bg_1"),
                new Sprite("") { Size = new(1080, 1920), Tint = Color.Hex("#081a3f", 0.68f) },
                new Sprite("ui/panel") { Size = new(920, 1130), Y = 15 },
                new Sprite("ui/ribbon_blue")
                {
                    Size = new(720, 160),
                    CornerScale = 1.12f,
                    Y = 550,
                },
                new Label("Level 24")
                {
                    FontSize = 74,
                    Style = light,
                    Y = 568,
                },
                new Label("Goals")
                {
                    FontSize = 42,
                    Style = brown,
                    Y = 428,
                },
                new Sprite("ui/panel_inner") { Size = new(800, 226), Y = 276 },
                new Label("Choose your boosters")
                {
                    FontSize = 42,
                    Style = brown,
                    Y = 98,
                },
                new Sprite("ui/button_yellow") { Size = new(228, 226), Position = new(-284, -62) },
                new Sprite("powerups/rocket") { Position = new(-284, -54) },
                new Sprite("ui/button_green")
                {
                    Size = new(560, 190),
                    CornerScale = 1.35f,
                    Y = -352,
                },
                new Label("Play")
                {
                    FontSize = 96,
                    Style = light with { Outline = Color.Hex("#0d5a1e") },
                    Y = -345,
                },
                new Sprite("ui/button_close") { Position = new(428, 548) },
            },
        };

    /// <summary>A translucent popup fades as a group: its parts don't show through each other.</summary>
    public static Node Translucent()
    {
        // Popup builds a new tree on each call, so changing this one doesn't touch the page that
        // Popup shows by itself.
        var popup = Popup();
        // The alpha is set on the root and not on the parts. Set on each part, the panel would
        // show through the button and the button through its label; on the root the finished
        // picture is faded once.
        popup.Alpha = 0.5f;
        // The second background comes first in the list and so lies under the popup. The popup
        // brings an opaque-sized background of its own, so at an alpha of 0.5 the two pictures mix
        // over the whole page.
        return new Node { Size = new(1080, 1920), Children = { new Sprite("levels/level_bg_3"), popup } };
    }

    /// <summary>Blending, fills, flips, clipping and repeated pictures.</summary>
    public static Node Sprites() =>
        new()
        {
            Size = new(1080, 1920),
            Children =
            {
                new Sprite("levels/level_bg_2"),
                new Sprite("fx/beam") { Position = new(-380, 700), Blend = Blend.Add },
                new Sprite("pieces/red")
                {
                    Position = new(-380, 400),
                    FillKind = FillKind.Radial,
                    FillAmount = 0.7f,
                    UniformScale = 2,
                },
                new Sprite("pieces/blue")
                {
                    Position = new(-130, 400),
                    FillKind = FillKind.FromBottom,
                    FillAmount = 0.6f,
                    UniformScale = 2,
                },
                new Sprite("pieces/green")
                {
                    Position = new(120, 400),
                    Tint = Color.Hex("#808080"),
                    Rotation = 20,
                    UniformScale = 2,
                },
                new Sprite("obstacles/helicopter") { Position = new(370, 400), FlipX = true },
                new Sprite("race/road")
                {
                    Size = new(1080, 200),
                    Y = 100,
                    Repeats = true,
                    Offset = new(150, 0),
                },
                new Node
                {
                    Size = new(400, 300),
                    Position = new(-280, -250),
                    ClipsChildren = true,
                    Children =
                    {
                        new Sprite("pieces/purple") { UniformScale = 5, Rotation = 30 },
                    },
                },
                new Sprite("")
                {
                    Size = new(400, 300),
                    Position = new(280, -250),
                    Tint = Color.Hex("#ff8040"),
                    Blend = Blend.Multiply,
                },
                new Sprite("")
                {
                    Size = new(200, 300),
                    Position = new(280, -250),
                    Tint = Color.Hex("#404080"),
                    Blend = Blend.Screen,
                },
                new Label("A long text that is broken into lines and keeps inside its width")
                {
                    FontSize = 60,
                    Wraps = true,
                    MaxWidth = 800,
                    Y = -600,
                    Style = light with { GradientBottom = Color.Hex("#ffc93c") },
                },
            },
        };

    /// <summary>
    /// Returns its node with the move already set on the piece, so there is no driver to step and
    /// nothing to tap.
    /// </summary>
    [Film(8, 4)]
    public static Node Jump()
    {
        // The start is 130 below the centre and the target 120 above it, so the piece climbs 250
        // units in half a second.
        var piece = new Sprite("pieces/yellow") { Y = -130 };
        // OutBack runs past its target and then settles back on it, so the piece rises above 120
        // for a moment before it rests there.
        piece.MoveTo(new Vector2(0, 120), 0.5f).Ease(Ease.OutBack);
        // The frame must leave room for that overshoot. At a height of 420 its upper edge is at
        // 210, which is 90 above the resting place of the piece's centre; a lower frame could cut
        // the top of the jump.
        return new Node { Size = new(160, 420), Children = { piece } };
    }
}
