using Gemvault.Player;

namespace Gemvault.App;

/// <summary>
/// What the dog tells the player on the way into a level. The way is too short to read it, so in the level he says it to the end;
/// a piece that the player has heard is not said there again.
/// </summary>
public sealed class Advice
{
    private const int Count = 12;

    /// <summary>The first levels get what fits their lessons. Later ones get any.</summary>
    private static readonly int[] first = [0, 0, 2, 3, 4];

    private readonly HashSet<string> heard = [];
    private string? begun;

    private static Advice Instance => Stage.Current.Get<Advice>();

    /// <summary>The text of a piece for the next level.</summary>
    public static string Begin()
    {
        int level = UserDataManager.LevelFileID;
        int index = level >= 1 && level <= first.Length ? first[level - 1] : Stage.Current.ShowRandom.Int(Count);
        return Instance.begun = $"LoadScenePopup_Tip_{index + 1}";
    }

    /// <summary>What was begun on the way here, if it is worth saying on.</summary>
    public static string? End()
    {
        var (advice, text) = (Instance, Instance.begun);
        advice.begun = null;
        return text is not null && advice.heard.Add(text) ? text : null;
    }
}
