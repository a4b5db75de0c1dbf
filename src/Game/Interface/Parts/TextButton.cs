namespace Gemvault.Interface;

/// <summary>
/// The standard button: a caption with an optional icon before it and an optional coin price after it.
/// Its content scales with its size: <see cref="MainSize"/> for the main action, 130 to 136 high for all others.
/// </summary>
public class TextButton : SimpleButton
{
    private const float NaturalHeight = 138;
    private const float TextRatio = 0.42f;
    private const float MainTextRatio = 0.47f;
    private const float PricedTextFactor = 0.8f;
    private const float IconRatio = 1.5f;
    private const float IconGap = 0.28f;
    private const float ContentOffsetY = 5;
    private const float Padding = 70;

    /// <summary>The size of the one main action of a page.</summary>
    public static readonly Vector2 MainSize = new(560, 190);

    private readonly Sprite body = new();
    private readonly Sprite icon = new();
    private readonly Sprite coin = new("ui/coin");
    private readonly ButtonLabel caption;
    private readonly ButtonLabel price;
    private Hue hue;
    private float textSize;
    private bool isArranging;

    public TextButton(Hue hue, string? key = null)
    {
        caption = new ButtonLabel(this);
        price = new ButtonLabel(this);
        Children.Add([body, icon, caption, coin, price]);
        icon.IsActive = false;
        coin.IsActive = false;
        price.IsActive = false;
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

    /// <summary>The caption's label, for texts with arguments.</summary>
    public Label Caption => caption;

    /// <summary>The icon before the caption; null for none.</summary>
    public string? Icon
    {
        get => icon.Picture;
        set
        {
            icon.Picture = value;
            icon.IsActive = value is not null;
            Arrange();
        }
    }

    /// <summary>The price in coins, shown after the caption; null for none.</summary>
    public int? Coins
    {
        set
        {
            coin.IsActive = price.IsActive = value is not null;
            price.SetKey("Number", value ?? 0);
            Arrange();
        }
    }

    /// <summary>The font size. By default it follows the height, and is a little larger on a green button.</summary>
    public float TextSize
    {
        get => textSize > 0 ? textSize : Height * (hue == Hue.Green ? MainTextRatio : TextRatio) * (price.IsActive ? PricedTextFactor : 1);
        set
        {
            textSize = value;
            Arrange();
        }
    }

    protected override void OnResized() => Arrange();

    /// <summary>Centres icon and caption, or spaces them and the price evenly.</summary>
    private void Arrange()
    {
        if (isArranging || Width == 0)
            return;
        isArranging = true;
        float scale = Height / NaturalHeight;
        float size = TextSize;
        body.Size = Size;
        body.CornerScale = scale;
        caption.FontSize = price.FontSize = size;
        icon.FitInto(IconRatio * size);
        coin.FitInto(IconRatio * size);

        float beforeCaption = icon.IsActive ? icon.Width + IconGap * size : 0;
        float priceWidth = price.IsActive ? coin.Width + IconGap * size + price.TextWidth : 0;
        caption.MaxWidth = Math.Max(size, Width - Padding * scale - beforeCaption - (priceWidth > 0 ? priceWidth + size / 2 : 0));
        float captionWidth = beforeCaption + caption.TextWidth;
        float space = (Width - captionWidth - priceWidth) / (captionWidth > 0 && priceWidth > 0 ? 3 : 2);

        float left = space - Width / 2;
        float y = ContentOffsetY * scale;
        icon.Position = new(left + icon.Width / 2, y);
        caption.Position = new(left + beforeCaption + caption.TextWidth / 2, y);
        float right = Width / 2 - space;
        coin.Position = new(right - priceWidth + coin.Width / 2, y);
        price.Position = new(right - price.TextWidth / 2, y);
        isArranging = false;
    }

    /// <summary>A label that has its button laid out again whenever its text changes.</summary>
    private sealed class ButtonLabel(TextButton owner) : Label
    {
        protected override void OnArranged() => owner.Arrange();
    }
}
