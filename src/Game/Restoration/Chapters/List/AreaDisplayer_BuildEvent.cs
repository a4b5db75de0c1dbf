/*
 * Draws one book of the chapter list and animates its change of state. The list calls
 * UpdateDisplay when it binds a book to a row, which sets the look from the model's sceneID and
 * two flags. For the completion animation the list binds with unlockFlag false, then awaits
 * BuildFinish on the finished book and Unlock on the next. Both start from the widths, alphas and
 * grey layers that UpdateDisplay left, so they must follow it.
 */
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>A chapter's book on its shelf: completed, current or locked.</summary>
public sealed class AreaDisplayer_BuildEvent : ChapterShelf
{
    private static readonly Color LockedInk = Color.Hex("#5a6488");
    private static readonly Color LockedTint = Color.Hex("#9aa6c8");

    private readonly Area2InfoListSO2 areaInfoSO = Configs.Get<Area2InfoListSO2>();
    private readonly ChapterBook book = new() { Y = BookY };
    private readonly ChapterPicture areaImage = new();
    private readonly ChapterPicture areaImage_Cover = new();
    private readonly Puppet effectSkeleton = new("stories/reveal") { IsActive = false };
    private readonly Puppet LockIcon = new("stories/lock");
    private readonly Sprite grayBook = new("stories/book_locked");
    private readonly TextButton startButton;
    private readonly TextButton grayButton = ChapterBook.StartButton(Hue.Grey, null);
    private readonly IconButton helpButton = new("ui/icon_help", "ui/round_blue")
    {
        Name = "Help",
        Position = new(440, 190),
        Size = new(88, 88),
    };
    private readonly Sprite glow = new("fx/glow")
    {
        Size = new(1700, 860),
        Tint = Theme.GlowGold,
        Blend = Blend.Screen,
    };
    private readonly Node[] grayImages;
    private readonly Row CompleteArea = new()
    {
        Position = new(212, -130),
        Spacing = 16,
        Children =
        {
            new Sprite("ui/check").FitInto(84),
            new Label
            {
                Key = "Common_Done_Label",
                FontSize = 46,
                Style = Theme.Plain(Theme.SuccessGreen),
            },
        },
    };

    public AreaDisplayer_BuildEvent()
    {
        startButton = ChapterBook.StartButton(Hue.Green, StartButton);
        startButton.Name = "Start";
        grayButton.IsTouchable = false;
        helpButton.clickEvent = ShowHelp;
        var grayVeil = new Sprite("stories/book_veil") { Tint = LockedTint };
        var grayFrame = new Sprite("stories/book_frame_locked");
        grayImages = [grayBook, grayVeil, grayFrame, grayButton];
        // The cover lies over areaImage: widening it wipes the restored scene in, and fading it
        // out uncovers the bare one.
        book.LeftPage.Children.Add([
            areaImage,
            areaImage_Cover,
            grayVeil,
            new Sprite("stories/book_frame"),
            grayFrame,
            effectSkeleton,
            LockIcon,
        ]);
        book.Children.Insert(0, grayBook);
        book.Children.Add([CompleteArea, startButton, grayButton, helpButton]);
        Children.Add([glow, book]);
        glow.FadeTo(0.45f, 1.4f).Oscillate();
    }

    public Action? StartButtonAction { get; set; }

    public void StartButton() => StartButtonAction?.Invoke();

