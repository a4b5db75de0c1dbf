/*
 * Lays out equal-width tab buttons over a shared track and keeps the highlight under the one in
 * SelectedIndex. Clicks go through OnTabClicked, which calls Select and then one of the two
 * callbacks, while code that calls Select directly raises neither. Resizing recomputes the
 * geometry and ends in Select, so the highlight follows its tab.
 */
namespace Gemvault.Interface;

/// <summary>A row of tabs. A yellow highlight slides under the selected one.</summary>
public class TabBar : Node
{
    private const float NaturalHeight = 80;
    private const float SlideSeconds = 0.2f;
    private const float Inset = 4;
    private static readonly TextStyle UnselectedStyle = Theme.Light() with { Fill = Color.Hex("#a9ccff") };

    private readonly Sprite track = new("ui/counter") { Fill = Vector2.Zero };
    private readonly Sprite highlight = new("ui/button_yellow");
    private readonly TextTweenButton[] tabs;

    public TabBar(params string[] keys)
    {
        Children.Add([track, highlight]);
        tabs = [.. keys.Select((text, i) => new TextTweenButton { text = { Key = text }, clickEvent = () => OnTabClicked(i) })];
        Children.Add(tabs);
        // Comes after the tabs are created, because OnResized reads them.
        Size = new(990, 96);
    }

    public int SelectedIndex { get; private set; }

    /// <summary>Raised when the player selects another tab.</summary>
    public Action<int>? Changed { get; set; }

    /// <summary>Raised when the player clicks the tab that is selected already.</summary>
    public Action<int>? Reselected { get; set; }

    /// <summary>Selects a tab without raising <see cref="Changed"/>.</summary>
    public void Select(int tab)
    {
        SelectedIndex = tab;
        for (int i = 0; i < tabs.Length; i++)
            tabs[i].RefreshBtnState(null, i == tab ? Theme.Light(Hue.Yellow) : UnselectedStyle);
        // A slide still running would otherwise keep pulling the highlight towards the earlier
        // tab.
        Stage.Current.Tweens.Kill(highlight);
        if (IsShown)
            highlight.MoveXTo(tabs[tab].X, SlideSeconds).Ease(Ease.OutBack);
        else
            highlight.X = tabs[tab].X;
    }

    protected override void OnResized()
    {
        float width = Width / tabs.Length;
        track.CornerScale = Height / NaturalHeight;
        highlight.Size = new(width - 2 * Inset, Height - 2);
        highlight.CornerScale = Height / 138;
        for (int i = 0; i < tabs.Length; i++)
        {
            tabs[i].Size = new(width, Height);
            // Centre of the tab, measured from the bar's middle: three tabs on 990 give -330, 0
            // and 330.
            tabs[i].X = width * (i + 0.5f) - Width / 2;
            tabs[i].text.FontSize = Height * 0.46f;
            tabs[i].text.Y = 3;
        }
        Select(SelectedIndex);
    }

    private void OnTabClicked(int tab)
    {
        if (tab == SelectedIndex)
        {
            Reselected?.Invoke(tab);
            return;
        }
        // Selects first, so a Changed handler already reads the new SelectedIndex.
        Select(tab);
        Changed?.Invoke(tab);
    }
}
