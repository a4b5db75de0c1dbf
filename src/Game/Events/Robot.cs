using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>A computer-controlled opponent, as it is saved in an event's record.</summary>
public abstract class Robot
{
    private const int LastIcon = 12;
    private const int LastFrame = 6;

    public string robotName = "";
    public int robotIcon;
    public int robotFrame;

    /// <summary>What it is ranked by.</summary>
    public abstract int Score { get; }

    /// <summary>Creates robots with different names, drawn from the next name list.</summary>
    public static List<T> Draw<T>(int count)
        where T : Robot, new()
    {
        var entries = UserDataManager.Instance.GetRobotWareHouse();
        Stage.Current.Random.Shuffle(entries);
        return [.. entries.Take(count).Select(Parse<T>)];
    }

    /// <summary>A random number of a range, which includes its start and excludes its end.</summary>
    public static int Draw((int From, int To) range) => Stage.Current.Random.Int(range.From, range.To);

    /// <summary>Creates a robot from an entry of a name list, "name_icon_frame", whose numbers count from 1.</summary>
    public static T Parse<T>(string entry)
        where T : Robot, new()
    {
        string[] parts = entry.Split('_');
        return new T
        {
            robotName = parts[0],
            robotIcon = Math.Clamp(int.Parse(parts[1]) - 1, 0, LastIcon),
            robotFrame = Math.Clamp(int.Parse(parts[2]) - 1, 0, LastFrame),
        };
    }

    /// <summary>Sorts robots by score, highest first, and returns the player's place from 0. The player wins a tie.</summary>
    public static int Rank<T>(List<T> robots, int playerScore)
        where T : Robot
    {
        robots.Sort((a, b) => b.Score.CompareTo(a.Score));
        int place = 0;
        while (place < robots.Count && robots[place].Score > playerScore)
            place++;
        return place;
    }
}
