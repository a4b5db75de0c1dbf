using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>Builds slots for rewards side by side. The more rewards share the space, the smaller they are.</summary>
public static class RewardLayout
{
    private const float Width = 1000;
    private const float FullSize = 0.8f;
    private const float FullWidth = 310;
    private const float FullHeight = 350;
    private const float Sag = 0.0009f;

    /// <summary>Arched rows of slots that fit into the given height.</summary>
    public static PositionSet Arch(int count, float height)
    {
        int rows =
            count <= 4 ? 1
            : count <= 8 ? 2
            : Math.Max(3, (count + 4) / 5);
        int longest = (count + rows - 1) / rows;
        float scale = Math.Min(FullSize, Math.Min(height / rows / FullHeight, Width / longest / FullWidth));
        var set = new PositionSet { posList = new Node[count] };
        for (int row = 0, first = 0; row < rows; row++)
        {
            // The lower rows are the longer ones.
            int inRow = (count - first) / (rows - row);
            float distance = Math.Min(Width / longest, 400 * scale);
            for (int i = 0; i < inRow; i++)
            {
                float x = (i - (inRow - 1) / 2f) * distance;
                float y = height * (0.5f - (row + 0.5f) / rows) - Sag / rows / rows * x * x;
                set.posList[first + i] = new Node { Position = new(x, y), UniformScale = scale };
            }
            first += inRow;
        }
        set.Children.Add(set.posList);
        return set;
    }

    /// <summary>Slots in a straight row.</summary>
    public static PositionSet Row(int count, float distance)
    {
        var set = new PositionSet
        {
            posList = [.. Enumerable.Range(0, count).Select(i => new Node { X = (i - (count - 1) / 2f) * distance })],
        };
        set.Children.Add(set.posList);
        return set;
    }
}
