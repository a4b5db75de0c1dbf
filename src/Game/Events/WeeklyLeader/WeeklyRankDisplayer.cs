using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>A row of the weekly league's list, which holds the places below the podium.</summary>
public sealed class WeeklyRankDisplayer : RankingRow
{
    /// <summary>The distance from one row to the next.</summary>
    public const float Pitch = 201;

    private const float SlideDelay = 0.05f;

    public WeeklyRankDisplayer()
        : base("ui/row_weekly", "ui/icon_flag")
    {
        Height = 180;
        Avatar.UniformScale = 148 / 240f;
        Avatar.X = -284;
        NameText.X = -186;
        NameText.MaxWidth = 420;
        Tweener.toPos = new(-Screen.Width, 0);
    }

    public void SlideIn(int index)
    {
        Tweener.ClearTween();
        Flow.Run(Tweener.TweenIn(index * SlideDelay));
    }

    public void SlideOut(int index) => Flow.Run(Tweener.TweenOut(index * SlideDelay));

    /// <summary>Moves up from the row below, where it showed a former place.</summary>
    public Flow ShowRankUpAni(int formerPlace) => ChangePlace(formerPlace, -1);

    /// <summary>Moves down from the row above, where it showed a former place.</summary>
    public Flow ShowRankDownAni(int formerPlace) => ChangePlace(formerPlace, 1);

    private async Flow ChangePlace(int formerPlace, int by)
    {
        var hue = Entry.IsPlayer ? Hue.Yellow : Hue.Blue;
        Tweener.Y = by * Pitch;
        Place.Show(formerPlace, hue);
        await Flow.Delay(1);
        if (by < 0)
            _ = Tweener.PunchScale(0.1f, 0.5f, 1);
        _ = Tweener.MoveYTo(0, 0.5f);
        await Flow.Delay(0.2f);
        Place.Show(formerPlace + by, hue);
        await Flow.Delay(0.3f);
    }
}
