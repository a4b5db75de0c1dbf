/*
 * Builds one card per place once, then refills those same cards from WeeklyLeaderDataMgr whenever
 * ShowMe is called, and scrolls the row so that the player's card is in view.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The weekly league's strip below the win popup: the ten places side by side, scrolled to the player.</summary>
public sealed class WeeklyLeaderBottomCom : EventStrip
{
    private const int Places = WeeklyData.RobotCount + 1;
    private const float Pitch = 200;

    private readonly WeeklyLeaderBottomItem[] allPlayers =
    [
        .. Enumerable.Range(0, Places).Select(rank => new WeeklyLeaderBottomItem { X = (rank - (Places - 1) / 2f) * Pitch }),
    ];
    private readonly Scroll scrollRect = new() { Direction = ScrollDirection.Right, Size = new(948, 280) };

    public WeeklyLeaderBottomCom()
        : base("ui/strip_weekly", Hue.Green, "WeeklyLeader_Title", WeeklyLeaderDataMgr.Instance.GetLeftTimeStr)
    {
        Y = 196;
        Title.X = -200;
        Title.Width = 540;
        scrollRect.Content = new Node { Size = new(Places * Pitch + 16, 280), Children = { allPlayers } };
        Content.Children.Add(scrollRect);
    }

    public void ShowMe()
    {
        IsActive = true;
        RefreshData();
    }

    private void RefreshData()
    {
        var model = WeeklyLeaderDataMgr.Instance;
        foreach (var (item, entry) in allPlayers.Zip(model.GetRanking()))
            item.UpdateDisplay(entry);
        // Half of MaxOffset shows the middle of the row, and a card's X is its distance from that
        // middle, so the sum centres the player's card. X runs from -900 for rank 0 to 900 for
        // rank 9, and the clamp stops the outer cards from pulling the row past its ends.
        scrollRect.Offset = Math.Clamp(scrollRect.MaxOffset / 2 + allPlayers[model.UserRank].X, 0, scrollRect.MaxOffset);
    }
}
