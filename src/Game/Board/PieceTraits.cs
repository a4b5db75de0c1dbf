namespace Gemvault.Board;

/// <summary>Colours as flags. Elsewhere a colour is also named by its index, 0 for red to 4 for purple.</summary>
[Flags]
public enum PieceColors
{
    Colorless = 0,
    Red = 1,
    Yellow = 2,
    Blue = 4,
    Green = 8,
    Purple = 16,
}

/// <summary>The three layers of a cell; most pieces lie in the middle one.</summary>
public enum PieceLayer
{
    Piece = 0,
    Bottom = 1,
    Upper = 2,
}

/// <summary>The tags that a kind of piece can carry in its configuration.</summary>
public enum PieceTags
{
    Nil = 0,
    Adjacent = 1,
    Bottom = 2,
    Color = 3,
}

/// <summary>Why a piece is spawned.</summary>
public enum SpawnTypeEnum
{
    NormalSpawn,
    RainbowSpawn,
    RainbowCenterSpawn,
    BoostSpawn,
    StreakSpawn,
    BoardInitSpawn,
    HatSpawn,
    LevelEditorSpawn,
}

/// <summary>A cell's priority as a fly-bomb target.</summary>
public enum SlotFlyBombPriority
{
    Normal,
    High,
    Low,
    Ignore,
    Unselectable,
}

/// <summary>The arguments of <see cref="Piece.InitializePiece"/>. Null values default to those of the registry.</summary>
public readonly record struct PieceSpawn(
    GridPosition GridPosition,
    SpawnTypeEnum Reason = SpawnTypeEnum.NormalSpawn,
    bool WithinBoard = true,
    int? ClearNum = null,
    PieceColors? Colors = null
);
