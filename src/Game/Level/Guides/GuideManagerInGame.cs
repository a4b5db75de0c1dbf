using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>
/// Runs the tutorials inside a level: it dims everything but the subject, points at it and shows a text bubble. A tutorial ends with the
/// move that it teaches, or with any other input if it is <see cref="InGameGuideConfigData.isLeakGuide"/>.
/// </summary>
public sealed partial class GuideManagerInGame : Node
{
    private const float MaskFadeInSeconds = 0.2f;
    private const float MaskFadeOutSeconds = 0.3f;
    private const float MaskAlpha = 0.8f;
    private const float AboveBar = 530;
    private const float AboveSlot = 200;
    private const float AboveBoard = 24;
    private const int BehindAll = -2000;
    private const int InFront = 300;

    private readonly MaskSprite guideMask = new();
    private readonly Node guideRoot = new() { Layer = Engine.Layer.GuideLayer, Order = InFront };
    private readonly GuideTinket guideTinket = new();
    private readonly GuideBubble guideContextRoot = new();

    public GuideManagerInGame()
    {
        Stage.Current.Set(this);
        Size = new(Screen.Width, Screen.ReferenceHeight);
        Fill = Vector2.Zero;
        guideRoot.Children.Add([guideContextRoot, guideTinket]);
        Children.Add([guideMask, guideRoot]);
    }

    public static GuideManagerInGame Instance => Stage.Current.Find<GuideManagerInGame>()!;

    /// <summary>A tutorial is on the screen.</summary>
    public static bool IsGuiding => Stage.Current.Find<GuideManagerInGame>() is { bIsGuiding: true };

    /// <summary>The running tutorial is about unused powerups on the board.</summary>
    public static bool IsPowerupGuiding => IsGuiding && Instance.isPowerupGuiding;

    public InGameGuideConfigSO guideCfg { get; set; } = Configs.Get<InGameGuideConfigSO>();

    public bool bIsGuiding { get; set; }
    private bool bIsLeakGuide;
    private bool isPowerupGuiding;

    /// <summary>The tutorial that was shown last. The first step of a prop tutorial has no such data.</summary>
    public InGameGuideConfigData? curGuideData { get; private set; }

    private static GameBoardManager Board => GameBoardManager.instance;
    private static int[] PropUnlockLevel => UserDataManager.GameConfigSO.PropUnlockLevel;

    // Level tutorials

    /// <summary>Starts the level's tutorial, if any: that of a newly unlocked prop, or the one configured for the level.</summary>
    public void InGameGuideCheck()
    {
        if (GameManager.Level == FirstLevel)
            LogBegin("level1");
        int prop = Array.IndexOf(PropUnlockLevel, GameManager.Level);
        if (prop >= 0)
            MainGameUIManager.ShowPropGuide(prop);
        else
            ShowGuide();
    }

    /// <summary>
    /// Shows the tutorial configured for the level. For a prop tutorial this is the second step; if there is none, the tutorial ends.
    /// </summary>
    public void ShowGuide()
    {
        if (guideCfg.GetGuideConfigDataByLevel(GameManager.Level) is { } tutorial)
            Show(tutorial);
        else if (bIsGuiding)
            OverGuide(true);
    }

    /// <summary>Points at a prop button and blocks all other input.</summary>
    public void ShowPropGuide(int propID, float textY, float textSize_x, float textSize_y, Vector2 arrowPos)
    {
        Stage!.Log.Info($"PropGuide {propID}");
        Begin(canLeave: propID != 0);
        // Anchored to the bottom of the window, like the prop bar.
        guideRoot.Anchor = new(0.5f, 0);
        guideRoot.WorldPosition = arrowPos;
        guideTinket.ShowArrow(arrowPos);
        guideContextRoot.WorldPosition = new(0, textY + AboveBar);
        guideContextRoot.Show(guideCfg.propGuideText[propID], new(textSize_x, textSize_y), 60);
        guideMask.Show(catchesPresses: true);
        MainGameUIManager.HighlightHelper(true);
    }

    /// <summary>Returns the index of the prop that this level introduces and logs the start of its tutorial; -1 for none.</summary>
    public int PropGuideCheck()
    {
        int prop = Array.IndexOf(PropUnlockLevel, UserDataManager.LevelFileID);
        if (prop >= 0)
        {
            UserDataManager.LevelLog.tutorial_name = propTutorials[prop];
            LogBegin(propTutorials[prop]);
        }
        return prop;
    }

    // Tutorials about unused powerups

    public void ShowPowerupClickGuide(Slot guideSlot)
    {
        if (guideCfg.GetGuideConfigDataByLevel(InGameGuideConfigSO.ClickTutorial) is not { } tutorial)
            return;
        Stage!.Log.Info("PowerupClickGuide");
        ShowPowerups(tutorial, guideSlot, guideSlot, guideSlot, "click_powerUp");
    }

