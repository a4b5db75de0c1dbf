using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Level;

/// <summary>
/// The HUD of a level: moves, level number, goals, the helper and lives above the board, props and settings below. It also runs the UI at
/// the end of the level.
/// </summary>
public sealed partial class MainGameUIManager : Node
{
    private const float BannerOffset = 83.5f;
    private static readonly Vector2 TopSize = new(1080, 300);
    private static readonly Vector2 BottomSize = new(1080, 230);
    private static readonly Vector2 PlateSize = new(220, 60);

    private readonly Sprite topBar = new("ui/hud_top") { Pivot = new(0.5f, 1) };
    private readonly Sprite bottomBar = new("ui/hud_bottom") { Pivot = new(0.5f, 0) };
    private readonly AssetSwitcher[] difficultyRelatedAssets;
    private readonly TopAreaMarginer topArea = new() { Anchor = new(0.5f, 1) };
    private readonly MovesCounter movesCount = new() { Position = OnTop(136, 90) };
    private readonly ExpressionController expressionController = new() { Position = OnTop(944, 151) };
    private readonly Label levelText = new LightText(32) { MaxWidth = 184, Y = 1 };
    private readonly LifeDisplayer lifeDisplayer = new()
    {
        Size = PlateSize,
        Position = OnTop(944, 198),
        OffersRefill = false,
    };
    private readonly PadMask padMask = new();
    private readonly SimpleSlideTweener topTweener = new()
    {
        fromPos = new(0, 320),
        toPos = new(0, 320),
        easeIn = Ease.OutCubic,
    };
    private readonly SimpleSlideTweener bottomButtonTweener = new()
    {
        Anchor = new(0.5f, 0),
        fromPos = new(0, -260),
        toPos = new(0, -260),
        easeIn = Ease.OutCubic,
    };

    public MainGameUIManager()
    {
        Stage.Current.Set(this);
        congrats = new CongratsDisplayer(topArea);
        Layer = Engine.Layer.ForegroundUICanvas;
        difficultyRelatedAssets = [DifficultySwitcherFor(topBar), DifficultySwitcherFor(bottomBar), new LevelBanner(levelText)];
        Size = new(Screen.Width, Screen.ReferenceHeight);
        Fill = Vector2.Zero;
        var levelPlate = new Sprite("ui/counter")
        {
            Size = PlateSize,
            CornerScale = PlateSize.Y / 80,
            Position = OnTop(136, 198),
            Children = { levelText },
        };
        topTweener.Children.Add([topBar, levelPlate, lifeDisplayer, movesCount, targetArea, rewardArea, expressionController]);
        targetArea.Children.Add([new Heading("Level_Goals_Label", 30), goals]);
        topArea.Children.Add(topTweener);
        bottomButtonTweener.Children.Add([
            bottomBar,
            new Sprite("")
            {
                Size = new(3, 114),
                Tint = Theme.Navy.WithAlpha(0.6f),
                Position = OnBottom(830, 121),
            },
            .. propButtons,
            settingButton,
        ]);
        settingButton.targetPage = new GameSettingPopupDisplayer(settingButton);
        Children.Add([topArea, bottomButtonTweener, foregroundShadow, propOverlay, congrats, oomBanner, settingButton.targetPage, padMask]);
        padMask.PadCheck();
    }

    /// <summary>The HUD of the running level. Outside a level there is none: asking for it logs an error and returns null.</summary>
    public static MainGameUIManager Instance
    {
        get
        {
            var hud = Stage.Current.Find<MainGameUIManager>();
            if (hud is null)
                Stage.Current.Log.Error("MainGameUIManager.Instance was used outside a level.");
            return hud!;
        }
    }

    /// <summary>Slides the board and both bars in when the level begins.</summary>
    public SlideTweenerGroup boardTweener { get; private set; } = new();

    /// <summary>The world position of the moves counter.</summary>
    public Vector2 MovesPosition => movesCount.WorldPosition;

    /// <summary>Sets up <see cref="boardTweener"/> to move the bars together with the board.</summary>
    public void SlideInWith(SimpleSlideTweener board) => boardTweener = new GameStartTweener(board, bottomButtonTweener, topTweener);

    /// <summary>Initialises the HUD for a level.</summary>
    public void GameUIInit(int levelType, LevelTarget levelTarget, int moves)
    {
        padMask.MaskResize();
        topArea.Resize();
        UpdateDifficulty(levelType);
        ResetHatsAndMailboxes();
        if (levelType == GameLevel.Reward)
            Flow.Run(ChangeLevelTargetDisplayToRewardDisplay(skip: true));
        else
            InitializeLevelTargetDisplay(levelTarget);
        SetMoveCount(moves);
        expressionController.Init();
        PropButtonGuideCheck();
        UpdatePropButtonDisplay();
        SetButtonMuteLevel(0);
        ButtonBase.ResetLockLevel();
        MainClock.RegisterCUPS(lifeDisplayer);
        GameManager.SetBoardDelta(topArea.deltaValue + (GameSDK_Utils.IsNeedShowBanner() ? BannerOffset : 0));
    }

    /// <summary>Shows the level's number and switches the bars to the pictures of its difficulty.</summary>
    public static void UpdateDifficulty(int levelType) =>
        Array.ForEach(Instance.difficultyRelatedAssets, asset => asset.SetDifficultyLevel(AssetSwitcher.DifficultyOf(levelType)));

    public static void SetMoveCount(int count) => Instance.movesCount.Show(count);

    /// <summary>Shows or hides the moves counter, whose position the revive popup uses for its coins.</summary>
    public static void ShowMoves(bool isShown) => Instance.movesCount.IsActive = isShown;

    /// <summary>Flies the moves of a revive to their counter.</summary>
    public static void ReceiveMoves(int count, Vector2 from) => Flow.Run(Instance.movesCount.Receive(count, from));

    /// <summary>Advances the helper to its next worse mood.</summary>
    public static void SwitchExpression() => Instance.expressionController.SwitchPhase();

    public static void ReviveExpression() => Instance.expressionController.OnRevive();

    public static async Flow TweenInBoardUI()
    {
        using var hold = ButtonBase.Hold();
        Instance.boardTweener.ShowMe();
        await Instance.boardTweener.TweenIn();
    }

    public static Flow TweenOutBoardUI() => Instance.boardTweener.TweenOut();

    public static Flow HideBoardUI()
    {
        Instance.boardTweener.HideMe();
        return Flow.Done;
    }

    private static ImageSwitcher DifficultySwitcherFor(Sprite bar) =>
        new() { images = [bar], sprites = [bar.Picture!, $"{bar.Picture}_hard", $"{bar.Picture}_superhard"] };

    /// <summary>Converts a position measured from the top left corner of a bar.</summary>
    private static Vector2 OnTop(float x, float y) => new(x - TopSize.X / 2, -y);

    private static Vector2 OnBottom(float x, float y) => new(x - BottomSize.X / 2, BottomSize.Y - y);
}
