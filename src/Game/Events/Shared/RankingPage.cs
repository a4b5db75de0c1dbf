using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>A contest's full page: a scene above a ranking, and after the contest a footer whose button does what closing does.</summary>
public abstract class RankingPage : PopupPage
{
    private const float FooterHeight = 180;

    private readonly TextButton settleButton = new(Hue.Green) { Size = new(520, 150), Y = -16 };
    private readonly Sprite settleRootBottom = new("ui/footer_bar") { Anchor = new(0.5f, 0), Y = 104 };

    /// <param name="backdrop">A picture of the reference screen's size.</param>
    /// <param name="listTop">The ranking's distance from the top.</param>
    /// <param name="createRow">Creates a row of the ranking.</param>
    protected RankingPage(string backdrop, float listTop, Func<RankingRow> createRow)
    {
        Fit = FullPageFit;
        Ranking = new(createRow)
        {
            Anchor = new(0.5f, 1),
            Pivot = new(0.5f, 1),
            Y = -listTop,
        };
        settleButton.clickEvent = OnClickCloseBtn;
        settleRootBottom.Children.Add(settleButton);
        Content.Children.Add([new Sprite(backdrop) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) }, Ranking, Scenery, settleRootBottom]);
        // A stretched copy of the backdrop fills the rest of a tall screen.
        Children.Add([new Sprite(backdrop) { Fill = Vector2.Zero }, Content]);
    }

    /// <summary>The page without the device's top margin; the parent of its header.</summary>
    protected Node Content { get; } = new() { Anchor = new(0.5f, 0), Pivot = new(0.5f, 0) };

    /// <summary>The parent of the scene, which lies over the backdrop's middle and in front of the ranking.</summary>
    protected Node Scenery { get; } = new() { Anchor = new(0.5f, 1), Y = -Screen.ReferenceHeight / 2 };
    protected RankingList Ranking { get; }

    protected void ShowFooter(bool isSettled, bool hasPrize)
    {
        settleRootBottom.IsActive = isSettled;
        settleButton.Key = hasPrize ? "Common_Claim_Button" : "Continue_Button";
        Arrange();
    }

    /// <summary>Shows a running contest from the top with the player pinned, and a settled one at the player's row.</summary>
    protected void ShowRanking(RankEntry[] entries, bool isRunning)
    {
        Ranking.Show(entries, pinsPlayer: isRunning);
        if (!isRunning)
            Ranking.JumpToPlayer();
    }

    protected override void OnResized() => Arrange();

    /// <summary>A taller screen shows more rows.</summary>
    private void Arrange()
    {
        Content.Size = new(Width, Height - TopInset);
        Ranking.Size = new(Width, Math.Max(0, Content.Height + Ranking.Y - (settleRootBottom.IsActive ? FooterHeight : 0)));
    }
}
