using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>
/// The lessons of a level. Everything goes dark but what the lesson is about, something points at it, and a bubble says a few words.
/// A lesson ends with the move that it teaches; one that leaks also ends with anything else that the player does.
/// </summary>
public sealed partial class GuideManagerInGame : Node
{
    private const float MaskSeconds = 0.2f,
        BrightSeconds = 0.14f,
        Darkness = 0.8f,
        AboveBar = 530,
        AboveSlot = 200,
        AboveBoard = 24;
    private const int BehindAll = -2000,
        InFront = 300;

    private readonly MaskSprite guideMask = new();
    private readonly Node guideRoot = new() { Layer = Engine.Layer.GuideLayer, Order = InFront };
    private readonly GuideTinket guideTinket = new();
    private readonly GuideBubble guideContextRoot = new();

    public GuideManagerInGame()
    {
        Stage.Current.Set(this);
        (Size, Fill) = (new(Screen.Width, Screen.UsualHeight), Vector2.Zero);
        guideRoot.Children.Add([guideContextRoot, guideTinket]);
        Children.Add([guideMask, guideRoot]);
    }

    public static GuideManagerInGame Instance => Stage.Current.Find<GuideManagerInGame>()!;

    /// <summary>A lesson is on the screen.</summary>
    public static bool IsGuiding => Stage.Current.Find<GuideManagerInGame>() is { bIsGuiding: true };

    /// <summary>The lesson is about powerups that lie on the board.</summary>
    public static bool IsPowerupGuiding => IsGuiding && Instance.isPowerupGuiding;

    public InGameGuideConfigSO guideCfg { get; set; } = Configs.Get<InGameGuideConfigSO>();

    public bool bIsGuiding { get; set; }
    private bool bIsLeakGuide,
        isPowerupGuiding;

    /// <summary>The lesson that was shown last. The first half of one about a prop has none.</summary>
    public InGameGuideConfigData? curGuideData { get; private set; }

    private static GameBoardManager Board => GameBoardManager.instance;
    private static int[] PropUnlockLevel => UserDataManager.GameConfigSO.PropUnlockLevel;

    // Lessons that levels give

    /// <summary>Begins the lesson of the level, if it has one: about a new prop, or the one that is written for it.</summary>
    public void InGameGuideCheck()
    {
        if (GameManager.Level == FirstLevel)
            ReportBegin("level1");
        int prop = Array.IndexOf(PropUnlockLevel, GameManager.Level);
        if (prop >= 0)
            MainGameUIManager.ShowPropGuide(prop);
        else
            ShowGuide();
    }

    /// <summary>Shows the lesson of the level. After that about its prop it is the second half, and where there is none the lesson is over.</summary>
    public void ShowGuide()
    {
        if (guideCfg.GetGuideConfigDataByLevel(GameManager.Level) is { } lesson)
            Show(lesson);
        else if (bIsGuiding)
            OverGuide(true);
    }

    /// <summary>Points at a prop in the bar. Nothing else can be touched.</summary>
    public void ShowPropGuide(int propID, float textY, float textSize_x, float textSize_y, Vector2 arrowPos)
    {
        Stage!.Log.Info($"PropGuide {propID}");
        Begin(canLeave: propID != 0);
        // Like the bar it keeps to the lower edge of the window.
        (guideRoot.Anchor, guideRoot.WorldPosition) = (new(0.5f, 0), arrowPos);
        guideTinket.ShowArrow(arrowPos);
        guideContextRoot.WorldPosition = new(0, textY + AboveBar);
        guideContextRoot.Say(guideCfg.propGuideText[propID], new(textSize_x, textSize_y), 60);
        guideMask.Show(catchesPresses: true);
        MainGameUIManager.LiftHelper(true);
    }

    /// <summary>The prop whose lesson this level gives, and whose first use is free; -1 for none.</summary>
    public int PropGuideCheck()
    {
        int prop = Array.IndexOf(PropUnlockLevel, UserDataManager.LevelFileID);
        if (prop >= 0)
            ReportBegin(UserDataManager.LevelLog.tutorial_name = propLessons[prop]);
        return prop;
    }

    // Lessons about powerups that lie unused

    public void ShowPowerupClickGuide(Slot guideSlot)
    {
        if (guideCfg.GetGuideConfigDataByLevel(InGameGuideConfigSO.ClickLesson) is not { } lesson)
            return;
        Stage!.Log.Info("PowerupClickGuide");
        ShowPowerups(lesson, guideSlot, guideSlot, guideSlot, "click_powerUp");
    }

    public void ShowPowerupSwapGuide(Slot guideSlot1, Slot guideSlot2)
    {
        if (guideCfg.GetGuideConfigDataByLevel(InGameGuideConfigSO.SwapLesson) is not { } lesson)
            return;
        Stage!.Log.Info("PowerupSwapGuide");
        bool isVertical = guideSlot1.GridPosition.X == guideSlot2.GridPosition.X;
        lesson = lesson with { tinketType = isVertical ? TinketType.Drag_V : TinketType.Drag_H };
        ShowPowerups(lesson, guideSlot1, guideSlot2, isVertical ? guideSlot1 : guideSlot2, "exchange_powerUp");
    }

