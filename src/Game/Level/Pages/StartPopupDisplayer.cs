/*
 * Prepares the player for a level. PreStartLevel decides from the level's number and type which
 * sections are visible, and ShowMe calls it for the next level each time before the page opens.
 * The play buttons hand over to the inherited Begin and BeginByVideo, while Enter and GetFreeLives
 * supply the steps that belong to the home scene. Two tutorials lie over the page: Step ends the
 * one for boosters, and opening the streak hint ends the other.
 */
using Gemvault.Board;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The popup before a level: it shows the goals or the win streak, and lets the player select boosters.</summary>
public sealed class StartPopupDisplayer : LevelEntryPage, IStep
{
    private const int FirstVideoLevel = 8;
    private const int BoosterTutorialLevel = 7;
    private const int StreakTutorialLevel = 32;
    private const float WideAspectRatio = 0.5f;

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
    private readonly PopupTutorial guideMask;
    private readonly PopupTutorial guideMask2;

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
        videoButton = VideoButton(StartLevel_Ad);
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
                Size = TextButton.MainSize,
                TextSize = 96,
                clickEvent = StartLevel,
                popup_module_name = "play",
            },
            videoButton,
        ]);
        // Each tutorial is given the row it explains, so it has to be created after that row.
        guideMask = new PopupTutorial(boosters, "Guide_Boosters");
        guideMask2 = new PopupTutorial(winStreakDisplayer, "Guide_WinStreak");
        Children.Add([panel, bottomInfo, guideMask, guideMask2]);
    }

    public override void ShowMe()
    {
        // The page is filled before it opens, so the sections of an earlier level are not shown.
        PreStartLevel(-1);
        base.ShowMe();
        // Copied after the base call, so the difficulty takes the style that the title has once
        // the page is set up.
        difficultyText.Style = panel.Ribbon.Title.Style;
        ShowTutorialIfDue(guideMask, BoosterTutorialLevel, GuideModelKey.StartPropGuide);
        ShowTutorialIfDue(guideMask2, StreakTutorialLevel, GuideModelKey.LevelPropGuide);
    }

    /// <summary>Fills the page for a level; a negative number is the next one.</summary>
    public void PreStartLevel(int level)
    {
        // The next level is only looked up, whereas an explicit number is loaded first, so that
        // GameLevel below describes it.
        if (level < 0)
            level = UserDataManager.NextLevelID;
        else
            UserDataManager.LoadLevel(level);
        // Without a loaded level the type falls back to 0.
        int levelType = UserDataManager.GameLevel?.levelType ?? 0;
        bool isBonus = levelType == GameLevel.Reward;
        bool hasStreak = level >= UserDataManager.GameConfigSO.streakBonusUnlockLevel;

        ShowDifficulty(
            levelType switch
            {
                GameLevel.Hard => "Level_Hard",
                GameLevel.SuperHard => "Level_SuperHard",
                _ => null,
            }
        );
        bonus.IsActive = isBonus;
        // Boosters are not used in a bonus level, so none are offered.
        boosterTitle.IsActive = !isBonus;
        boosters.IsActive = !isBonus;
        // Goals appear only when there is neither a streak nor a bonus. Once streaks are unlocked,
        // a bonus level shows both the streak and the bonus section.
        goalTitle.IsActive = !hasStreak && !isBonus;
        goalArea.IsActive = !hasStreak && !isBonus;
        winStreakDisplayer.IsActive = hasStreak;
        if (hasStreak)
            winStreakDisplayer.UpdateDisplay();
        else
            goalArea.ShowCounts();
        OfferBoosters(level);
        // Has to run before the panel is placed, because it decides whether bottomInfo is active.
        bottomInfo.RefreshData();
        doubleInfo.RefreshData();
        var screen = Stage.Current.Screen.Size;
        // Width divided by height: 1080 x 1920 gives 0.56 and a lift of 150, while the taller 1080
        // x 2400 gives 0.45 and 120.
        float lift = screen.X / screen.Y > WideAspectRatio ? 150 : 120;
        panel.Y = bottomInfo.IsActive ? lift : 0;

        // Depends on the player's next level and not on the level passed in.
        videoButton.IsActive = UserDataManager.NextLevelID >= FirstVideoLevel && !isBonus;
        if (videoButton.IsActive)
            itemTweener.ShowMe();
    }

    /// <summary>For developers: makes another level the next one. Text that is no number does nothing.</summary>
    public void ChangeLevel(string level)
    {
        if (!int.TryParse(level, out int number))
            return;
        PreStartLevel(number);
        // ShowMe fills the page again for NextLevelID, so this relies on PreStartLevel having
        // loaded the number as the next level.
        ShowMe();
    }

    public void StartLevel() => Begin();

    public void StartLevel_Ad() => BeginByVideo();

    public async Flow ShowStreakHint()
    {
        // The hint can be opened at any time, but it completes the tutorial only if the page
        // really came up and the tutorial is running.
        if (await PopupManager.ShowPopPageAsync("WinStreakHint", overlap: true) is null || !guideMask2.IsGuiding)
            return;
        guideMask2.HideMe();
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.LevelPropGuide, 0);
    }

    /// <summary>Ends the booster tutorial on the first press anywhere.</summary>
    public void Step()
    {
        if (!guideMask.IsGuiding || !Stage!.Input.AnyDown)
            return;
        guideMask.HideMe();
        // The saved step keeps ShowTutorialIfDue from starting the tutorial again while the player
        // is still on that level.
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
        // Never released: the lock is destroyed with the home scene.
        HomeSceneUIManager.ChangeLockTouchState(true);
        // The life is granted at once, but the display follows 0.2 seconds later. After another
        // 0.1 seconds the boosters are taken, which has to happen before Enter switches the scene.
        UserDataManager.GetFreeLiveCurDay();
        await Flow.Delay(0.2f);
        HomeSceneUIManager.UpdateLife();
        await Flow.Delay(0.1f);
        TakeBoosters();
        Enter();
    }

    /// <summary>
    /// Due only on exactly this level, so a player who is already past it does not get the
    /// tutorial. Otherwise it is hidden explicitly, since the page is reused and might still show
    /// it.
    /// </summary>
    private static void ShowTutorialIfDue(PopupTutorial tutorial, int level, GuideModelKey step)
    {
        if (UserDataManager.NextLevelID == level && !UserDataManager.Instance.IsGuideComplete(step, 0))
            tutorial.ShowMe();
        else
            tutorial.HideMe();
    }

    /// <summary>Shows the difficulty above the level number; null hides it.</summary>
    private void ShowDifficulty(string? key)
    {
        difficultyText.IsActive = key is not null;
        difficultyText.Key = key;
        // With a difficulty above it, the title shrinks from 70 to 58 and moves down by 20 to make
        // room.
        panel.Ribbon.Title.FontSize = key is null ? 70 : 58;
        panel.Ribbon.Title.Y = key is null ? 0 : -20;
    }
}
