namespace Gemvault.Testing;

/// <summary>How many of some games had a property.</summary>
public readonly record struct Share(int Count, int Total)
{
    public double Percent => Total == 0 ? 0 : 100.0 * Count / Total;

    /// <summary>The standard error in points. Two added games each way keep it above 0 when all games agree.</summary>
    public double Error
    {
        get
        {
            double chance = (Count + 2.0) / (Total + 4);
            return 100 * Math.Sqrt(chance * (1 - chance) / (Total + 4));
        }
    }

    public static Share Of(IEnumerable<PlayedGame> games, Func<PlayedGame, bool> has) => new(games.Count(has), games.Count());

    public override string ToString() => Total == 0 ? "-" : $"{Percent:0}";
}
