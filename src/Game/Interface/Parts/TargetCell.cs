namespace Gemvault.Interface;

/// <summary>One goal of a level: its picture and how many are left, or a tick when it is done.</summary>
public class TargetCell : Node
{
    private static readonly Vector2 Natural = new(120, 130);

    private readonly Sprite cell,
        picture,
        check;
    private readonly Label count;
    private int left;

    public TargetCell(string? picture = null, int count = 0)
    {
        Children.Add([
            cell = new Sprite("ui/target_cell") { Fill = Vector2.Zero },
            this.picture = new Sprite(picture),
            this.count = new LightText(30),
            check = new TargetMarkTweener(),
        ]);
        Width = 162;
        Count = count;
    }

    public string? Picture
    {
        set
        {
            picture.Picture = value;
            OnResized();
        }
    }

    public int Count
    {
        get => left;
        set => Show(value, value <= 0);
    }

    /// <summary>The picture that takes the place of the number: a tick, unless it was missed.</summary>
    public string Mark
    {
        set
        {
            check.Picture = value;
            OnResized();
        }
    }

    /// <summary>It shows a tick in place of the number.</summary>
    public bool IsDone => check.IsActive;

    /// <summary>Shows a number, or a tick. A goal that waits for another one stands at 0 without a tick.</summary>
    public void Show(int value, bool isDone)
    {
        left = value;
        count.Text = $"{Math.Max(0, value)}";
        (count.IsActive, check.IsActive) = (!isDone, isDone);
    }

    /// <summary>The picture on it, for whoever moves it.</summary>
    public Sprite PictureSprite => picture;

    protected override void OnResized()
    {
        if (check is null)
            return;
        float scale = Width / Natural.X;
        Height = Natural.Y * scale;
        picture.FitInto(Width * 0.7f);
        picture.Position = Place.On(Natural, 60, 50) * scale;
        (count.FontSize, count.MaxWidth, count.Position) = (31 * scale, 66 * scale, Place.On(Natural, 60, 110) * scale);
        check.FitInto(58 * scale).Position = Place.On(Natural, 60, 106) * scale;
    }
}
