/*
 * Maps the names used in drawings to piece ids through one table, and finds a name again from a
 * goal's collect id. Names read from a drawing go through the overloads that take a SourceLine, so
 * that an unknown word becomes an error with its line number.
 */
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.LevelDrawing;

/// <summary>The names of the pieces in a drawing.</summary>
public static class PieceNames
{
    /// <summary>
    /// Names are unique but ids are not: "mailbox" and "mail" both give 115, so an id alone doesn't
    /// determine a name.
    /// </summary>
    private static readonly Dictionary<string, int> ids = new()
    {
        ["red"] = 1,
        ["yellow"] = 2,
        ["blue"] = 3,
        ["green"] = 4,
        ["purple"] = 5,
        ["crate"] = 101,
        ["grass"] = 102,
        ["refrigerator"] = 103,
        ["butter"] = 104,
        ["ball"] = 105,
        ["vase"] = 106,
        ["shell"] = 107,
        ["sculpture"] = 108,
        ["lawn"] = 109,
        ["safetybox"] = 110,
        ["nest"] = 111,
        ["bird"] = 112,
        ["helicopter"] = 113,
        ["hat"] = 114,
        ["mailbox"] = 115,
        ["mail"] = 115,
        ["lightbox"] = 116,
        ["sodacupboard"] = 117,
        ["coinjar"] = 118,
        ["bombbox"] = 119,
        ["flowerpot"] = 122,
        ["flowerfield"] = 123,
        ["timbersaw"] = 124,
        ["curtain"] = 125,
        ["cup"] = 127,
        ["ice"] = 130,
        ["drill"] = 131,
        ["redcrate"] = 141,
        ["yellowcrate"] = 142,
        ["bluecrate"] = 143,
        ["greencrate"] = 144,
        ["purplecrate"] = 145,
        ["flybomb"] = 1001,
        ["bomb"] = 1002,
        ["hrocket"] = 1003,
        ["vrocket"] = 1004,
        ["rainbow"] = 1005,
        ["coin"] = 9999,
    };

    internal static IEnumerable<KeyValuePair<string, int>> All => ids;

    /// <summary>
    /// Compares the registered piece's collectId, not the id in the table. The first match wins
    /// where pieces share a collectId, and First throws if there is none.
    /// </summary>
    public static string OfGoal(int collectId, PieceConfigSO config) =>
        ids.First(pair => config.allRegisteredPieces[pair.Value].pieceTargetReference.collectId == collectId).Key;

    /// <summary>
    /// Throws KeyNotFoundException for an unknown name, without a line number.
    /// </summary>
    internal static int IdOf(string name) => ids[name];

    internal static int IdOf(string name, SourceLine line) =>
        ids.TryGetValue(name, out int id) ? id : throw line.Error($"there is no piece \"{name}\"; there are {string.Join(", ", ids.Keys)}");

    /// <summary>
    /// An unknown name gives false rather than an error, so callers can use this to test any word.
    /// </summary>
    internal static bool IsColor(string name) => ids.TryGetValue(name, out int id) && Constants.BasicPieceIds.Contains(id);

    internal static int ColorOf(string name, SourceLine line) =>
        IsColor(name) ? ids[name] : throw line.Error($"\"{name}\" is not red, yellow, blue, green or purple");
}
