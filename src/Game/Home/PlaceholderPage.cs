/*
 * Builds a page from a background, a content node, a header bar and a title. The two public
 * constructors differ in the content that they pass to the private one: a glowing picture with a
 * text, or a column of rows. That node is kept so that OnShown can make it pulse while the header
 * stays still.
 */
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>A non-interactive page with a title and a preview, for a feature that is locked or not built yet.</summary>
public sealed class PlaceholderPage : Node
{
    private readonly Node content;

    private PlaceholderPage(string title, Hue hue, Node content)
    {
        Fill = Vector2.Zero;
        this.content = content;
        Children.Add([
            new PageBackground(hue),
            content,
            new Sprite("ui/header_bar") { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) },
            new LightText(74, title)
            {
                Anchor = new(0.5f, 1),
                Y = -56,
                MaxWidth = 800,
            },
        ]);
    }

    /// <summary>A page with one large picture and a text below it.</summary>
    public PlaceholderPage(string title, string picture, string text, Hue hue = Hue.Blue)
        : this(
            title,
            hue,
            new Node
            {
                Y = 130,
                Children =
                {
                    new Sprite("fx/glow")
                    {
                        Size = new(1000, 1000),
                        Blend = Blend.Screen,
                        Alpha = 0.45f,
                    },
                    new Sprite(picture).FitInto(460),
                    new LightText(52, text, hue)
                    {
                        Y = -370,
                        MaxWidth = 820,
                        Wraps = true,
                    },
                },
            }
        ) { }

    /// <summary>A page with a list of named pictures, each open or locked.</summary>
    public PlaceholderPage(string title, IEnumerable<(string Picture, string Name, bool IsOpen)> rows)
        : this(
            title,
            Hue.Blue,
            new Column
            {
                Y = 50,
                Spacing = 26,
                Children = { rows.Select(row => CreateRow(row.Picture, row.Name, row.IsOpen)) },
            }
        ) { }

    protected override void OnShown()
    {
        // An endless loop may still run from an earlier showing. Without the kill and the reset to
        // 1, a second loop would scale the same node and could start from a size between 1 and
        // 1.012.
        Stage!.Tweens.Kill(content);
        content.UniformScale = 1;
        content.ScaleTo(1.012f, 2.2f).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);
    }

    /// <summary>
    /// A locked row tints its picture and shows the lock. Its name moves up by 58 and may be only
    /// 124 high instead of 200, which leaves room for the lock at -72. An open row holds the same
    /// lock node, but inactive.
    /// </summary>
    private static Node CreateRow(string picture, string name, bool isOpen) =>
        new Sprite(isOpen ? "ui/panel_gold" : "ui/panel")
        {
            Size = new(980, 316),
            Children =
            {
                new Sprite(picture) { X = -150, Tint = isOpen ? Color.White : Color.Hex("#8fa3c4") }.FitInto(562),
                new Heading(name, 46)
                {
                    X = 308,
                    Y = isOpen ? 0 : 58,
                    MaxWidth = 290,
                    MaxHeight = isOpen ? 200 : 124,
                },
                new Sprite("ui/lock") { Position = new(308, -72), IsActive = !isOpen }.FitInto(104),
            },
        };
}
