/*
 * Draws a button from two flat sprites and a label, and runs the given action on a click. The
 * drawn parts sit in a child node, so a press can shrink them while the touch area keeps its size.
 */
namespace Gemvault.Kit;

/// <summary>A flat button of a <see cref="KitCard"/>. The game's button lock does not hold for it.</summary>
internal sealed class KitButton : TouchArea
{
    public static readonly Color Dark = Color.Hex("#273043");

    private readonly Sprite inside;

    public KitButton(string key, float width, bool isMain, Action click)
    {
        Size = new(width, 104);
        // It is 8 smaller than the button in both directions, which leaves a border 4 wide on each
        // side: 104 high outside, 96 inside.
        inside = new Sprite("ui/flat")
        {
            Size = Size - new Vector2(8),
            CornerScale = 1.12f,
            Tint = isMain ? Dark : Color.White,
        };
        var face = new Node
        {
            Size = Size,
            Children =
            {
                new Sprite("ui/flat")
                {
                    Size = Size,
                    CornerScale = 1.4f,
                    Tint = isMain ? Dark : Color.Hex("#b6bfd1"),
                },
                inside,
                new Label
                {
                    Key = key,
                    FontSize = 40,
                    MaxWidth = width - 48,
                    Style = new(isMain ? Color.White : Dark),
                },
            },
        };
        Children.Add(face);
        Down += _ => face.UniformScale = 0.97f;
        Up += _ => face.UniformScale = 1;
        Click += _ => click();
    }

    protected override Node HoverTarget(Vector2 position) => inside;
}
