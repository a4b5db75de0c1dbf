namespace Gemvault.Interface;

/// <summary>A field that the player writes one line in.</summary>
public class InputField : TextField
{
    public InputField(string? hint = null)
    {
        Children.Insert(0, new Sprite("ui/input") { Fill = Vector2.Zero });
        (Label, CaretColor) = (new DarkText(46), Theme.Navy);
        Hint = new Note(hint, 40);
        Size = new(640, 104);
    }
}
