namespace Gemvault.Board;

/// <summary>A level as its file describes it.</summary>
public sealed class GameLevel
{
    public int level, levelType, steps, xMax, yMax, fillType;
}
