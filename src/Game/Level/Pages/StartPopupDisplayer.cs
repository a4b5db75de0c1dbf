using Gemvault.Board;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The page before a level: what is to be done there, and which boosters come along.</summary>
public sealed class StartPopupDisplayer : LevelEntryPage, IStep
{
    private const int FirstVideoLevel = 8,
        BoosterLessonLevel = 7,
        StreakLessonLevel = 32;
    private const float Wide = 0.5f;

    private readonly PopupPanel panel = new();
    private readonly LightText difficultyText = new(34) { Y = 32, MaxWidth = 400 };
    private readonly Heading goalTitle = new("Level_Goals_Label");
    private readonly GoalRow goalArea = new();
    private readonly Column bonus = new()
    {
        Spacing = 26,
        Children = { new Heading("Level_Bonus_Title", 54), new Sprite("ui/coin_pile_4").FitInto(330), new Heading("Level_Bonus_Text", 46) },
    };
    private readonly Row boosters;
    private readonly WinStreakDisplayer winStreakDisplayer = new();
    private readonly DoubleInfoDisplayer doubleInfo = new();
    private readonly TextButton videoButton;
    private readonly StartBottomDisplayer bottomInfo = new() { Anchor = new(0.5f, 0), Y = 180 };
    private readonly PageLesson guideMask,
        guideMask2;

    public StartPopupDisplayer()
        : base("level", "play")
    {
        popup_name = "popup_level";
        switcher = new GroupSwitcher { subAssets = [new PanelSwitcher(panel), new LevelBanner(panel.Ribbon.Title)] };
        panel.Ribbon.Children.Add(difficultyText);
        winStreakDisplayer.Children.Add(
            new IconButton("ui/icon_info", "ui/round_blue")
            {
                Size = new(84, 84),
                Position = new(380, 94),
                clickEvent = () => Flow.Run(ShowStreakHint()),
            }
        );
        boosters = Boosters();
        videoButton = VideoButton("StartPopup_Watch_Button");
        panel.Rows.Add([
            doubleInfo,
            goalTitle,
            goalArea,
            winStreakDisplayer,
            bonus,
            new Node(),
            boosterTitle,
            boosters,
            new Node { Height = 30 },
            new TextButton(Hue.Green, "Common_Play_Button")
            {
                Size = new(560, 190),
                TextSize = 96,
                clickEvent = StartLevel,
            },
            videoButton,
        ]);
        (guideMask, guideMask2) = (new PageLesson(boosters, "Guide_Boosters"), new PageLesson(winStreakDisplayer, "Guide_WinStreak"));
        Children.Add([panel, bottomInfo, guideMask, guideMask2]);
    }

    public override void ShowMe()
    {
        PreStartLevel(-1);
        base.ShowMe();
        difficultyText.Style = panel.Ribbon.Title.Style;
        Teach(guideMask, BoosterLessonLevel, GuideModelKey.StartPropGuide);
        Teach(guideMask2, StreakLessonLevel, GuideModelKey.LevelPropGuide);
    }

    /// <summary>Fills the page for a level; a negative number is the next one.</summary>
    public void PreStartLevel(int level)
    {
        if (level < 0)
            level = UserDataManager.NextLevelID;
        else
            UserDataManager.LoadLevel(level);
        int levelType = UserDataManager.GameLevel?.levelType ?? 0;
        bool isBonus = levelType == GameLevel.Reward,
            hasStreak = level >= UserDataManager.GameConfigSO.streakBonusUnlockLevel;

        ShowDifficulty(
            levelType switch
            {
                GameLevel.Hard => "Level_Hard",
                GameLevel.SuperHard => "Level_SuperHard",
                _ => null,
            }
        );
        bonus.IsActive = isBonus;
        // Nobody pays for boosters that could not help him.
        boosterTitle.IsActive = boosters.IsActive = !isBonus;
        goalTitle.IsActive = goalArea.IsActive = !hasStreak && !isBonus;
        winStreakDisplayer.IsActive = hasStreak;
        if (hasStreak)
            winStreakDisplayer.UpdateDisplay();
        else
            goalArea.ShowCounts();
        OfferBoosters(level);
        bottomInfo.RefreshData();
        doubleInfo.RefreshData();
        panel.Y =
            !bottomInfo.IsActive ? 0
            : Stage.Current.Screen.Size is var screen && screen.X / screen.Y > Wide ? 150
            : 120;

        videoButton.IsActive = UserDataManager.NextLevelID >= FirstVideoLevel && !isBonus;
        if (videoButton.IsActive)
            itemTweener.ShowMe();
    }

    public void StartLevel() => Begin();

    public async Flow ShowStreakHint()
    {
        if (await PopupManager.ShowPopPageAsync("WinStreakHint", overlap: true) is null || !guideMask2.IsGuiding)
            return;
        guideMask2.HideMe();
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.LevelPropGuide, 0);
    }

    /// <summary>The first press ends the lesson about boosters, whatever it hits.</summary>
    public void Step()
    {
        if (!guideMask.IsGuiding || !Stage!.Input.AnyDown)
            return;
        guideMask.HideMe();
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.StartPropGuide, 0);
    }

    public override async Flow HideMe()
    {
        HomeSceneUIManager.UpdateLevelButton();
        await base.HideMe();
    }

    protected override void Enter() => HomeSceneUIManager.SwitchScene();

    protected override async Flow GetFreeLives()
    {
        // The level takes the place of the home screen, and with it of this lock.
        HomeSceneUIManager.ChangeLockTouchState(true);
        UserDataManager.GetFreeLiveCurDay();
        await Flow.Delay(0.2f);
        HomeSceneUIManager.UpdateLife();
        await Flow.Delay(0.1f);
        TakeBoosters();
        Enter();
    }

    private static void Teach(PageLesson lesson, int level, GuideModelKey step)
    {
        if (UserDataManager.NextLevelID == level && !UserDataManager.Instance.IsGuideComplete(step, 0))
            lesson.ShowMe();
        else
            lesson.HideMe();
    }

    /// <summary>A hard level says so above its number.</summary>
    private void ShowDifficulty(string? key)
    {
        difficultyText.IsActive = key is not null;
        difficultyText.Key = key;
        (panel.Ribbon.Title.FontSize, panel.Ribbon.Title.Y) = key is null ? (70, 0) : (58, -20);
    }
}
