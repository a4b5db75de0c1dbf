namespace Gemvault.Editor;

/// <summary>The editor's palette: the pieces by id, and the tools of <see cref="ToolIds"/>.</summary>
public sealed class PieceEditorConfigSO
{
    public Dictionary<int, PieceExtraInfo> pieceExtraInfos { get; init; } = [];
}

/// <summary>How a palette entry looks, and what can be set for it.</summary>
public sealed class PieceExtraInfo
{
    public string title { get; init; } = "";
    public string? pieceButtonSprite { get; init; }
    public bool clearNumChangeable { get; init; }
    public bool colorChangeable { get; init; }

    /// <summary>Colour numbers, from 1.</summary>
    public List<int> defaultColor { get; init; } = [];

    /// <summary>A click near a cell's edge addresses the gap between two cells.</summary>
    public bool needEdgeCheck { get; init; }
    public bool rotatable { get; init; }
}

/// <summary>The palette ids that do something other than placing a piece on the clicked cell.</summary>
public static class ToolIds
{
    public const int Clear = -1;
    public const int Floor = 0;
    public const int Timbersaw = 124;
    public const int Curtain = 125;
    public const int Cup = 127;
    public const int IceWall = 130;
    public const int Drill = 131;
    public const int Order = 10000;

    public static bool IsPiece(int id) => id is > Floor and not Order;
}
