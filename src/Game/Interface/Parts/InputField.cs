/*
 * Dresses a TextField in the theme; the background is inserted first so that it lies behind the
 * other children.
 */
namespace Gemvault.Interface;

/// <summary>A themed single-line text field.</summary>
public class InputField : TextField
{
    public InputField(string? hint = null)
    {
        Children.Insert(0, new Sprite("ui/input") { Fill = Vector2.Zero });
        Label = new DarkText(46);
        CaretColor = Theme.Navy;
        Placeholder = new Note(hint, 40);
        Size = new(640, 104);
    }
}
