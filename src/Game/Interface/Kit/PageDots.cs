/*
 * Setting Count rebuilds the row of dots, and setting Current only swaps their pictures.
 */
namespace Gemvault.Interface;

/// <summary>Dots that tell how many pages there are, and which one is shown.</summary>
public class PageDots : Node
{
    private const float Step = 44;

    public PageDots(int count) => Count = count;

    public int Count
    {
        set
        {
            Children.Clear();
            // Centres the row on 0: three dots stand at -44, 0 and 44.
            for (int i = 0; i < value; i++) Children.Add(new Sprite("ui/page_dot") { X = (i - (value - 1) / 2f) * Step, Zoom = 0.7f });
            Size = new(value * Step, 36);
            Current = 0;
        }
    }

    public int Current
    {
        set
        {
            // An index outside the row leaves every dot unlit.
            for (int i = 0; i < Children.Count; i++) ((Sprite)Children[i]).Picture = i == value ? "ui/page_dot_on" : "ui/page_dot";
        }
    }
}
