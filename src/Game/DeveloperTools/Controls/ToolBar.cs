using static Gemvault.Editor.EditorTheme;

namespace Gemvault.DeveloperTools;

/// <summary>A row of developer controls on a dark plate.</summary>
internal class ToolBar : Row
{
    public ToolBar(params Node[] controls)
    {
        Spacing = 8;
        Padding = new(8);
        IsTouchable = true;
        Children.Add([Background(PanelColor), .. controls]);
    }

    /// <summary>Centres it, with its upper edge this far below that of its parent.</summary>
    public ToolBar AtTop(float distance)
    {
        Anchor = new(0.5f, 1);
        Pivot = new(0.5f, 1);
        Y = -distance;
        return this;
    }
}
