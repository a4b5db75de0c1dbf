/*
 * Puts the story chapters into chosen states of restoration and lets some of them move on.
 * Chapters count from 1 in the Each ranges but from 0 in the calls to StoryPlayer, which also get
 * the number of stages already built.
 */
using Gemvault.Restoration;

namespace Gemvault.Gallery.Shows;

/// <summary>The art and the motion of the story chapters.</summary>
public static class Stories
{
    private static readonly int[] StageCounts = [6, 7, 8];

    [Each(1, 3)]
    public static void Bare(Driver driver, int chapter) => StoryPlayer.Open(driver, chapter - 1, built: 0);

    /// <summary>
    /// The last stage stays unbuilt, so chapter 1 opens with 5 of its 6 stages; Finish passes all 6
    /// to reach the congratulation.
    /// </summary>
    [Each(1, 3)]
    public static void Restored(Driver driver, int chapter) =>
        StoryPlayer.Open(driver, chapter - 1, StageCounts[chapter - 1] - 1, tokens: 40);

    /// <summary>A stage is built; the stages of all chapters are counted through.</summary>
    [Each(1, 21), Film(6, 26)]
    public static void Build(Driver driver, int number)
    {
        // The number counts from 1 through one list of all stages: 7 skips the six of chapter 0
        // and gives chapter 1, stage 0. The counts add up to 21, so the range of Each must change
        // with StageCounts.
        var (chapter, stage) = StageCounts.SelectMany((count, i) => Enumerable.Range(0, count).Select(id => (i, id))).ElementAt(number - 1);
        StoryPlayer.Open(driver, chapter, stage, tokens: 36);
        driver.Tap($"Stage{stage}");
        driver.Until(() => driver.Find<BuildButton2>($"Stage{stage}") is null);
        driver.Step(16);
    }

    [Film(8, 12)]
    public static void Token(Driver driver)
    {
        StoryPlayer.Prepare(chapter: 0, built: 1, tokens: 2);
        SampleHome.Open(driver);
        driver.Seconds(1);
        Flow.Run(driver.Find<BuildEventHomeDisplayer>()!.CollectFlashTween(default));
    }

    /// <summary>From the congratulation to the next chapter's book.</summary>
    [Film(8, 44)]
    public static void Finish(Driver driver)
    {
        StoryPlayer.Open(driver, chapter: 0, built: 6);
        driver.Seconds(3);
        driver.Press(Key.Back);
        driver.Seconds(1.5f);
    }
}
