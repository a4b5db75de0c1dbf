namespace Gemvault.Interface;

/// <summary>Two or more choices side by side. A yellow key slides under the chosen one.</summary>
public class TabBar : Node
{
    private const float NaturalHeight = 80,
        SlideSeconds = 0.2f,
        Rim = 4;
    private static readonly TextStyle Resting = Theme.Light() with { Fill = Color.Hex("#a9ccff") };

    private readonly Sprite track = new("ui/counter") { Fill = Vector2.Zero },
        key = new("ui/button_yellow");
    private readonly TextTweenButton[] tabs;

    public TabBar(params string[] keys)
    {
        Children.Add([track, key]);
        tabs = [.. keys.Select((text, i) => new TextTweenButton { text = { Key = text }, clickEvent = () => Choose(i) })];
        Children.Add(tabs);
        Size = new(990, 96);
    }

    /// <summary>Which one is chosen.</summary>
    public int Chosen { get; private set; }

    /// <summary>Called when the player has chosen another one.</summary>
    public Action<int>? Changed { get; set; }

    /// <summary>Shows one as chosen, without telling anybody.</summary>
    public void Show(int tab)
    {
        Chosen = tab;
        for (int i = 0; i < tabs.Length; i++)
            tabs[i].RefreshBtnState(null, i == tab ? Theme.Light(Hue.Yellow) : Resting);
        Stage.Current.Tweens.Kill(key);
        if (IsShown)
            key.MoveXTo(tabs[tab].X, SlideSeconds).Ease(Ease.OutBack);
        else
            key.X = tabs[tab].X;
    }

    protected override void OnResized()
    {
        float width = Width / tabs.Length;
        track.CornerScale = Height / NaturalHeight;
        (key.Size, key.CornerScale) = (new(width - 2 * Rim, Height - 2), Height / 138);
        for (int i = 0; i < tabs.Length; i++)
        {
            (tabs[i].Size, tabs[i].X) = (new(width, Height), width * (i + 0.5f) - Width / 2);
            (tabs[i].text.FontSize, tabs[i].text.Y) = (Height * 0.46f, 3);
        }
        Show(Chosen);
    }

    private void Choose(int tab)
    {
        if (tab == Chosen)
            return;
        Show(tab);
        Changed?.Invoke(tab);
    }
}
