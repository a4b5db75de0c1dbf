namespace Gemvault.Testing.Days;

/// <summary>What sets one <see cref="Person"/> apart from another.</summary>
/// <param name="Skill">The share of moves that are the best in sight; the others are random.</param>
/// <param name="Buys">Whether the test store's card is ever confirmed.</param>
/// <param name="TriesADay">The average; single days have somewhat fewer or more.</param>
public sealed record Habits(float Skill, bool Buys, int TriesADay = 25)
{
    private const int TriesOnAQuietDay = 3;

    /// <summary>Weeks with hardly any time to play, in which the long events are lost.</summary>
    public (int First, int Last) QuietDays { get; init; }

    /// <summary>Leaves the last two areas unfinished until the game insists on it.</summary>
    public bool PutsOffBuilding { get; init; }
    public bool HasTallWindow { get; init; }
    public bool IsAskedForConsent { get; init; }

    /// <summary>Even seeds buy, and half of them have quiet weeks; odd seeds measure the economy.</summary>
    public static Habits Of(ulong seed) =>
        new(((float[])[0.9f, 1, 0.8f, 0.55f])[seed / 2 % 4], Buys: seed % 2 == 0)
        {
            QuietDays = (seed % 8) switch
            {
                4 => (60, 90),
                6 => (7, 56),
                _ => default,
            },
            PutsOffBuilding = seed % 8 == 0,
            HasTallWindow = seed % 3 == 0,
            IsAskedForConsent = seed % 5 == 0,
        };

    public int TriesOn(int day) => day >= QuietDays.First && day <= QuietDays.Last ? TriesOnAQuietDay : TriesADay;
}
