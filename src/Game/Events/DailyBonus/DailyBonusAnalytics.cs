using Gemvault.Kit;

namespace Gemvault.Events;

/// <summary>The analytics events of the daily bonus.</summary>
internal static class DailyBonusAnalytics
{
    public static void FirstWeekDayClaimed(int day) => FirebaseSdk.LogEvent($"first_DailyBonus_Day{day}");
}
