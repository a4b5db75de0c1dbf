using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>A row of a ranking, 1000 x 144: place, avatar, name, prize and score. A subclass fills in the <see cref="Prize"/>.</summary>
public class RankingRow : Node
{
    private readonly string background;
    private readonly Sprite bg = new() { Fill = Vector2.Zero };
    private readonly PlaceMark place = new() { X = -435 };
    private readonly AvatarDisplayer avatar = new() { X = -300, UniformScale = 116 / 240f };
    private readonly DarkText nameText = new(44)
    {
        X = -220,
        Pivot = new(0, 0.5f),
        Align = Align.Left,
        MaxWidth = 330,
    };
    private readonly SimpleSlideTweener tweener = new()
    {
        Fill = Vector2.Zero,
        fromPos = new(Screen.Width, 0),
        easeIn = Ease.OutCubic,
    };
    private readonly ProfileNameColorController battlePassNameCtr;
    private readonly Counter score;

    /// <param name="background">The picture of the opponents' rows.</param>
    /// <param name="token">The picture of what is counted.</param>
    public RankingRow(string background, string token)
    {
        this.background = background;
        battlePassNameCtr = new(nameText);
        score = new Counter(token) { X = 370, Size = new(200, 72) };
        Size = new(1000, 144);
        tweener.Children.Add([bg, place, avatar, nameText, Prize, score]);
        Children.Add(tweener);
    }

    public RankEntry Entry { get; private set; }

    /// <summary>The parent of the prize's picture, which may be 126 wide.</summary>
    protected Node Prize { get; } = new() { X = 180 };

    /// <summary>The style of the opponents' names; a dark row needs a light one.</summary>
    protected TextStyle NameStyle { get; init; } = Theme.Plain(Theme.Navy);

    /// <summary>The picture of the player's row.</summary>
    protected string PlayerBackground { get; init; } = "ui/row_player";

    protected PlaceMark Place => place;
    protected AvatarDisplayer Avatar => avatar;
    protected Label NameText => nameText;

    /// <summary>The parent of all that it shows, which slides while the row keeps its position.</summary>
    protected SimpleSlideTweener Tweener => tweener;

    public virtual void UpdateDisplay(RankEntry entry)
    {
        Entry = entry;
        bg.Picture = entry.IsPlayer ? PlayerBackground : background;
        place.Show(entry.Place, entry.IsPlayer ? Hue.Yellow : Hue.Blue);
        avatar.UpdateDisplay(entry.AvatarID, entry.FrameID);
        score.Value = entry.Score;
        nameText.Text = entry.Name;
        nameText.Style = entry.IsPlayer ? Theme.Light(Hue.Yellow) : NameStyle;
        if (entry.HasGoldName)
            battlePassNameCtr.ShowBattlePassColor(true, isOnYellow: entry.IsPlayer);
    }

    /// <summary>Shows the player's current name and avatar.</summary>
    public void UpdateUserInfo() => UpdateDisplay(Entry.WithCurrentProfile());

    public void ShowMe() => tweener.ShowMe();

    /// <summary>Hides the row, which keeps its space in the list.</summary>
    public void HideMe() => tweener.HideMe();

    /// <summary>Slides in as the row at an index among those in view.</summary>
    public void TweenIn(int index)
    {
        tweener.SetDelayTime(index * 0.01f);
        Flow.Run(tweener.TweenIn());
    }
}