    public void ShowPowerupSwapGuide(Slot guideSlot1, Slot guideSlot2)
    {
        if (guideCfg.GetGuideConfigDataByLevel(InGameGuideConfigSO.SwapTutorial) is not { } tutorial)
            return;
        Stage!.Log.Info("PowerupSwapGuide");
        bool isVertical = guideSlot1.GridPosition.X == guideSlot2.GridPosition.X;
        tutorial = tutorial with { tinketType = isVertical ? TinketType.Drag_V : TinketType.Drag_H };
        ShowPowerups(tutorial, guideSlot1, guideSlot2, isVertical ? guideSlot1 : guideSlot2, "exchange_powerUp");
    }

    private void ShowPowerups(InGameGuideConfigData tutorial, Slot first, Slot second, Slot pointed, string name)
    {
        var a = first.GridPosition;
        var b = second.GridPosition;
        var position = Board.GetGridPositionLocalPosition(pointed.GridPosition);
        GridPosition[] cells = [a, b];
        Show(
            tutorial with
            {
                offsetPos = position,
                textOffsetPos = new(0, position.Y + AboveSlot),
                highLightSlots = cells,
                highLightPieces = cells,
                highLightBottomPieces = cells,
                guideMoves = [new(a, b), new(b, a)],
            }
        );
        isPowerupGuiding = true;
        powerupGuideName = name;
        guideSkipFlag = false;
        LogBegin(name);
    }

    // Shared by all tutorials

    private void Show(InGameGuideConfigData tutorial)
    {
        ClearHighlights();
        curGuideData = tutorial;
        // If none of its moves is possible, the player must be able to dismiss it.
        Begin(tutorial.isLeakGuide || !tutorial.guideMoves.Any(CanBeMade));
        guideRoot.Anchor = null;
        guideRoot.WorldPosition = Board.WorldPosition;
        guideTinket.ShowMe(tutorial);
        RefreshContext();
        if (tutorial.highLightBoard)
            guideMask.Hide();
        else
            guideMask.Show(catchesPresses: false);
        SetSortingGroup();
        MainGameUIManager.CoverBottomButtons(true);
    }

    /// <summary>Enters tutorial mode and cancels a press in progress, which could otherwise open a popup under the mask.</summary>
    private void Begin(bool canLeave)
    {
        bIsGuiding = true;
        bIsLeakGuide = canLeave;
        Stage!.Input.CancelClick();
    }

    private static bool CanBeMade(GuideMove move)
    {
        var from = move.fromPos;
        var to = move.toPos;
        if (!GridMath.IsPositionOnBoard(Board.slotGrid, from) || !GridMath.IsPositionOnBoard(Board.slotGrid, to))
            return false;
        return from == to ? Board.IsSlotSelectable(from) : Board.IsSlotDragable(from) && Board.IsSlotSwappable(to);
    }

    /// <summary>Shows the tutorial's text. A bubble above the board is kept clear of the top row, and first of all of the goals.</summary>
    private void RefreshContext()
    {
        if (curGuideData is not { hasTextTip: true } tutorial)
        {
            guideContextRoot.Hide();
            return;
        }
        guideContextRoot.Show(tutorial.textKey, tutorial.textRectSize, tutorial.textFontSize, tutorial.highLightCharacter);
        float edge = Board.BoardHeight * Board.slotOriginalInterval / 2;
        float height = tutorial.textOffsetPos.Y;
        if (tutorial.highLightBoard || height > edge)
        {
            float half = guideContextRoot.Height / 2;
            float belowGoals = MainGameUIManager.GoalsBottom - guideRoot.WorldPosition.Y - half;
            height = MathF.Min(MathF.Max(height, edge + AboveBoard + half), belowGoals);
        }
        guideContextRoot.Position = tutorial.textOffsetPos with { Y = height };
    }

    /// <summary>Ends the running tutorial, whether completed or dismissed.</summary>
    public void OverGuide(bool propGuide)
    {
        Stage!.Log.Info("OverGuide");
        LogEnd();
        bIsGuiding = false;
        isPowerupGuiding = false;
        if (propGuide)
            MainGameUIManager.HighlightHelper(false);
        else
            ResetSortingGroup();
        guideTinket.HideMe();
        guideContextRoot.Hide();
        guideMask.Hide(ClearHighlights);
        MainGameUIManager.CoverBottomButtons(false);
        MainGameUIManager.LeaveGuideMode();
    }

    /// <summary>Handles input that the tutorial did not ask for: it ends a dismissible tutorial and is ignored by the others.</summary>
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

    /// <summary>Returns false if a tutorial consumes the back key.</summary>
    public static bool EscapeCheck()
    {
        if (!IsGuiding)
            return true;
        OnOpOutOfGuide(false);
        return false;
    }

    /// <summary>Whether the running tutorial accepts a press on a cell.</summary>
    public bool GuideDownCheck(GridPosition downPos) =>
        bIsGuiding && curGuideData is { } tutorial && Array.Exists(tutorial.guideMoves, move => move.fromPos == downPos);

    /// <summary>Whether the running tutorial accepts a move. That of the cannon accepts a tap on any column.</summary>
    public bool GuideMoveCheck(GridPosition fromPos, GridPosition toPos) =>
        GameManager.Level == PropUnlockLevel[2]
            ? fromPos == toPos && GridMath.IsPositionOnGrid(fromPos, 7, 9)
            : curGuideData is { } tutorial && tutorial.guideMoves.Contains(new GuideMove(fromPos, toPos));
}
