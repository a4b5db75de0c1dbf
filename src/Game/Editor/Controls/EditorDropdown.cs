/*
 * Fills in the look that the base class leaves open: the caption for the chosen value, the list's
 * frame and its rows.
 */
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>A <see cref="Dropdown"/> in the editor's look.</summary>
public sealed class EditorDropdown : Dropdown
{
    private const float Padding = 6;

    /// <summary>
    /// Field initializers run before the base constructor, so the caption exists even if that
    /// constructor calls ShowValue.
    /// </summary>
    private readonly Label caption = Text("");

    public EditorDropdown(params string[] options)
        : base(options) => Children.Add([Background(ButtonColor), caption.LeftAt(16, 29), Icon("chevron").CenterAt(180, 29)]);

    protected override void ShowValue() => caption.Text = Options[Value];

    protected override Column MakeList() =>
        new()
        {
            Padding = new(Padding),
            Spacing = 4,
            Children = { Background(FieldColor), Outline(PaletteColor) },
        };

    /// <summary>
    /// The list's padding is taken off both sides: a dropdown 204 wide gets rows of 192.
    /// </summary>
    protected override Node MakeRow(int index) =>
        new()
        {
            Size = new(Width - 2 * Padding, 54),
            Children = { Background(index == Value ? PaletteColor : PanelColor), Text(Options[index]).LeftAt(10, 27) },
        };
}
