/*
 * Holds its state only in the child dots: Count rebuilds them and highlights the first, so Current
 * has to be set after Count.
 */
namespace Gemvault.Interface;

/// <summary>A page indicator: one dot a page, with the current one highlighted.</summary>
public class PageDots : Row
{
    public PageDots(int count)
    {
        Spacing = 16;
        Count = count;
    }

    public int Count
    {
        set
        {
            Children.Clear();
            for (int i = 0; i < value; i++)
                Children.Add(new Sprite("ui/page_dot") { Size = new(27, 27) });
            Current = 0;
        }
    }

    public int Current
    {
        set
        {
            // Repaints every dot, so the earlier highlight goes; an index out of range leaves none
            // highlighted.
            for (int i = 0; i < Children.Count; i++)
                ((Sprite)Children[i]).Picture = i == value ? "ui/page_dot_on" : "ui/page_dot";
        }
    }
}