    private void ShowPowerups(InGameGuideConfigData lesson, Slot first, Slot second, Slot pointed, string name)
    {
        var (a, b, place) = (first.GridPosition, second.GridPosition, Board.GetGridPositionLocalPosition(pointed.GridPosition));
        GridPosition[] cells = [a, b];
        Show(
            lesson with
            {
                offsetPos = place,
                textOffsetPos = new(0, place.Y + AboveSlot),
                highLightSlots = cells,
                highLightPieces = cells,
                highLightBottomPieces = cells,
                guideMoves = [new(a, b), new(b, a)],
            }
        );
        isPowerupGuiding = true;
        powerupGuideName = name;
        guideSkipFlag = false;
        ReportBegin(name);
    }

    // What they have in common

    private void Show(InGameGuideConfigData lesson)
    {
        LetGoOfHighlights();
        curGuideData = lesson;
        // What can't be done must not hold the player.
        Begin(lesson.isLeakGuide || !lesson.guideMoves.Any(CanBeMade));
        (guideRoot.Anchor, guideRoot.WorldPosition) = (null, Board.WorldPosition);
        guideTinket.ShowMe(lesson);
        RefreshContext();
        if (lesson.highLightBoard)
            guideMask.Hide();
        else
            guideMask.Show(catchesPresses: false);
        SetSortingGroup();
        MainGameUIManager.CoverBottomButtons(true);
    }

    /// <summary>A press that has begun before the lesson must not open anything under it.</summary>
    private void Begin(bool canLeave)
    {
        (bIsGuiding, bIsLeakGuide) = (true, canLeave);
        Stage!.Input.CancelClick();
    }

    private static bool CanBeMade(GuideMove move)
    {
        var (from, to) = (move.fromPos, move.toPos);
        if (!GridMath.IsPositionOnBoard(Board.slotGrid, from) || !GridMath.IsPositionOnBoard(Board.slotGrid, to))
            return false;
        return from == to ? Board.IsSlotSelectable(from) : Board.IsSlotDragable(from) && Board.IsSlotSwappable(to);
    }

    /// <summary>Says the lesson's words. What is meant to stand above the board never covers its first row.</summary>
    private void RefreshContext()
    {
        if (curGuideData is not { hasTextTip: true } lesson)
        {
            guideContextRoot.Hush();
            return;
        }
        guideContextRoot.Say(lesson.textKey, lesson.textRectSize, lesson.textFontSize, lesson.highLightCharacter);
        float edge = Board.BoardHeight * Board.slotOriginalInterval / 2,
            height = lesson.textOffsetPos.Y;
        bool isAbove = lesson.highLightBoard || height > edge;
        guideContextRoot.Position = lesson.textOffsetPos with
        {
            Y = isAbove ? MathF.Max(height, edge + AboveBoard + guideContextRoot.Height / 2) : height,
        };
    }

    /// <summary>Ends the running lesson: the player has done what it teaches, or has left it.</summary>
    public void OverGuide(bool propGuide)
    {
        Stage!.Log.Info("OverGuide");
        ReportEnd();
        (bIsGuiding, isPowerupGuiding) = (false, false);
        if (propGuide)
            MainGameUIManager.LiftHelper(false);
        else
            ResetSortingGroup();
        guideTinket.HideMe();
        guideContextRoot.Hush();
        guideMask.Hide(LetGoOfHighlights);
        MainGameUIManager.CoverBottomButtons(false);
        MainGameUIManager.LeaveGuideMode();
    }

    /// <summary>The player has done something else. Some lessons end with that; the others wait, and nothing happens.</summary>
    public static void OnOpOutOfGuide(bool propGuide)
    {
        var guide = Instance;
        guide.Stage!.Log.Info("OnOpOutOfGuide");
        if (!guide.bIsLeakGuide)
            return;
        guide.guideSkipFlag = true;
        guide.OverGuide(propGuide);
        MainGameUIManager.OnPointerDownOutOfBoard();
    }

    /// <summary>False when a lesson takes the back key for itself.</summary>
    public static bool EscapeCheck()
    {
        if (!IsGuiding)
            return true;
        OnOpOutOfGuide(false);
        return false;
    }

    /// <summary>Whether the running lesson accepts a press on a cell.</summary>
    public bool GuideDownCheck(GridPosition downPos) =>
        bIsGuiding && curGuideData is { } lesson && Array.Exists(lesson.guideMoves, move => move.fromPos == downPos);

    /// <summary>Whether it accepts a move. The cannon may be tried on any column.</summary>
    public bool GuideMoveCheck(GridPosition fromPos, GridPosition toPos) =>
        GameManager.Level == PropUnlockLevel[2]
            ? fromPos == toPos && GridMath.IsPositionOnGrid(fromPos, 7, 9)
            : curGuideData is { } lesson && lesson.guideMoves.Contains(new GuideMove(fromPos, toPos));
}
