using System.Text.Json;
using static Gemvault.Player.UserDataManager;

namespace Gemvault.Player;

/// <summary>A save file as it was found.</summary>
/// <param name="Player">What could be read of it; null if it holds no player.</param>
/// <param name="Damage">The members that are missing or invalid, or why nothing could be read.</param>
internal sealed record SaveText(string File, string Text, UserData? Player, List<string> Damage)
{
    private const char InvertedBrace = unchecked((char)~'{');
    private const char ReplacementChar = '\uFFFD';

    /// <summary>Every version of the game has written these, so a file without them is damaged, not old.</summary>
    private static readonly string[] Required = [nameof(UserData.nextLevel), nameof(UserData.coins), nameof(UserData.stars)];

    /// <summary>The values that <see cref="SaveRepair"/> had to cut back.</summary>
    public List<string> OutOfRange { get; } = Player is null ? [] : SaveRepair.Apply(Player);

    public bool IsWhole => Damage.Count == 0;
    public bool IsSound => IsWhole && OutOfRange.Count == 0;

    /// <summary>Returns null if there is no such file. An error of the disk is thrown: the file itself may be sound.</summary>
    public static SaveText? Read(string file)
    {
        if (Stage.Current.Platform.Data.Read(file) is not { } text)
            return null;
        List<string> damage = [];
        return new(file, text, Parse(text, damage), damage);
    }

    private static UserData? Parse(string text, List<string> damage)
    {
        try
        {
            text = Decode(text);
            var player = Json.Salvage<UserData>(text, damage.Add, Required);
            if (player is { nextLevel: 0, dataCreateTime: 0 })
                throw new JsonException("It contains no player data.");
            // Some texts and numbers can be read but not written, and every later save would fail.
            _ = Json.Write(player);
            damage.AddRange(DamagedParts(text, player));
            damage.AddRange(SavedRecords.Repair(player.eventDataDict));
            return player;
        }
        catch (Exception error)
        {
            damage.Add(error.Message);
            return null;
        }
    }

    /// <summary>A member with a damaged name looks like one of a newer game, so those are left out of the comparison.</summary>
    private static List<string> DamagedParts(string text, UserData player)
    {
        var unknown = player.unknown;
        player.unknown = null;
        var damage = UnreadableParts.Find(text, Json.Write(player));
        // If it stayed in the file, it would be found again at every start.
        damage.ForEach(path => unknown?.Remove(path.TrimStart('.')));
        player.unknown = unknown;
        return damage;
    }

    /// <summary>
    /// Decodes the oldest save format, in which every character is bitwise inverted. Some characters, such as the
    /// euro sign, were lost when it was written and stay replacement characters.
    /// </summary>
    private static string Decode(string text) =>
        text.StartsWith(InvertedBrace) ? string.Concat(text.Select(letter => letter == ReplacementChar ? letter : (char)~letter)) : text;
}
