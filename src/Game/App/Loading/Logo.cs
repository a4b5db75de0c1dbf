namespace Gemvault.App;

/// <summary>The game's logo. Its letters pop in one after the other.</summary>
public sealed class Logo : Node
{
    private const string Word = "Gemvault";
    private const float WordWidth = 620;

    /// <summary>Seconds before the animation starts, so that loading the home scene in the first frames does not make it stutter.</summary>
    public const float StartDelay = 0.12f;

    private static readonly TextStyle FillStyle = new(Color.White) { GradientBottom = Color.Hex("#ffd86a"), HasShadow = false };
    private static readonly TextStyle OutlineStyle = new(Color.Hex("#23128a")) { Outline = Color.Hex("#23128a"), OutlineWidth = 0.12f };

    private readonly Sprite plate = new("logo/logo_plate");

    // All outlines are drawn behind all fills, so that no outline covers the neighbouring letter.
    private readonly Node outlines = new() { Y = 12 };
    private readonly Node fills = new() { Y = 12 };

    public Logo()
    {
        plate.Children.Add([outlines, fills]);
        Children.Add(plate);
    }

    protected override void OnStart()
    {
        plate.UniformScale = 0;
        plate.ScaleTo(1, 0.45f).Ease(Ease.OutBack).Delay(StartDelay);
        plate.MoveBy(new Vector2(0, 12), 1.6f).Oscillate();

        float size = WordWidth / Font.Default.WidthOf(Word, 1);
        float x = -WordWidth / 2;
        for (int i = 0; i < Word.Length; i++)
        {
            float width = Font.Default.WidthOf(Word[i]) * size;
            foreach (var (layer, style) in new[] { (outlines, OutlineStyle), (fills, FillStyle) })
            {
                var letter = new Label(Word[i].ToString())
                {
                    FontSize = size,
                    Style = style,
                    X = x + width / 2,
                    UniformScale = 0,
                };
                layer.Children.Add(letter);
                letter.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(StartDelay + 0.2f + 0.05f * i);
            }
            x += width;
        }
    }
}