    /// <param name="areaID">The chapter's number, from 1.</param>
    /// <param name="unlockFlag">False shows the list as it was before the last chapter was completed, ready to be animated.</param>
    /// <param name="completeMode">All chapters are built.</param>
    public void UpdateDisplay(int areaID, bool unlockFlag, bool completeMode)
    {
        Stage.Current.Log.Info($"UpdateDisplay{areaID}");
        Row = areaID;
        // A chapter without an entry in the list's texts shows a bare shelf, and the return avoids
        // an index past the end.
        book.IsActive = areaID <= areaInfoSO.areaInfos.Count;
        if (!book.IsActive)
            return;
        var info = areaInfoSO.areaInfos[areaID - 1];
        int finished = BuildEventDataMgr.Instance.EventData.sceneID;
        Stage.Current.Log.Info($"SceneID:{finished}");
        // sceneID counts from 0 and areaID from 1, so with sceneID 2, books 1 and 2 are complete
        // and book 3 is current. With unlockFlag false, book 3 stays locked and book 2 awaits its
        // reveal. At the end sceneID stays on the last chapter, so the final book needs
        // completeMode to count as complete.
        bool isComplete = completeMode || areaID <= finished;
        bool isCurrent = !isComplete && areaID == finished + 1 && unlockFlag;
        bool isLocked = !isComplete && !isCurrent;
        bool awaitsReveal = !completeMode && areaID == finished && !unlockFlag;

        book.Number = areaID;
        book.Picture = isComplete ? "stories/book_done" : "stories/book";
        book.Text.Key = isComplete ? info.completeText : info.storyText;
        CompleteArea.IsActive = isComplete;
        startButton.IsActive = !isComplete;
        areaImage.IsActive = awaitsReveal || isLocked;
        areaImage.Show(info.unlockSprite);
        areaImage_Cover.Show(
            isComplete ? info.completeSprite
            : isLocked ? info.graySprite
            : info.unlockSprite
        );
        // Books are reused, so the width and alpha left by an earlier animation are reset here.
        // Width 0 hides the cover until BuildFinish widens it.
        areaImage_Cover.Width = awaitsReveal ? 0 : ChapterPicture.FullWidth;
        areaImage_Cover.Alpha = 1;
        ShowGray(isLocked ? 1 : 0);
        ShowCurrent(isCurrent);
        LockIcon.IsActive = isLocked;
        // The clip named ani_unlock loops while the book is locked; Unlock plays ani_lock to open
        // it.
        LockIcon.Play("ani_unlock", loop: true);
    }

    /// <summary>Wipes the restored scene over the bare one.</summary>
    public async Flow BuildFinish(float durationTime)
    {
        if (!CompleteArea.IsActive)
            return;
        AudioManager.PlayAudio("e_housefix_finish");
        effectSkeleton.IsActive = true;
        _ = effectSkeleton.Play("animation");
        await areaImage_Cover.ResizeTo(areaImage.Size, durationTime).Ease(Ease.InSine);
        effectSkeleton.IsActive = false;
    }

    /// <summary>
    /// Fades the grey layers and the cover while the lock opens. It waits for the lock's clip, not
    /// for durationTime.
    /// </summary>
    public async Flow Unlock(float durationTime)
    {
        AudioManager.PlayAudio("e_housefix_chapter_new");
        _ = this.TweenValue(1, 0, durationTime, ShowGray);
        _ = areaImage_Cover.FadeTo(0, durationTime);
        var opening = LockIcon.Play("ani_lock");
        // Stops waiting once the icon is no longer shown, since the list keeps input blocked until
        // this method returns.
        await Flow.Until(() => opening.HasEnded || !LockIcon.IsShown);
        LockIcon.IsActive = false;
        ShowCurrent(true);
    }

    private void ShowCurrent(bool isCurrent)
    {
        helpButton.IsActive = isCurrent;
        glow.IsActive = isCurrent;
        // A locked book keeps its start button active along with the grey one, so this is what
        // stops a press on it.
        startButton.IsTouchable = isCurrent;
    }

    /// <summary>Blends from the open look at 0 to the locked one at 1.</summary>
    private void ShowGray(float amount)
    {
        // At 0 the grey nodes are switched off altogether; at 0.5 they are half transparent and
        // the inks lie midway.
        foreach (var image in grayImages)
        {
            image.IsActive = amount > 0;
            image.Alpha = amount;
        }
        book.Title.Style = Theme.Plain(Color.Lerp(Theme.Navy, LockedInk, amount));
        book.Text.Style = Theme.Plain(Color.Lerp(areaInfoSO.textColor_Unlock, areaInfoSO.textColor_Lock, amount));
    }

    /// <summary>
    /// Reads the button's position at the press, so the tip fits wherever the list has been
    /// scrolled.
    /// </summary>
    private void ShowHelp() =>
        PopupManager.ShowTip(
            new()
            {
                context = LocalizationUtil.GetTextTableString("StarHint2_Text"),
                pos = helpButton.WorldPosition,
                clickObj = helpButton,
            }
        );
}
