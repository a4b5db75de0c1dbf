using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>
/// A scrolling ranking that recycles its rows. It can pin the player's row to its lower edge while that row is further down.
/// </summary>
public sealed class RankingList : Node, ILateStep
{
    private const float StripHeight = 190;

    private readonly ListView list = new()
    {
        Fill = Vector2.Zero,
        Spacing = 12,
        EstimatedItemLength = 144,
    };
    private readonly Func<RankingRow> createRow;
    private readonly RankingRow pinnedRow;
    private readonly SimpleButton pinnedStrip;
    private RankEntry[] entries = [];
    private int playerIndex = -1;
    private bool pinsPlayer;
    private float lastOffset;

    public RankingList(Func<RankingRow> createRow)
    {
        this.createRow = createRow;
        pinnedRow = createRow();
        pinnedStrip = new SimpleButton
        {
            Name = "PinnedRow",
            Anchor = new(0.5f, 0),
            Y = StripHeight / 2,
            Size = new(Screen.Width, StripHeight),
            SimpleZoomIn = false,
            IsActive = false,
            clickEvent = OnClickBottomPlayer,
            Children =
            {
                new Sprite("ui/flat")
                {
                    Fill = new(-20, 0),
                    CornerScale = 0.1f,
                    Tint = Theme.DarkNavy.WithAlpha(0.8f),
                },
                pinnedRow,
            },
        };
        Children.Add([list, pinnedStrip]);
    }

    /// <summary>The scrolling part, without the pinned row.</summary>
    public ListView Rows => list;

    /// <summary>How long a click on the pinned row takes to scroll to the player; 0 jumps.</summary>
    public float SecondsToPlayer { get; set; }

    /// <summary>The row at an index, or null if it is out of view.</summary>
    public RankingRow? RowAt(int index) => list.VisibleItem(index) as RankingRow;

    /// <summary>Shows a ranking from its top.</summary>
    public void Show(RankEntry[] ranking, bool pinsPlayer)
    {
        entries = ranking;
        playerIndex = Array.FindIndex(ranking, entry => entry.IsPlayer);
        this.pinsPlayer = pinsPlayer && playerIndex >= 0;
        if (this.pinsPlayer)
            pinnedRow.UpdateDisplay(ranking[playerIndex]);
        list.Init(ranking.Length, OnGetItemByIndex);
        list.JumpToItem(0);
    }

    /// <summary>Redraws the player's name and avatar without scrolling.</summary>
    public void UpdateUserInfo()
    {
        if (playerIndex < 0)
            return;
        entries[playerIndex] = entries[playerIndex].WithCurrentProfile();
        pinnedRow.UpdateDisplay(entries[playerIndex]);
        RowAt(playerIndex)?.UpdateUserInfo();
    }

    /// <summary>Scrolls the player's row to the middle.</summary>
    public void JumpToPlayer() => list.JumpToItem(playerIndex, list.Height / 2 - 100);

    /// <summary>Slides the rows in view in, one after the other.</summary>
    /// <param name="pinnedTurn">The index of the row with which the pinned row slides in; without one it comes last.</param>
    public void TweenIn(int? pinnedTurn = null)
    {
        int count = 0;
        foreach (var (_, row) in list.VisibleItems)
            ((RankingRow)row).TweenIn(count++);
        pinnedRow.TweenIn(pinnedTurn ?? count);
    }

    public void LateStep()
    {
        // A tip would be left pointing at another row.
        if (list.Offset != lastOffset)
            PopupManager.HideTip();
        lastOffset = list.Offset;
        pinnedStrip.IsActive = pinsPlayer && IsPlayerBelowStrip();
        if (pinnedStrip.IsActive)
            RowAt(playerIndex)?.HideMe();
        else
            RowAt(playerIndex)?.ShowMe();
    }

    private void OnClickBottomPlayer()
    {
        float from = list.Offset;
        JumpToPlayer();
        if (SecondsToPlayer <= 0)
            return;
        float to = list.Offset;
        list.Offset = from;
        list.ScrollTo(to, SecondsToPlayer);
    }

    private bool IsPlayerBelowStrip()
    {
        float rowMiddle = playerIndex * (pinnedRow.Height + list.Spacing) + pinnedRow.Height / 2;
        // The last row can't be scrolled any higher than the strip.
        return rowMiddle - list.Offset > list.Height - StripHeight / 2 && list.Offset < list.MaxOffset - 1;
    }

    private RankingRow OnGetItemByIndex(int index)
    {
        var row = list.GetOrCreateItem("Row", createRow);
        row.UpdateDisplay(entries[index]);
        row.ShowMe();
        return row;
    }
}
