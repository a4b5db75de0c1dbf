using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>Asks how the player likes the game. Who loves it is asked to say so in the store, everybody else what would make it better.</summary>
public sealed class RateUsPopup : PopupPage
{
    private const int StarCount = 5,
        SuggestCount = 6;
    private static readonly Vector2 buttonSize = new(560, 150);
    private static readonly string[] moods = ["idle", "sad", "worried", "look", "idle", "cheer"];

    private readonly PopupPanel panel;
    private readonly PeekingDog dog;
    private readonly Heading rateTopTip = new(size: 56);
    private readonly Column starRoot,
        suggestRoot,
        thanksRoot;
    private readonly Sprite[] allStars = [.. Enumerable.Range(0, StarCount).Select(_ => new Sprite("ui/star").FitInto(136))];
    private readonly Note rateTip = new(size: 38);
    private readonly TextButton rateBtn = new(Hue.Green, "RateUsPopup_Rate_Button") { Size = buttonSize };
    private readonly TextButton rateGreyBtn = new(Hue.Grey, "RateUsPopup_Rate_Button") { Size = buttonSize, IsTouchable = false };
    private readonly Sprite[] allSuggestToggle =
    [
        .. Enumerable.Range(0, SuggestCount).Select(_ => new Sprite("ui/checkbox_off").FitInto(68)),
    ];
    private readonly List<int> selectedSuggest = [];
    private int rateStep,
        selectStarIndex;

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

    /// <summary>Where there is no store to go to, nobody is asked to.</summary>
    private static bool HasStore => Constants.GooglePlayUrl.Length > 0;

    public override void ShowMe()
    {
        (rateStep, selectStarIndex) = (0, 0);
        RefreshStarInfo();
        RefreshUI();
        RefreshSuggestToggles();
        base.ShowMe();
    }

    public override async Flow HideMe()
    {
        if (rateStep == 1)
            ButtonBase.PopupModuleLog("cancel");
        UserDataManager.LevelLog.popup_name = "";
        await base.HideMe();
    }

    public void RefreshStarInfo()
    {
        (rateBtn.IsActive, rateGreyBtn.IsActive) = (selectStarIndex > 0, selectStarIndex == 0);
        for (int i = 0; i < StarCount; i++)
        {
            bool isNew = !allStars[i].IsActive;
            allStars[i].IsActive = i < selectStarIndex;
            if (isNew && allStars[i].IsShown)
                allStars[i].PlayMotion(Motion.Grow).Delay(i * 0.06f);
        }
        rateTopTip.Key = $"RateUs_Top_{selectStarIndex}";
        rateTip.Key = selectStarIndex switch
        {
            0 => "RateUs_EnjoyTip",
            < StarCount => "RateUs_TipStar",
            _ => HasStore ? "RateUs_FiveStarGoogle" : "RateUsPopup_Thanks_Text",
        };
        dog.Feel(moods[selectStarIndex]);
    }

    public void RefreshUI()
    {
        (starRoot.IsActive, suggestRoot.IsActive, thanksRoot.IsActive) = (rateStep == 0, rateStep == 1, rateStep == 2);
        rateTopTip.IsActive = rateStep < 2;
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

    /// <summary>Whoever has given all stars is not asked again.</summary>
    public void OnClickRateUsBtn()
    {
        ButtonBase.PopupModuleLog($"rate_{selectStarIndex}star");
        if (selectStarIndex < StarCount)
        {
            PopupLog("popup_badrate_reason");
            Go(1);
            return;
        }
        UserDataManager.Instance.SubmitRate();
        UserDataManager.Instance.SaveMe();
        if (!HasStore)
        {
            Go(2);
            return;
        }
        Stage!.Platform.Device.Open(Constants.GooglePlayUrl);
        OnClickCloseBtn();
    }

    public void OnClickSuggestToggle(int index)
    {
        if (!selectedSuggest.Remove(index))
            selectedSuggest.Add(index);
        RefreshSuggestToggles();
    }

    public void OnClickSubmitBtn()
    {
        ButtonBase.PopupModuleLog("submit");
        Go(2);
    }

    private void Go(int step)
    {
        rateStep = step;
        RefreshUI();
        panel.PunchScale(0.04f, 0.3f, 4);
        if (step == 2)
            dog.Feel("cheer");
    }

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
