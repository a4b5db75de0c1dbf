namespace Gemvault.LevelDrawing;

/// <summary>The share of games, in percent, that the greedy player should win in a level.</summary>
public readonly record struct Band(int Low, int High)
{
    public double Middle => (Low + High) / 2.0;

    /// <summary>The points by which a win rate lies outside; 0 inside.</summary>
    public double Miss(double rate) => Math.Abs(rate - Math.Clamp(rate, Low, High));

    public override string ToString() => $"{Low}-{High}";
}
