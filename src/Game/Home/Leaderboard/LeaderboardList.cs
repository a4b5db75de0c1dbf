using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The leaderboard's rows with their two jump buttons, or the tip that there is no connection.</summary>
public sealed class LeaderboardList : Node, IStep
{
    private const float EndTolerance = 5;
    private const float JumpButtonSeconds = 2;

    private readonly RankingList viewPort = new(() => new UserRankDisplayer()) { Fill = Vector2.Zero };
    private readonly IconButton topButton = JumpButton("ui/arrow_up", new(0.5f, 1), -65);
    private readonly IconButton bottomButton = JumpButton("ui/arrow_down", new(0.5f, 0), 255);
    private readonly Node lostNetTip = new()
    {
        Anchor = new(0.5f, 0.6f),
        IsActive = false,
        Children =
        {
            new Sprite("character/helper_worried").FitInto(440),
            new Sprite("ui/icon_no_network") { Position = new(230, 150) }.FitInto(170),
            new LightText(52, "RankingPage_Offline_Text")
            {
                Y = -340,
                MaxWidth = 820,
                Wraps = true,
            },
        },
    };
    private double hideTime;
    private float lastOffset;

    public LeaderboardList()
    {
        topButton.clickEvent = GoTop;
        bottomButton.clickEvent = GoBottom;
        Rows.DragEnded += OnEndDrag;
        Children.Add([viewPort, lostNetTip, topButton, bottomButton]);
    }

    /// <summary>Raised when the list is let go after being pulled below its top.</summary>
    public Action? Pulled { get; set; }

    private ListView Rows => viewPort.Rows;

    /// <summary>Shows a table from its top; null shows the tip.</summary>
    public void Show(RankEntry[]? table)
    {
        if (table is null && !lostNetTip.IsActive)
            FadeTipIn();
        lostNetTip.IsActive = table is null;
        viewPort.IsActive = table is not null;
        viewPort.Show(table ?? [], pinsPlayer: true);
        lastOffset = Rows.Offset;
        hideTime = 0;
    }

    public void UpdateUserInfo() => viewPort.UpdateUserInfo();

    public void GoTop() => Rows.JumpToItem(0);

    public void GoBottom() => Rows.JumpToItem(Rows.Count - 1);

    /// <summary>The jump buttons appear whenever the list moves, whether by a drag, the wheel or a jump.</summary>
    public void Step()
    {
        double time = Stage!.Clock.Time;
        if (Rows.Offset != lastOffset)
            hideTime = time + JumpButtonSeconds;
        lastOffset = Rows.Offset;
        topButton.IsActive = time < hideTime && Rows.Offset > EndTolerance;
        bottomButton.IsActive = time < hideTime && Rows.Offset < Rows.MaxOffset - EndTolerance;
    }

    private static IconButton JumpButton(string icon, Vector2 anchor, float y) =>
        new(icon, "ui/round_blue")
        {
            Name = icon,
            Anchor = anchor,
            Position = new(170, y),
            IsActive = false,
        };

    private void OnEndDrag()
    {
        if (Rows.Offset < 0)
            Pulled?.Invoke();
    }

    /// <summary>It waits a moment, so that it does not flash up before a quick answer.</summary>
    private void FadeTipIn()
    {
        Stage.Current.Tweens.Kill(lostNetTip);
        lostNetTip.Alpha = 0;
        lostNetTip.FadeTo(1, 0.2f).Delay(0.2f);
    }
}
