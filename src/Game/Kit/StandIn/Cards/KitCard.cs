namespace Gemvault.Kit;

/// <summary>
/// A screen of the <see cref="DesktopKit"/>, plain so that nobody takes it for part of the game. It lies above all scenes, takes all
/// input, and answers yes or no exactly once. The back key answers no.
/// </summary>
public abstract class KitCard : Node, IStep
{
    protected const float ContentWidth = 704;
    protected const float Left = -ContentWidth / 2;

    private const float FadeSeconds = 0.15f;
    private const float ButtonGap = 24;

    protected static readonly Color Ink = Color.Hex("#1b2130");
    protected static readonly Color FaintInk = Color.Hex("#5d6880");
    private static readonly Color NoteInk = Color.Hex("#7a5200");

    private Action<bool>? onAnswer;

    protected KitCard(string icon, string title, string note, float height)
    {
        Fill = Vector2.Zero;
        Layer = Engine.Layer.GuideLayer;
        Order = short.MaxValue;
        IsTouchable = true;
        Alpha = 0;
        Content = new Node
        {
            Y = height / 2,
            Children =
            {
                new Sprite("kit/stripes") { Y = -14 },
                Plate(KitButton.Dark, new(80), Left + 40, -106),
                new Sprite(icon) { Position = new(Left + 40, -106) },
                Text(title, 48, Ink, Left + 104, -106),
                Plate(Color.Hex("#fff0c8"), new(ContentWidth, 84), 0, -220),
                new Sprite("kit/note")
                {
                    Size = new(44),
                    Position = new(Left + 46, -220),
                    Tint = NoteInk,
                },
                Text(note, 32, NoteInk, Left + 86, -220),
            },
        };
        var shade = new Sprite("") { Fill = Vector2.Zero, Tint = Color.Hex("#10141f", 0.82f) };
        var paper = new Sprite("ui/flat")
        {
            Size = new(800, height),
            CornerScale = 2,
            Tint = Color.Hex("#f5f7fb"),
        };
        Children.Add([shade, paper, Content]);
        ButtonsY = 100 - height;
    }

    /// <summary>Its origin is the middle of the card's top edge.</summary>
    protected Node Content { get; }

    private float ButtonsY { get; }

    public void Open(Action<bool> answer)
    {
        onAnswer = answer;
        Engine.Stage.Current.Root.Children.Add(this);
    }

    /// <summary>Counts steps instead of using tweens, which follow the game's time scale.</summary>
    public virtual void Step()
    {
        if (Stage!.Input.WasPressed(Key.Back))
            Answer(false);
        float fade = Engine.Stage.StepSeconds / FadeSeconds;
        Alpha = Math.Clamp(Alpha + (onAnswer is null ? -fade : fade), 0, 1);
        if (Alpha == 0)
            Destroy();
    }

    protected static Sprite Plate(Color color, Vector2 size, float x, float y) =>
        new("ui/flat")
        {
            Size = size,
            Position = new(x, y),
            Tint = color,
        };

    /// <summary>A localized line that starts at <paramref name="x"/>.</summary>
    protected static Label Text(string? key, float fontSize, Color color, float x, float y) =>
        new()
        {
            Key = key,
            FontSize = fontSize,
            Style = new(color),
            MaxWidth = -Left - 24 - x,
            Align = Align.Left,
            Pivot = new(0, 0.5f),
            Position = new(x, y),
        };

    protected void Answer(bool isYes)
    {
        var answer = onAnswer;
        onAnswer = null;
        answer?.Invoke(isYes);
    }

    /// <summary>Adds the buttons for no and, beside it, for yes.</summary>
    protected void AddButtons(string noKey, string? yesKey = null)
    {
        float width = yesKey is null ? ContentWidth : (ContentWidth - ButtonGap) / 2;
        float x = (ContentWidth - width) / 2;
        Content.Children.Add(new KitButton(noKey, width, isMain: false, () => Answer(false)) { Position = new(-x, ButtonsY) });
        if (yesKey is not null)
            Content.Children.Add(new KitButton(yesKey, width, isMain: true, () => Answer(true)) { Position = new(x, ButtonsY) });
    }
}
