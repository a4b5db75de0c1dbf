/*
 * Lets a RandomPlayer press at random while popups are opened in between, then leaves with the
 * Back key and expects to reach the home screen. A short run and a slow one share the same method
 * and differ only in the number of presses.
 */
using Gemvault.Foundation;
using Gemvault.Restoration;

namespace Gemvault.Interface.Tests;

/// <summary>Random input on every registered page.</summary>
public sealed class AllPagesTests : PopupFixture
{
    [Fact]
    public void No_page_fails_or_locks_the_screen() => Press(500);

    [Fact, Trait("Speed", "Slow")]
    public void No_page_ever_fails_or_locks_the_screen() => Press(10_000);

    private void Press(int presses)
    {
        string[] pages = SampleHome.Pages;
        // The events' play buttons would lead out of this scene, into a level.
        PopupPages.Instance.Register("StartPopup", () => new PopupPage());
        PopupPages.Instance.Register("RetryPopup", () => new PopupPage());
        BuildEventDataMgr.Instance.Initialize(Configs.Get<ChapterConfig>().LoadChapters());
        new RandomPlayer(driver, ButtonBase.CanClick)
        {
            Before = random =>
            {
                if (!random.Chance(0.3f))
                    return null;
                string id = random.Pick(pages);
                bool jumpTo = random.Chance(0.3f);
                bool overlap = random.Chance(0.3f);
                // Not awaited, so presses also fall into the time while a page is still opening.
                Flow.Run(PopupManager.ShowPopPageAsync(id, jumpTo, overlap));
                return $"Show {id} {(jumpTo ? "in place" : "")} {(overlap ? "over" : "")}";
            },
        }.Play(presses);

        // The limit turns a page that can't be closed into a failed assertion instead of an
        // endless loop.
        for (int i = 0; Top != "Home" && i < 1000; i++)
            driver.Press(Key.Back);
        Assert.Equal("Home", Top);
    }
}
