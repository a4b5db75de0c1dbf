using Gemvault.Foundation;

namespace Gemvault.Events;

/// <summary>The weekly league's places 4 to 10, in which the player's row can climb past the others. Ranks count from 0.</summary>
public sealed class WeeklyRankList : Scroll
{
    private const int FirstRank = WeeklyData.PaidPlaces;
    private const int RowCount = WeeklyData.RobotCount + 1 - FirstRank;

    /// <summary>The first row begins below the hedge, which covers the top of the list.</summary>
    private const float Padding = 34;
    private const float ContentHeight = RowCount * WeeklyRankDisplayer.Pitch + 2 * Padding;

    private readonly WeeklyRankDisplayer[] userRanks = [.. Enumerable.Range(0, RowCount).Select(_ => new WeeklyRankDisplayer())];

    public WeeklyRankList() => Content = new Node { Size = new(Screen.Width, ContentHeight), Children = { userRanks } };

    /// <summary>Shows its part of a whole ranking.</summary>
    public void Show(RankEntry[] ranking)
    {
        foreach (var (rank, entry) in ranking.Index().Skip(FirstRank))
        {
            RowOf(rank).Y = YOf(rank);
            RowOf(rank).UpdateDisplay(entry);
        }
    }

    public void TweenIn()
    {
        foreach (var (index, row) in userRanks.Index())
            row.SlideIn(index);
    }

    public void TweenOut()
    {
        foreach (var (index, row) in userRanks.Index())
            row.SlideOut(index);
    }

    /// <summary>Lifts the player's row and carries it up. The rows are out of order until the next <see cref="Show"/>.</summary>
    public async Flow DoChangeTween(int fromRank, int toRank)
    {
        var player = RowOf(fromRank);
        float seconds = Math.Clamp((fromRank - toRank) * 0.2f, 0.8f, 1);
        await Flow.Frame();
        StopScrolling();
        Offset = OffsetOf(fromRank);
        await Flow.Delay(1);

        AudioManager.PlayAudio("e_weekly_4rankup_start");
        player.BringToFront();
        await player.ScaleTo(1.05f, 0.2f);
        await Flow.Delay(0.05f);

        var rise = player.MoveYTo(YOf(toRank), 1).Ease(Ease.InOutQuad);
        for (int rank = toRank; rank < fromRank; rank++)
            _ = RowOf(rank).MoveYTo(YOf(rank + 1), seconds).Ease(Ease.InOutQuad);
        await this.TweenValue(Offset, OffsetOf(toRank), seconds, ScrollAndPass).Ease(Ease.InOutQuad);
        await Flow.Delay(0.05f);

        AudioManager.PlayAudio("e_weekly_4rankup_end");
        await player.ScaleTo(1, 0.2f);
        rise.Complete();

        void ScrollAndPass(float offset)
        {
            Offset = offset;
            ChangeUpdate(player, toRank);
        }
    }

    private static float YOf(int rank) => ContentHeight / 2 - Padding - (rank - FirstRank + 0.5f) * WeeklyRankDisplayer.Pitch;

    private WeeklyRankDisplayer RowOf(int rank) => userRanks[rank - FirstRank];

    /// <summary>The offset that puts a rank in the middle, as far as the list allows.</summary>
    private float OffsetOf(int rank) => Math.Clamp(ContentHeight / 2 - YOf(rank) - Height / 2, 0, MaxOffset);

    /// <summary>When the player has reached the next row above, the two exchange their numbers.</summary>
    private void ChangeUpdate(WeeklyRankDisplayer player, int toRank)
    {
        int place = player.Entry.Place;
        int rankAbove = place - 2;
        if (rankAbove < toRank || player.Y < RowOf(rankAbove).Y)
            return;
        RowOf(rankAbove).UpdateDisplay(RowOf(rankAbove).Entry with { Place = place });
        player.UpdateDisplay(player.Entry with { Place = place - 1 });
        AudioManager.PlayAudio("e_weekly_4rankup_mid");
    }
}
