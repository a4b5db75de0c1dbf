using Gemvault.Board;

namespace Gemvault.Level;

/// <summary>The configuration of the tutorials inside levels.</summary>
public sealed record InGameGuideConfigSO
{
    /// <summary>Pseudo level numbers of the tutorials about tapping a powerup and about swapping two.</summary>
    public const int ClickTutorial = -100;
    public const int SwapTutorial = -101;

    public InGameGuideConfigData[] allGuideInfo { get; init; } = [];

    /// <summary>The text keys for the first step of the hammer, arrow, cannon and dice tutorials.</summary>
    public string[] propGuideText { get; init; } = [];

    public InGameGuideConfigData? GetGuideConfigDataByLevel(int level) => Array.Find(allGuideInfo, tutorial => tutorial.level == level);
}

/// <summary>The kind of pointer that a <see cref="GuideTinket"/> shows.</summary>
public enum TinketType
{
    Arrow,
    Four_Arrow,
    Click,
    Drag_V,
    Drag_H,
    Nothing,
}

/// <summary>A move that a tutorial accepts. A tap begins and ends in the same cell.</summary>
public readonly record struct GuideMove(GridPosition fromPos, GridPosition toPos);

/// <summary>One tutorial: its text, pointer, highlights and accepted moves. Positions are relative to the centre of the board.</summary>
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

    /// <summary>Zero fits the bubble to its text.</summary>
    public Vector2 textRectSize { get; init; }
    public float textFontSize { get; init; }

    /// <summary>Any other input dismisses the tutorial.</summary>
    public bool isLeakGuide { get; init; }
    public bool highLightCharacter { get; init; }

    /// <summary>Highlights the whole board; the lists below are then ignored.</summary>
    public bool highLightBoard { get; init; }

    /// <summary>Rectangles of cells, each as its first and its last corner.</summary>
    public GridPosition[] highLightSlots { get; init; } = [];
    public GridPosition[] highLightPieces { get; init; } = [];
    public GridPosition[] highLightBottomPieces { get; init; } = [];
    public GridPosition[] highLightUpperPieces { get; init; } = [];
    public GuideMove[] guideMoves { get; init; } = [];
}
