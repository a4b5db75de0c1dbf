/*
 * Runs a three-step rating dialog inside one panel: stars, feedback, thanks. The step columns are
 * all built up front, and RefreshUI shows the one that matches rateStep. OnClickRateUsBtn branches
 * on the chosen stars: five are recorded and open the store, while fewer go through GoToStep to
 * the feedback list, whose submit button leads to the thanks step. ShowMe returns to the stars
 * with none chosen, so an abandoned dialog does not resume halfway.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>Asks for a rating. Five stars lead to the store page, fewer to a feedback form.</summary>
public sealed class RateUsPopup : PopupPage
{
    private const int StarCount = 5;
    private const int SuggestCount = 6;
    private const int StarsStep = 0;
    private const int FeedbackStep = 1;
    private const int ThanksStep = 2;
    private static readonly Vector2 buttonSize = new(560, 150);
    /// <summary>
    /// Indexed by the number of chosen stars, 0 to 5, so it needs StarCount + 1 entries.
    /// </summary>
    private static readonly string[] moods = ["idle", "sad", "worried", "look", "idle", "cheer"];

    private readonly PopupPanel panel;
    private readonly PeekingDog dog;
    private readonly Heading rateTopTip = new(size: 56);
    private readonly Column starRoot;
    private readonly Column suggestRoot;
    private readonly Column thanksRoot;
    private readonly Sprite[] allStars = [.. Enumerable.Range(0, StarCount).Select(_ => new Sprite("ui/star").FitInto(136))];
    private readonly Note rateTip = new(size: 38);
    private readonly TextButton rateBtn = new(Hue.Green, "RateUsPopup_Rate_Button") { Size = buttonSize };
    /// <summary>
    /// Takes the place of rateBtn while no star is chosen. It cannot be touched, so a rating of
    /// zero is not submitted.
    /// </summary>
    private readonly TextButton rateGreyBtn = new(Hue.Grey, "RateUsPopup_Rate_Button") { Size = buttonSize, IsTouchable = false };
    private readonly Sprite[] allSuggestToggle =
    [
        .. Enumerable.Range(0, SuggestCount).Select(_ => new Sprite("ui/checkbox_off").FitInto(68)),
    ];
    /// <summary>
    /// Zero-based indexes of the ticked suggestions. ShowMe redraws the boxes from this list
    /// without clearing it, so ticks survive closing and reopening the popup.
    /// </summary>
    private readonly List<int> selectedSuggest = [];
    private int rateStep;
    /// <summary>
    /// Number of chosen stars rather than an array index: 0 means none, 1 to StarCount a rating.
    /// </summary>
    private int selectStarIndex;

    public RateUsPopup()
    {
        popup_name = "popup_rateus";
        rateBtn.clickEvent = OnClickRateUsBtn;
        starRoot = new Column
        {
            Spacing = 30,
            Children =
            {
                new Row { Spacing = 14, Children = { allStars.Select((star, i) => StarButton(star, i + 1)) } },
                rateTip,
                rateBtn,
                rateGreyBtn,
            },
        };
        suggestRoot = new Column
        {
            Spacing = 14,
            Children =
            {
                new Heading("RateUsPopup_Suggest_Title"),
                allSuggestToggle.Select(SuggestButton),
                new Node { Height = 10 },
                new TextButton(Hue.Green, "Continue_Button") { Size = buttonSize, clickEvent = OnClickSubmitBtn },
            },
        };
        thanksRoot = new Column
        {
            Spacing = 40,
            Children =
            {
                new Sprite("ui/heart").FitInto(200),
                new Heading("RateUsPopup_Thanks_Text", 46),
                new TextButton(Hue.Green, "Continue_Button") { Size = buttonSize, clickEvent = OnClickCloseBtn },
            },
        };
        panel = new PopupPanel("RateUsPopup_Title") { Rows = { new Node(), rateTopTip, starRoot, suggestRoot, thanksRoot } };
        dog = new PeekingDog(panel);
        Children.Add(panel);
    }

    public override void ShowMe()
    {
        // Both fields are reset before the refresh calls, which read them to choose the stars,
        // texts and visible column.
        rateStep = StarsStep;
        selectStarIndex = 0;
        RefreshStarInfo();
        RefreshUI();
        RefreshSuggestToggles();
        base.ShowMe();
    }

    public override async Flow HideMe()
    {
        // Leaving from the feedback list counts as a cancel. After a submit the step is already
        // ThanksStep, so closing from there logs nothing here.
        if (rateStep == FeedbackStep)
            ButtonBase.PopupModuleLog("cancel");
        UserDataManager.LevelLog.popup_name = "";
        await base.HideMe();
    }

    public void RefreshStarInfo()
    {
        rateBtn.IsActive = selectStarIndex > 0;
        rateGreyBtn.IsActive = selectStarIndex == 0;
        for (int i = 0; i < StarCount; i++)
        {
            // Read before the next line overwrites the state, so that only newly lit stars
            // animate. Going from 2 to 4 stars plays indexes 2 and 3, with delays of 0.12 and
            // 0.18, while the first two stay still.
            bool isNew = !allStars[i].IsActive;
            allStars[i].IsActive = i < selectStarIndex;
            if (isNew && allStars[i].IsShown)
                allStars[i].PlayMotion(Motion.Grow).Delay(i * 0.06f);
        }
        rateTopTip.Key = $"RateUs_Top_{selectStarIndex}";
        // With 0 stars the tip is the neutral one, 1 to 4 give the TipStar text, and 5 gives the
        // text for the store.
        rateTip.Key = selectStarIndex switch
        {
            0 => "RateUs_EnjoyTip",
            < StarCount => "RateUs_TipStar",
            _ => "RateUs_FiveStarGoogle",
        };
        dog.SetMood(moods[selectStarIndex]);
    }

    public void RefreshUI()
    {
        starRoot.IsActive = rateStep == StarsStep;
        suggestRoot.IsActive = rateStep == FeedbackStep;
        thanksRoot.IsActive = rateStep == ThanksStep;
        rateTopTip.IsActive = rateStep != ThanksStep;
    }

    public void RefreshSuggestToggles()
    {
        for (int i = 0; i < SuggestCount; i++)
            allSuggestToggle[i].Picture = selectedSuggest.Contains(i) ? "ui/checkbox_on" : "ui/checkbox_off";
    }

    public void OnClickStar(int index)
    {
        selectStarIndex = index;
        RefreshStarInfo();
    }

    /// <summary>Submits the rating. After five stars the player is never asked again.</summary>
    public void OnClickRateUsBtn()
    {
        ButtonBase.PopupModuleLog($"rate_{selectStarIndex}star");
        if (selectStarIndex < StarCount)
        {
            PopupLog("popup_badrate_reason");
            GoToStep(FeedbackStep);
            return;
        }
        // The rating is recorded and saved before the store opens, because the game goes to the
        // background then and may not come back.
        UserDataManager.Instance.SubmitRate();
        UserDataManager.Instance.SaveMe();
        Stage!.Platform.Device.OpenUrl(Constants.GooglePlayUrl);
        OnClickCloseBtn();
    }

    public void OnClickSuggestToggle(int index)
    {
        // Remove returns false when the index was not in the list, so one call both unticks a
        // ticked box and detects an unticked one that has to be added.
        if (!selectedSuggest.Remove(index))
            selectedSuggest.Add(index);
        RefreshSuggestToggles();
    }

    public void OnClickSubmitBtn()
    {
        ButtonBase.PopupModuleLog("submit");
        GoToStep(ThanksStep);
    }

    private void GoToStep(int step)
    {
        // The step is stored first because RefreshUI derives the visible column from it. The dog's
        // mood is changed for the thanks step alone; on the feedback step it keeps the mood of the
        // chosen star count.
        rateStep = step;
        RefreshUI();
        panel.PunchScale(0.04f, 0.3f, 4);
        if (step == ThanksStep)
            dog.SetMood("cheer");
    }

    /// <summary>
    /// The star image lies over an empty star of the same size, so deactivating it reveals the
    /// outline. The count is one-based: the first button passes 1 to OnClickStar.
    /// </summary>
    private SimpleButton StarButton(Sprite star, int count) =>
        new()
        {
            Name = $"Star {count}",
            Size = new(144, 144),
            Children = { new Sprite("ui/star_empty").FitInto(136), star },
            clickEvent = () => OnClickStar(count),
        };

    private SimpleButton SuggestButton(Sprite box, int index) =>
        new()
        {
            Size = new(800, 100),
            Children =
            {
                new ListRow(null, $"RateUs_Suggest_{index + 1}") { Size = new(800, 100), Right = box },
            },
            clickEvent = () => OnClickSuggestToggle(index),
        };
}
