using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>The log of a <see cref="Timbersaw"/>. It lies to the right of the saw's centre, and is cut off there.</summary>
public sealed class TimberLog : Node
{
    private const float Cell = GameBoardManager.CellSide;

    /// <summary>Keeps the log's end clear of the next cell.</summary>
    private const float Inset = 6;

    private readonly Node wood = new();

    public TimberLog()
    {
        Pivot = new(0, 0.5f);
        ClipsChildren = true;
        Children.Add(wood);
    }

    public void Build(int cells)
    {
        foreach (var old in wood.Children.ToArray())
            old.Destroy();
        Size = new((cells + 0.5f) * Cell, Cell);
        for (int i = 0; i <= cells; i++)
            wood.Children.Add(new Sprite(i == 0 ? "obstacles/log_end_right" : "obstacles/log") { X = -i * Cell });
        ShowLength(cells);
    }

    /// <summary>Slides it so that it reaches over so many cells beside the saw.</summary>
    public void ShowLength(float cells) => wood.X = cells * Cell - Inset;
}
