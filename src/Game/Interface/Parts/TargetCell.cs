namespace Gemvault.Interface;

/// <summary>One goal of a level: its picture and how many are left, or a tick when it is done.</summary>
public class TargetCell : Node
{
    private static readonly Vector2 DesignSize = new(120, 130);

    private readonly Sprite picture;
    private readonly Sprite badge = new("ui/target_count") { Fill = Vector2.Zero };
    private readonly Sprite mark;
    private readonly Label count;
    private int remaining;

    public TargetCell(string? picture = null, int count = 0)
    {
        this.picture = new Sprite(picture);
        this.count = new LightText(30);
        mark = new TargetMarkTweener();
        Children.Add([new Sprite("ui/target_cell") { Fill = Vector2.Zero }, this.picture, badge, this.count, mark]);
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
        get => remaining;
        set => Show(value, value <= 0);
    }

    /// <summary>The picture that replaces the number when the goal is done: a tick by default.</summary>
    public string MarkPicture
    {
        set
        {
            mark.Picture = value;
            OnResized();
        }
    }

    /// <summary>Whether the mark is shown instead of the number.</summary>
    public bool IsDone => mark.IsActive;

    /// <summary>Shows the number or the mark. A goal that depends on another one can show 0 without being done.</summary>
    public void Show(int value, bool isDone)
    {
        remaining = value;
        count.Text = $"{Math.Max(0, value)}";
        count.IsActive = !isDone;
        badge.IsActive = !isDone;
        mark.IsActive = isDone;
    }

    /// <summary>The picture's node, for animations.</summary>
    public Sprite PictureSprite => picture;

    protected override void OnResized()
    {
        if (mark is null)
            return;
        float scale = Width / DesignSize.X;
        Height = DesignSize.Y * scale;
        picture.FitInto(Width * 0.7f);
        picture.Position = FromTopLeft.Of(DesignSize, 60, 50) * scale;
        count.FontSize = 31 * scale;
        count.MaxWidth = 66 * scale;
        count.Position = FromTopLeft.Of(DesignSize, 60, 110) * scale;
        mark.FitInto(58 * scale).Position = FromTopLeft.Of(DesignSize, 60, 106) * scale;
    }
}
