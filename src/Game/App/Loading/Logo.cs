namespace Gemvault.App;

/// <summary>The name of the game on its plate. The letters jump in one after the other.</summary>
public sealed class Logo : Node
{
    private const string Word = "Gemvault";
    private const float WordWidth = 620;

    /// <summary>The home screen begins to load in the first moment, and nothing should stutter by that.</summary>
    public const float Wait = 0.12f;

    private static readonly TextStyle Face = new(Color.White) { Lower = Color.Hex("#ffd86a"), HasShade = false };
    private static readonly TextStyle Rim = new(Color.Hex("#23128a")) { Outline = Color.Hex("#23128a"), OutlineWidth = 0.12f };

    private readonly Sprite plate = new("logo/logo_plate");

    // All rims lie behind all faces, so that no letter covers its neighbour.
    private readonly Node rims = new() { Y = 12 },
        faces = new() { Y = 12 };

    public Logo()
    {
        plate.Children.Add([rims, faces]);
        Children.Add(plate);
    }

    protected override void OnStart()
    {
        plate.UniformScale = 0;
        plate.ScaleTo(1, 0.45f).Ease(Ease.OutBack).Delay(Wait);
        plate.MoveBy(new Vector2(0, 12), 1.6f).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);

        float size = WordWidth / Font.Usual.WidthOf(Word, 1),
            x = -WordWidth / 2;
        for (int i = 0; i < Word.Length; i++)
        {
            float width = Font.Usual.WidthOf(Word[i]) * size;
            foreach (var (layer, style) in new[] { (rims, Rim), (faces, Face) })
            {
                var letter = new Label(Word[i].ToString())
                {
                    FontSize = size,
                    Style = style,
                    X = x + width / 2,
                    UniformScale = 0,
                };
                layer.Children.Add(letter);
                letter.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(Wait + 0.2f + 0.05f * i);
            }
            x += width;
        }
    }
}
