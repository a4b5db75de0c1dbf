using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>One line of a ranking. Its place counts from 1.</summary>
public readonly record struct RankEntry(int Place, string Name, int AvatarID, int FrameID, int Score, bool IsPlayer = false)
{
    private const int GoldPassFrame = 5;

    /// <summary>The crowns that decide between equal scores on the leaderboard.</summary>
    public int Cups { get; init; }

    /// <summary>The gold pass's frame comes with a golden name.</summary>
    public bool HasGoldName => FrameID == GoldPassFrame;

    public static RankEntry OfPlayer(int place, int score) =>
        new(place, UserDataManager.UserName, UserDataManager.UserAvatarID, UserDataManager.UserAvatarFrameID, score, IsPlayer: true);

    public static RankEntry OfRobot(int place, Robot robot) => new(place, robot.robotName, robot.robotIcon, robot.robotFrame, robot.Score);

    public RankEntry WithCurrentProfile() => OfPlayer(Place, Score) with { Cups = Cups };

    /// <summary>A whole ranking: the robots, with the player among them at an index.</summary>
    /// <param name="robotAt">The robot at a sorted position; null past the last.</param>
    /// <param name="playerIndex">The player's place, from 0.</param>
    /// <param name="playerScore">The player's score.</param>
    public static RankEntry[] Table(Func<int, Robot?> robotAt, int playerIndex, int playerScore)
    {
        List<RankEntry> table = [];
        for (int i = 0; robotAt(i) is { } robot; i++)
            table.Add(OfRobot(i < playerIndex ? i + 1 : i + 2, robot));
        table.Insert(Math.Min(playerIndex, table.Count), OfPlayer(playerIndex + 1, playerScore));
        return [.. table];
    }
}
