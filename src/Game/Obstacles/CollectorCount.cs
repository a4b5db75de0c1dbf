namespace Gemvault.Obstacles;

/// <summary>The number on a <see cref="Collector"/>, in the colour of its gem's rim.</summary>
public sealed class CollectorCount : Label
{
    private static readonly Color[] rims =
    [
        Color.Hex("#8e0c2e"),
        Color.Hex("#94500a"),
        Color.Hex("#12459a"),
        Color.Hex("#14661f"),
        Color.Hex("#55188f"),
    ];

    public void SetColor(int colorIndex) => Style = new TextStyle(rims[colorIndex]);

    public void SetCount(int count) => Text = $"{count}";
}
