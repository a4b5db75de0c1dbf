using System.Text.Json;
using Gemvault.Events;
using Gemvault.Restoration;
using Gemvault.Shop;

namespace Gemvault.Player;

/// <summary>The records of the events and offers within a save. Each is a text of its own.</summary>
public static class SavedRecords
{
    /// <summary>Mends the records that are damaged, and returns what they have lost. One that can't be read at all is removed.</summary>
    public static List<string> Repair(Dictionary<int, string> records)
    {
        List<string> damage = [];
        PutBackMisplaced(records);
        foreach (var type in Enum.GetValues<EventType>())
        {
            if (string.IsNullOrEmpty(records.GetValueOrDefault((int)type)))
                continue;
            int known = damage.Count;
            string? readable = Read(type, records[(int)type], damage);
            if (damage.Count == known)
                continue;
            // Otherwise an event that is not loaded today would be found damaged at every start.
            if (readable is null)
                records.Remove((int)type);
            else
                records[(int)type] = readable;
        }
        return damage;
    }

    /// <summary>A record with a damaged number looks like that of another event, but has the members of its own.</summary>
    private static void PutBackMisplaced(Dictionary<int, string> records)
    {
        foreach (var (number, text) in records.Where(record => !Fits((EventType)record.Key, record.Value)).ToArray())
        foreach (var type in Enum.GetValues<EventType>().Where(type => !records.ContainsKey((int)type)))
        {
            if (!Fits(type, text))
                continue;
            records.Remove(number);
            records[(int)type] = text;
            break;
        }
    }

    /// <summary>Whether a record has most of an event's members, and no others. An older version of the game wrote fewer.</summary>
    private static bool Fits(EventType type, string text)
    {
        if (Read(type, text, []) is not { } readable)
            return false;
        string[] known = MembersOf(readable);
        string[] members = MembersOf(text);
        return members.Length > known.Length / 2 && !members.Except(known).Any();
    }

    private static string[] MembersOf(string record) => [.. Json.Read<JsonElement>(record).EnumerateObject().Select(member => member.Name)];

    /// <summary>The class that an event's record is read into.</summary>
    public static Type ClassOf(EventType type) =>
        type switch
        {
            EventType.Collect => typeof(CollectRecord),
            EventType.OneToOne => typeof(OneToOneRecord),
            EventType.BattlePass => typeof(BattlePassRecord),
            EventType.StarterBundle => typeof(StarterBundleEvent.EventData),
            EventType.EndlessPack => typeof(EndlessPackEvent.EventData),
            EventType.CaveVenture => typeof(CaveVentureRecord),
            EventType.FestivalBundle => typeof(FestivalBundleEvent.EventData),
            EventType.KartRace => typeof(KartRaceRecord),
            EventType.WeekendBundle => typeof(WeekendBundleEvent.EventData),
            EventType.TrophyHunt => typeof(TrophyHuntRecord),
            EventType.DailyBonus => typeof(DailyBonusRecord),
            EventType.ChampionsLeague => typeof(ChampionsLeagueRecord),
            EventType.SuperRainbow => typeof(SuperRainbowRecord),
            EventType.WeeklyLeader => typeof(WeeklyLeaderRecord),
            EventType.BuildEvent => typeof(BuildScene2SaveData),
            EventType.CardCollect => typeof(CardCollectRecord),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "Its record has no class."),
        };

    /// <summary>What can be read of a record, written again.</summary>
    private static string? Read(EventType type, string text, List<string> damage)
    {
        try
        {
            object record = Json.Salvage(ClassOf(type), text, member => damage.Add($"{type}.{member}"));
            if (record is EventRecord { IsWhole: false } incomplete)
            {
                damage.Add($"{type}: It is incomplete.");
                incomplete.Repair();
            }
            string readable = Json.Write(record);
            damage.AddRange(UnreadableParts.Find(text, readable).Select(path => $"{type}{path}"));
            return readable;
        }
        catch (Exception error)
        {
            damage.Add($"{type}: {error.Message}");
            return null;
        }
    }
}
