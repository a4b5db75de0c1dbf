/*
 * Presents one chapter as an open book with a button that jumps to the chapter screen. Open
 * creates a page for the given chapter, hands it to the popup manager and starts showing it;
 * ShowMe then fills the book from the chapter's configuration.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>Announces a chapter that an update has brought: its book under a ribbon.</summary>
public sealed class BuildEventNewChapterPopup : PopupPage
{
    private readonly ChapterBook book = new() { UniformScale = 1.08f };
    private readonly ChapterPicture newSceneImage = new();
    private readonly int chapter;

    private BuildEventNewChapterPopup(int chapter)
    {
        this.chapter = chapter;
        Name = nameof(BuildEventNewChapterPopup);
        IsActive = false;
        Shade = 0.87f;
        book.LeftPage.Children.Add([newSceneImage, new Sprite("stories/book_frame")]);
        book.Children.Add(ChapterBook.StartButton(Hue.Green, OnClickPlayBtn));
        Children.Add([
            new Rays(12, 760, Theme.GlowGold.WithAlpha(0.6f)),
            book,
            new Ribbon(Hue.Purple, "BuildEventNewChapterPopup_Title") { Y = 400, Size = new(800, 168) },
            new CloseButton { Position = new(460, 540) },
        ]);
    }

    /// <summary>
    /// PopupManager.Instance must exist, and the page becomes its child before the showing starts.
    /// </summary>
    public static void Open(int chapter)
    {
        var page = new BuildEventNewChapterPopup(chapter);
        PopupManager.Instance!.Children.Add(page);
        Flow.Run(PopupManager.ShowPageAsync(page));
    }

    public override void ShowMe()
    {
        BattlePassDataMgr.Instance.OpenActivePopup();
        base.ShowMe();
        // The chapter counts from 0 here and from 1 in the book, so chapter 2 is titled as number
        // 3. It must lie within areaInfos.
        var info = Configs.Get<Area2InfoListSO2>().areaInfos[chapter];
        newSceneImage.Show(info.popupSprite);
        book.Number = chapter + 1;
        book.Text.Key = info.storyText;
    }

    public static void OnClickPlayBtn() => PopupManager.Show(ChapterPages.Chapter, jumpTo: true);
}
