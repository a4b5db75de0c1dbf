using Gemvault.Board;

namespace Gemvault.Level;

/// <summary>The lessons that levels give.</summary>
public sealed record InGameGuideConfigSO
{
    /// <summary>Stand in the place of a level: the lessons about a powerup that lies there, and about two side by side.</summary>
    public const int ClickLesson = -100,
        SwapLesson = -101;

    public InGameGuideConfigData[] allGuideInfo { get; init; } = [];

    /// <summary>What is said about hammer, arrow, cannon and dice before the player takes them.</summary>
    public string[] propGuideText { get; init; } = [];

    public InGameGuideConfigData? GetGuideConfigDataByLevel(int level) => Array.Find(allGuideInfo, lesson => lesson.level == level);
}

/// <summary>What points at something.</summary>
public enum TinketType
{
    Arrow,
    Four_Arrow,
    Click,
    Drag_V,
    Drag_H,
    Nothing,
}

/// <summary>A move that a lesson accepts. A tap begins and ends in the same cell.</summary>
public readonly record struct GuideMove(GridPosition fromPos, GridPosition toPos);

/// <summary>One lesson: what it says, points at, lifts out of the dark and accepts. Places count from the middle of the board.</summary>
public sealed record InGameGuideConfigData
{
    /// <summary>The number of the level's file.</summary>
    public int level { get; init; }
    public TinketType tinketType { get; init; }
    public Vector2 offsetPos { get; init; }
    public int tinketRotation { get; init; }
    public bool hasTextTip { get; init; }
    public Vector2 textOffsetPos { get; init; }
    public string textKey { get; init; } = "";

    /// <summary>Zero lets the bubble be as large as its words.</summary>
    public Vector2 textRectSize { get; init; }
    public float textFontSize { get; init; }

    /// <summary>The player may do something else, and that ends the lesson.</summary>
    public bool isLeakGuide { get; init; }
    public bool highLightCharacter { get; init; }

    /// <summary>Lifts the whole board; the lists are not needed then.</summary>
    public bool highLightBoard { get; init; }

    /// <summary>Rectangles of cells, each as its first and its last corner.</summary>
    public GridPosition[] highLightSlots { get; init; } = [];
    public GridPosition[] highLightPieces { get; init; } = [];
    public GridPosition[] highLightBottomPieces { get; init; } = [];
    public GridPosition[] highLightUpperPieces { get; init; } = [];
    public GuideMove[] guideMoves { get; init; } = [];
}
