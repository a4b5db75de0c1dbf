/*
 * Shows the story chapters either as their own scene or as popups over the home screen. Methods of
 * the first kind go through StoryPlayer.Open or Visit; the others call StoryPlayer.Prepare, load
 * the home screen and then open the popup. Progress is set before either screen loads.
 */
using Gemvault.Interface;
using Gemvault.Restoration;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the story chapters.</summary>
public static class Chapters
{
    public static void Scene(Driver driver) => StoryPlayer.Open(driver, chapter: 1, built: 3, tokens: 10);

    public static void Dialogue(Driver driver)
    {
        StoryPlayer.Open(driver, chapter: 2, built: 5, dialog: 5);
        driver.Seconds(3);
    }

    public static void Hint(Driver driver)
    {
        StoryPlayer.Open(driver, chapter: 0, built: 1);
        driver.Tap("Stage1");
        driver.Seconds(1);
    }

    public static void List(Driver driver)
    {
        StoryPlayer.Open(driver, chapter: 1, built: 0);
        BuildEventPageManager.Instance!.SwitchToList();
        driver.Seconds(3);
    }

    public static void End(Driver driver)
    {
        StoryPlayer.Prepare(chapter: 2, built: 8);
        // Runs between Prepare and Visit, because the check needs the progress to be in place and
        // the scene should open with its outcome. StoryPlayer.Open would leave no room for it.
        BuildEventDataMgr.Instance.CheckAreaFinish();
        StoryPlayer.Visit(driver);
    }

    public static void Announcement(Driver driver)
    {
        StoryPlayer.Prepare(chapter: 1, built: 0, dialog: 0);
        SampleHome.Open(driver);
        BuildEventNewChapterPopup.Open(1);
        driver.Seconds(1);
    }

    public static void ListPopup(Driver driver)
    {
        StoryPlayer.Prepare(chapter: 1, built: 0);
        SampleHome.Open(driver);
        PopupManager.Show(ChapterPages.List);
        driver.Seconds(4);
    }

    public static void Popup(Driver driver)
    {
        StoryPlayer.Prepare(chapter: 0, built: 2, tokens: 3);
        SampleHome.Open(driver);
        PopupManager.Show(ChapterPages.Chapter);
        driver.Seconds(1);
    }
}
