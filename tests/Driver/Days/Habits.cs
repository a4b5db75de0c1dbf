namespace Gemvault.Testing.Days;

/// <summary>What sets one <see cref="Person"/> apart from another.</summary>
/// <param name="Skill">The share of moves that are the best in sight; the others are random.</param>
/// <param name="Buys">Whether the test store's card is ever confirmed.</param>
/// <param name="TriesADay">The average; single days have half as many or half as many again.</param>
public sealed record Habits(float Skill, bool Buys, int TriesADay = 25)
{
    /// <summary>Even seeds buy. Of eight neighbouring seeds, two are careless and two play best.</summary>
    public static Habits Of(ulong seed) => new(((float[])[0.9f, 1, 0.8f, 0.55f])[seed / 2 % 4], Buys: seed % 2 == 0);
}
