namespace Gemvault.Interface;

/// <summary>
/// The button that says what it does: words, with a picture before them or a price behind them if it has one.
/// Everything on it follows its size: 560 x 190 for the main action, 130 to 136 high for all others.
/// </summary>
public class TextButton : SimpleButton
{
    private const float NaturalHeight = 138,
        TextPart = 0.42f,
        MainTextPart = 0.47f,
        PricedPart = 0.8f,
        IconPart = 1.5f,
        IconGap = 0.28f,
        Lip = 5,
        Rim = 70;

    private readonly Sprite body = new(),
        icon = new(),
        coin = new("ui/coin");
    private readonly Part caption,
        price;
    private Hue hue;
    private float textSize;
    private bool isArranging;

    public TextButton(Hue hue, string? key = null)
    {
        (caption, price) = (new Part(this), new Part(this));
        Children.Add([body, icon, caption, coin, price]);
        (icon.IsActive, coin.IsActive, price.IsActive) = (false, false, false);
        Hue = hue;
        Key = key;
        Size = new(400, 136);
    }

    public Hue Hue
    {
        get => hue;
        set
        {
            hue = value;
            body.Picture = $"ui/button_{value.ToString().ToLowerInvariant()}";
            caption.Style = price.Style = Theme.Light(value);
        }
    }

    public string? Key
    {
        get => caption.Key;
        set => caption.Key = value;
    }

    public string Text
    {
        get => caption.Text;
        set => caption.Text = value;
    }

    /// <summary>The words, for whoever fills in arguments or counts on them.</summary>
    public Label Caption => caption;

    /// <summary>A picture before the words.</summary>
    public string? Icon
    {
        get => icon.Picture;
        set
        {
            (icon.Picture, icon.IsActive) = (value, value is not null);
            Arrange();
        }
    }

    /// <summary>What it costs, in coins; shown behind the words.</summary>
    public int? Coins
    {
        set
        {
            coin.IsActive = price.IsActive = value is not null;
            price.Say("Number", value ?? 0);
            Arrange();
        }
    }

    /// <summary>The size of the words: of its own, or the usual one for this height; the main action speaks a little louder.</summary>
    public float TextSize
    {
        get => textSize > 0 ? textSize : Height * (hue == Hue.Green ? MainTextPart : TextPart) * (price.IsActive ? PricedPart : 1);
        set
        {
            textSize = value;
            Arrange();
        }
    }

    protected override void OnResized() => Arrange();

    /// <summary>Puts the words with their picture into the middle, or words and price apart with equal spaces.</summary>
    private void Arrange()
    {
        if (isArranging || Width == 0)
            return;
        isArranging = true;
        float scale = Height / NaturalHeight,
            size = TextSize;
        (body.Size, body.CornerScale) = (Size, scale);
        caption.FontSize = price.FontSize = size;
        icon.FitInto(IconPart * size);
        coin.FitInto(IconPart * size);

        float beforeCaption = icon.IsActive ? icon.Width + IconGap * size : 0;
        float priceWidth = price.IsActive ? coin.Width + IconGap * size + price.TextWidth : 0;
        caption.MaxWidth = Math.Max(size, Width - Rim * scale - beforeCaption - (priceWidth > 0 ? priceWidth + size / 2 : 0));
        float captionWidth = beforeCaption + caption.TextWidth;
        float space = (Width - captionWidth - priceWidth) / (captionWidth > 0 && priceWidth > 0 ? 3 : 2);

        float left = space - Width / 2,
            y = Lip * scale;
        icon.Position = new(left + icon.Width / 2, y);
        caption.Position = new(left + beforeCaption + caption.TextWidth / 2, y);
        float right = Width / 2 - space;
        coin.Position = new(right - priceWidth + coin.Width / 2, y);
        price.Position = new(right - price.TextWidth / 2, y);
        isArranging = false;
    }

    /// <summary>Words that have the button arranged anew when they change.</summary>
    private sealed class Part(TextButton owner) : Label
    {
        protected override void OnArranged() => owner.Arrange();
    }
}
