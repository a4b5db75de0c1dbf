using Gemvault.Interface;
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>A flat button whose content stands in a row.</summary>
public class EditorButton : SimpleButton
{
    private readonly Sprite background = Background(ButtonColor);
    private readonly Row row = new() { Spacing = 10 };

    public EditorButton(string name, Action? click, params Node[] content)
    {
        Name = name;
        clickEvent = click;
        row.Children.Add(content);
        Children.Add([background, row]);
    }

    public Color Color
    {
        init => background.Tint = value;
    }

    /// <summary>Starts the content this far from the left edge instead of centring it.</summary>
    public float Indent
    {
        init
        {
            row.Anchor = new(0, 0.5f);
            row.Pivot = new(0, 0.5f);
            row.X = value;
        }
    }
}
