using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>A place in a ranking: a medal for the first three, a number for the others. It is 92 wide.</summary>
public sealed class PlaceMark : Node
{
    private const int Medals = 3;

    private readonly Sprite medalImage = new();
    private readonly LightText rankText = new(52) { MaxWidth = 100 };

    public PlaceMark() => Children.Add([medalImage, rankText]);

    /// <summary>The number, which shows below the medals' places.</summary>
    public Label Number => rankText;

    public void Show(int place, Hue background = Hue.Blue)
    {
        medalImage.IsActive = place <= Medals;
        medalImage.Picture = $"ranks/medal_{Math.Clamp(place, 1, Medals)}";
        medalImage.FitInto(92, 112);
        rankText.IsActive = place > Medals;
        rankText.Text = $"{place}";
        rankText.Style = Theme.Light(background);
    }
}
