/*
 * Numbers the store's products consecutively from StarterBundle, so inserting or reordering a key
 * shifts the values after it.
 */
namespace Gemvault.Player;

/// <summary>Everything that the store sells.</summary>
public enum EProductKey
{
    /// <summary>
    /// At -1 it leaves 0 to StarterBundle, which is therefore what an unset field holds.
    /// </summary>
    None = -1,
    StarterBundle,
    ValuedBundle, PremiumBundle, LuxuryBundle, LegendaryBundle, SupremeBundle,
    GiftBundle,
    Coins_1000, Coins_5000, Coins_10000, Coins_25000, Coins_50000, Coins_100000,
    TravelPass,
    EndlessBundle1_1, EndlessBundle1_2, EndlessBundle1_3, EndlessBundle1_4, EndlessBundle1_5, EndlessBundle1_6, EndlessBundle1_7,
    ThanksgivingBundle, ChristmasBundle,
    WeekendBundle,
    NewYearBundle,
    AddFiveStepBundle,
    RefillLifeBundle,
    ValentineBundle, EasterBundle, MotherDayBundle, ChildrensDayBundle, FathersDayBundle, IndependenceDayBundle, SummerBundle,
}
